#!/bin/sh
# Starts the browser that CHROMIUM names. Each window of a desktop Chromium also draws the suggestions of its address
# bar, which nobody sees and which takes longer than a test's page. Of several lists of features only the last one
# counts, so this goes into Playwright's own.
for option; do
  shift
  case $option in --disable-features=*) option="$option,WebUIOmniboxPopup,WebUIOmniboxAimPopup" ;; esac
  set -- "$@" "$option"
done
exec "$CHROMIUM" "$@"
