/*
 * How large letters can be in a picture that leaves nothing out. The widths are those of the app's own
 * letters, rather too wide than too narrow, so that a text is laid out the same on each phone.
 */

/** In parts of the letters' size. */
const WIDTHS: readonly [RegExp, number][] = [
  [/[\u200d\ufe0e\ufe0f\p{M}]/u, 0],
  [/\s/u, 0.22],
  [/[\p{Extended_Pictographic}\p{Regional_Indicator}]/u, 1.35],
  [/[iIjl.,:;·'’!]/u, 0.35],
  [/[frt1z()/"*-]/u, 0.53],
  [/[GMmNOQWw]/u, 0.97],
  [/[\p{Lu}\d]/u, 0.75],
  [/[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u, 1.05],
]

export const widthOf = (text: string) =>
  [...text].reduce(
    (sum, letter) => sum + (WIDTHS.find(([letters]) => letters.test(letter))?.[1] ?? 0.67),
    0,
  )

/** Infinity where a word is wider than the line. */
function linesOf(text: string, width: number): number {
  let lines = 1
  let filled = 0
  for (const word of text.split(/\s+/)) {
    const wide = widthOf(word)
    if (wide > width) return Infinity
    const next = filled + (filled ? 0.22 : 0) + wide
    if (next > width) lines += 1
    filled = next > width ? wide : next
  }
  return lines
}

export type Room = {
  /** As large as they get. */
  size: number
  width: number
  /** At full size: smaller letters take more lines in the same height. */
  lines: number
}

const SMALLEST = 0.4

/** The size at which all these texts, one below the other, have room. */
export function sizeFor(texts: readonly string[], { size, width, lines }: Room): number {
  for (let part = 1; part > SMALLEST; part -= 0.02) {
    const needed = texts.reduce((sum, text) => sum + linesOf(text, width / (size * part)), 0)
    if (needed <= Math.floor(lines / part)) return size * part
  }
  return size * SMALLEST
}

/** Of what is told by the way, small letters would keep nothing legible: the rest becomes a number. */
const LEGIBLE = 0.8

/** "Asha, Kevin & 9 more": as many names as have room. */
export function namesFor(names: readonly string[], room: Room): string {
  const withRest = (shown: number) => {
    const rest = names.length - shown
    return `${names.slice(0, shown).join(', ')}${rest > 0 ? ` & ${rest} more` : ''}`
  }
  const fits = (text: string) => sizeFor([text], room) >= room.size * LEGIBLE
  let shown = names.length
  while (shown > 1 && !fits(withRest(shown))) shown -= 1
  return withRest(shown)
}
