/** A text as people read it: without the signs that say where it may break, and where it mustn't. */
export const asRead = (text: string) =>
  text.replaceAll('\u00a0', ' ').replaceAll(/[\u200b\u2060]/g, '')
