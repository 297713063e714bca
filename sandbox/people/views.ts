import type { ProfileViews } from '@/core/api/records/people'
import { BAND_LABEL, DAY_MS, MINUTE_MS } from '@/rules'

import { iso } from '../http'
import { kept } from '../kept'
import { diceFor } from '../listings/dice'
import type { Person, World } from '../world'
import { canSignIn, personId } from './seed'
import { seesPerson } from './sight'

/** Apps read an open profile again and again: that is one look at it. */
const ONE_LOOK_MS = 10 * MINUTE_MS
const COUNTED_MS = 30 * DAY_MS

type View = {
  by: string
  of: string
  at: number
  /** They didn't want to be named then. */
  isPrivate: boolean
}

/** Those who can sign in have been looked at before, but for Daniel, who has only just come. */
const viewsOf = kept((world): View[] => {
  const dice = diceFor('profile views')
  const adults = [...world.people.values()].filter(({ record }) => !record.teen)
  const strangers = adults.filter(({ id }) => !canSignIn(id)).map(({ id }) => id)
  return adults
    .filter(({ id }) => canSignIn(id) && id !== personId('newcomer'))
    .flatMap(({ id: of }) =>
      Array.from({ length: dice.between(4, 14) }, () => ({
        of,
        by: dice.pick(strangers),
        at: world.now() - dice.next() * COUNTED_MS,
        isPrivate: dice.chance(0.15),
      })),
    )
    .sort((one, other) => one.at - other.at)
})

export function noteView(world: World, viewer: Person, { id: of }: Person) {
  const views = viewsOf(world)
  const last = views.findLast((view) => view.by === viewer.id && view.of === of)
  if (viewer.id === of || (last && world.now() - last.at < ONE_LOOK_MS)) return
  const isPrivate = viewer.record.browse_privately ?? false
  views.push({ by: viewer.id, of, at: world.now(), isPrivate })
}

/** Who has looked at somebody. Whoever looks around unnamed gets no names either. */
export function profileViews(world: World, me: Person): ProfileViews {
  const looks = new Map<string, View[]>()
  for (const view of viewsOf(world)) {
    if (view.of !== me.id || view.at < world.now() - COUNTED_MS) continue
    looks.set(view.by, [...(looks.get(view.by) ?? []), view])
  }
  const people = [...looks].flatMap(([id, views]) => {
    const person = world.people.get(id)
    const last = views.at(-1)
    return person && last && seesPerson(world, me, person) ? { person, views, last } : []
  })
  const named = people.filter(({ last }) => !last.isPrivate)
  const browsePrivately = me.record.browse_privately ?? false
  return {
    total: people.length,
    thisWeek: people.filter(({ last }) => last.at > world.now() - 7 * DAY_MS).length,
    privateCount: people.length - named.length,
    browsePrivately,
    viewers: browsePrivately
      ? []
      : named
          .sort((one, other) => other.last.at - one.last.at)
          .map(({ person: { id, record }, views, last }) => ({
            id,
            name: record.full_name ?? 'Somebody',
            handle: record.handle ?? undefined,
            band: BAND_LABEL[record.score_band ?? 'neutral'],
            visits: views.length,
            at: iso(last.at),
          })),
  }
}
