/** "Asha’s", but "Mpaka Rovers’". */
export const possessive = (name: string) => `${name}${name.endsWith('s') ? '’' : '’s'}`

/** "asha" is "A". */
export const initialOf = (name: string) => [...name.trim()][0]?.toUpperCase() ?? ''

/** "asha wanjiru kamau" is "AW". */
export const initialsOf = (name: string) =>
  name.trim().split(/\s+/).slice(0, 2).map(initialOf).join('')

/** "Asha Wanjiru Kamau" is Asha; nobody's name is "". */
export const firstNameOf = (name: string | null | undefined) =>
  (name ?? '').trim().split(/\s+/)[0] ?? ''

/** "event" is "Event". */
export const capitalised = (word: string) => word.charAt(0).toUpperCase() + word.slice(1)
