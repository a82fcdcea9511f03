/**
 * Does nothing and returns undefined, whatever the state of the permissions.
 */
export const checkPermiss = () => {}
