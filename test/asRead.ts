/** A text as people read it: without the signs that keep an amount or "M-Pesa" on one line. */
export const asRead = (text: string) => text.replaceAll('\u00a0', ' ').replaceAll('\u2060', '')
