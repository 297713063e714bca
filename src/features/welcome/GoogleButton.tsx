/** Waits for sign-in with Google. */
export const GoogleButton = () => null
