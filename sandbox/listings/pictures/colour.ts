type Rgb = readonly [number, number, number]

const parts = (colour: string): Rgb => {
  const value = Number.parseInt(colour.slice(1), 16)
  return [value >> 16, (value >> 8) & 0xff, value & 0xff]
}

const hex = (rgb: Rgb) =>
  `#${rgb
    .map((part) =>
      Math.round(Math.min(255, Math.max(0, part)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`

/** From one colour (0) to another (1); both as "#rrggbb". */
export function mix(from: string, to: string, share: number): string {
  const [a, b] = [parts(from), parts(to)]
  const between = (i: 0 | 1 | 2) => a[i] + (b[i] - a[i]) * share
  return hex([between(0), between(1), between(2)])
}

/** Darker below 1, lighter above. */
export const shade = (colour: string, factor: number): string =>
  factor <= 1 ? mix('#000000', colour, factor) : mix(colour, '#ffffff', factor - 1)
