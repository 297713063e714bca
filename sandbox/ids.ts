import { createHash, randomUUID } from 'node:crypto'

export const newId = randomUUID

/** Tests make hundreds of sandboxes, with the same thousand names. */
const known = new Map<string, string>()

/** The same id for the same name at every start, so that addresses and bookmarks keep working. */
export function idOf(name: string): string {
  const id = known.get(name) ?? hashOf(name)
  known.set(name, id)
  return id
}

function hashOf(name: string): string {
  const hex = createHash('sha256').update(name).digest('hex')
  return [
    hex.slice(0, 8),
    hex.slice(8, 12),
    `4${hex.slice(13, 16)}`,
    `8${hex.slice(17, 20)}`,
    hex.slice(20, 32),
  ].join('-')
}

/** One of up to 65,536 ids that belong together; much cheaper than `idOf` for each. */
export const countedId = (first: string, index: number): string =>
  first.slice(0, -4) + index.toString(16).padStart(4, '0')
