import type { Adventure, OwnPack } from '@/core/api/records/activity'

/** A month or some classes that the person has paid for, and that hold on that date. */
export function covering(
  { pass, pack }: Pick<Adventure, 'pass' | 'pack'>,
  startAt: string,
): OwnPack | null {
  const start = Date.parse(startAt)
  const holds = (own: OwnPack) =>
    own.status === 'active' && Date.parse(own.startsAt) <= start && Date.parse(own.endsAt) > start
  return (
    pass?.mine.find(holds) ??
    pack?.mine.find((own) => holds(own) && (own.classesUsed ?? 0) < (own.classesTotal ?? 0)) ??
    null
  )
}

export const nameOfCover = ({ classesTotal }: OwnPack) => (classesTotal ? 'pack' : 'pass')
