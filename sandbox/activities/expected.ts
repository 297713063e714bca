import type { ExpectedMoney } from '@/core/api/records/wallet'
import { ADVENTURE_RELEASE_AFTER_MS } from '@/rules'

import { iso } from '../http'
import { titled } from '../titled'
import type { Person, World } from '../world'
import { awaitsReview } from './gifts'
import { earningsOf } from './life'
import { earnedWithPass, nameOf, refOf } from './passes'
import { activitiesOf } from './store'

/** What a host's wallet is to get for the dates and passes that are paid for, the next first. */
export function expectedFromActivities(world: World, host: Person): ExpectedMoney[] {
  const made = activitiesOf.ifMade(world)
  if (!made) return []
  const { activities, dates, passes } = made
  const titleOf = (activityId: string) => {
    const activity = activities.get(activityId)
    return activity?.hostId === host.id ? activity.title : undefined
  }
  const forDates = [...dates.values()].flatMap((date) => {
    const title = titleOf(date.activityId)
    if (!title || date.status === 'cancelled' || date.releasedAt !== null) return []
    const { id, startAt, endAt } = date
    const cents = earningsOf(world, date).netCents
    const waitsFor = awaitsReview(world, date) ? ('review' as const) : undefined
    return [{ ref: id, title: titled(title, startAt), endAt, cents, waitsFor }]
  })
  const forPasses = [...passes.values()].flatMap((pass) => {
    const title = titleOf(pass.activityId)
    if (!title || pass.status !== 'active') return []
    const { endsAt: endAt } = pass
    const cents = earnedWithPass(pass)
    const ref = refOf(pass)
    return [{ ref, title: `${title}, ${nameOf(pass)}`, endAt, cents, waitsFor: undefined }]
  })
  return [...forDates, ...forPasses]
    .filter(({ cents }) => cents > 0)
    .sort((a, b) => a.endAt - b.endAt)
    .map(({ ref, title, endAt, cents, waitsFor }) => ({
      booking_ref: ref,
      title,
      amount_cents: cents,
      releases_at: iso(endAt + ADVENTURE_RELEASE_AFTER_MS),
      waits_for: waitsFor,
    }))
}
