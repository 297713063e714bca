import type { HappeningFeed } from '@/core/api/records/happening'

import { DAY_WINDOWS, HAPPENING_KINDS, type HappeningChoice, type KindKey } from './choice'

/** How many there are of a kind, or of all; undefined while nobody has counted. */
export const countFor = (counts: HappeningFeed['counts'], kind: KindKey): number | undefined =>
  !counts
    ? undefined
    : kind === 'all'
      ? Object.values(counts).reduce((sum, count) => sum + count, 0)
      : (counts[kind] ?? 0)

/** "1 class", "3 classes". */
export function countWords(count: number, kind: KindKey): string {
  const noun = HAPPENING_KINDS.find(({ key }) => key === kind) ?? HAPPENING_KINDS[0]
  return `${count} ${count === 1 ? noun.one : noun.many}`
}

export const windowLabel = ({ days }: Pick<HappeningChoice, 'days'>) =>
  DAY_WINDOWS.find((one) => one.days === days)?.label ?? 'This week'

export const placePart = ({ radius }: Pick<HappeningChoice, 'radius'>, before = ' · ') =>
  `${before}${radius === 0 ? 'anywhere' : `within ${radius} km`}`
