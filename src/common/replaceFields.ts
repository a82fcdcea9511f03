/** Fills the record's fields into a template: `{name}`, also written `{{name}}` or `${name}`. */
export const replaceFields = (template: string, record: object) =>
  template.replace(/\$?\{\{?\s*(\w+)\s*\}?\}/g, (_, name: string) =>
    String((record as Record<string, unknown>)[name] ?? ''),
  )
