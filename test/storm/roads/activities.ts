/*
 * Sets up what people buy, give or hand back around events and classes. Each road's `begin`
 * prepares the sandbox and returns the address to open, `presses` and `done` match texts on the
 * screens, and `had` counts the outcome in the sandbox's store. Because `had` never reads the
 * screen, what the app claims can be held against what really happened. Wallets are filled in
 * `begin`, before anything is paid from them.
 */
import { ADVENTURE_RELEASE_AFTER_MS, MINUTE_MS } from '@/rules'
import { activityId, dateId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import type { Person, World } from '@sandbox/world'

import { GO_ON, type Calm, type Road } from './road'

/* Tickets, passes and gifts. */

const CONCERT = 'rooftop-night'
const CLASS = 'sunrise-yoga'

/**
 * Takes the first tier in the concert's list. With no such activity or no tiers, the id comes back
 * empty instead of failing here.
 */
const regularTier = (world: World) => {
  const [tier] = activitiesOf(world).activities.get(activityId(CONCERT))?.tiers ?? []
  return tier?.id ?? ''
}

const ticket = ({
  name,
  as,
  chooses = [],
  walletCents = 0,
}: Pick<Road, 'name' | 'as'> & { chooses?: RegExp[]; walletCents?: number }): Road => ({
  name: `a ticket paid ${name}`,
  as,
  begin: ({ world, person }) => {
    person.record.wallet_balance_cents = walletCents
    const date = { adventureId: activityId(CONCERT), sessionId: dateId(CONCERT) }
    return `/adventure/join?${new URLSearchParams({ ...date, tierId: regularTier(world) })}`
  },
  presses: [...chooses, /^Hold 1 ticket & pay$/, /^Charge /, /^Pay KES/, ...GO_ON, /^View ticket$/],
  done: /^GOING ✓$/,
  again: { undo: { presses: [/^Cancel ticket$/, /^View ticket$/, ...GO_ON], done: /^CANCELLED$/ } },
  // Only confirmed tickets for this one date count, so a ticket cancelled through `again` drops
  // out before the next is bought.
  had: (world, { id }) =>
    [...activitiesOf(world).tickets.values()].filter(
      ({ personId, dateId: on, status }) =>
        personId === id && on === dateId(CONCERT) && status === 'confirmed',
    ).length,
})

/** Somebody else's month is nearly over: meanwhile, the host is paid for it. */
async function endMonthSoon(
  world: World,
  { of, app }: { of: Person; app: ReturnType<Calm['appOf']> },
) {
  // The pass is paid from this wallet in the next step, so the money has to be there first:
  // 2,000,000 cents are KES 20,000.
  of.record.wallet_balance_cents = 2_000_000
  await app('POST', `/adventures/${activityId(CLASS)}/pass/wallet`, { kind: 'month' })
  const month = [...activitiesOf(world).passes.values()].find(({ personId }) => personId === of.id)
  // Puts the end of the month so far back that the release time after it is up one minute from
  // now: end + release = now + 1 minute. The payout to the host therefore falls into the walk
  // itself.
  if (month) month.endsAt = world.now() - ADVENTURE_RELEASE_AFTER_MS + MINUTE_MS
}

/**
 * Builds the road for a month or a pack of classes. `walletCents` is taken out of the options,
 * since it is no part of a `Road`, and the rest is spread into the result. `presses` comes after
 * that spread, so that the common buttons are added to the given ones.
 */
const bundle = (
  name: string,
  kind: 'month' | 'pack',
  {
    walletCents = 0,
    ...bought
  }: Pick<Road, 'presses' | 'done' | 'onePhone' | 'sellsAgain' | 'again'> & {
    walletCents?: number
  },
): Road => ({
  name,
  as: 'keeper',
  // The other month belongs to the renter, not to the keeper who walks this road, so `had` doesn't
  // count it.
  begin: async ({ world, person, personOf, appOf }) => {
    person.record.wallet_balance_cents = walletCents
    await endMonthSoon(world, { of: personOf('renter'), app: appOf('renter') })
    return `/adventure/${activityId(CLASS)}`
  },
  ...bought,
  presses: [...bought.presses, ...GO_ON],
  // Goes by the stored status and the kind, not by `endsAt`: a month never counts as a pack, nor
  // somebody else's pass as one's own.
  had: (world, { id }) =>
    [...activitiesOf(world).passes.values()].filter(
      (pass) => pass.personId === id && pass.kind === kind && pass.status === 'active',
    ).length,
})

/** Not before the last one has run out. */
const ANOTHER_PACK: Road['again'] = {
  // Ends the person's own packs at the present moment of the sandbox's clock. Months and other
  // people's packs stay as they are.
  meanwhile: (world, { id }) => {
    for (const pass of activitiesOf(world).passes.values()) {
      if (pass.personId === id && pass.kind === 'pack') pass.endsAt = world.now()
    }
  },
}

const giftsOf = (world: World, { id }: Person) =>
  [...activitiesOf(world).gifts.values()].filter(
    ({ personId, status }) => personId === id && status === 'given',
  ).length

/** The event's page names each gift. The form tells of the last one, and M-Pesa's messages of all. */
const giftsNamed = (texts: readonly string[], person: Person, world: World) =>
  texts.some((text) => text.startsWith('✓ Your gift of '))
    ? giftsOf(world, person)
    : texts.filter((text) => text.startsWith(`${person.record.full_name} · KES 1,000`)).length

export const ACTIVITIES: readonly Road[] = [
  ticket({ name: 'by M-Pesa', as: 'keeper' }),
  ticket({ name: 'from wallet and M-Pesa', as: 'keeper', walletCents: 40_000 }),
  ticket({ name: 'by a company', as: 'approver', chooses: [/^🏢 Mwamba Freight$/] }),
  bundle('a month of classes', 'month', {
    sellsAgain: true,
    walletCents: 2_000_000,
    presses: [/^(Get the pass ·|Renew for) KES/],
    done: /^✓ Your pass runs until /,
    again: {
      // One text stands for one purchase: “✓ Your pass runs …” together with one “Renewed …”
      // counts as 2.
      counts: (texts) => texts.filter((text) => /^(✓ Your pass runs|Renewed) /.test(text)).length,
    },
  }),
  bundle('a pack of classes', 'pack', {
    presses: [/^Get the pack · KES/],
    done: /^✓ \d of \d classes left/,
    again: ANOTHER_PACK,
  }),
  bundle('classes from wallet and M-Pesa', 'pack', {
    onePhone: true,
    walletCents: 40_000,
    presses: [/^Get the pack · KES/, /^Pay KES [\d,]+ with M-Pesa$/],
    done: /^✓ \d of \d classes left/,
    again: ANOTHER_PACK,
  }),
  {
    name: 'a gift to a cause',
    as: 'keeper',
    begin: () => `/event/contribute?adventureId=${activityId('borehole')}`,
    overview: `/adventure/${activityId('borehole')}`,
    presses: [/^Give KES [\d,]+ with M-Pesa$/, ...GO_ON],
    done: /^Thank you!$|^✓ Your gift of /,
    again: { news: /^Thank you!$/, counts: giftsNamed },
    had: giftsOf,
  },
  {
    name: 'a ticket given back',
    as: 'keeper',
    // Buys the ticket through the API before the app opens, in a fixed order: fill the wallet,
    // take the place, pay with the id that this returned. The walk then begins at a ticket that is
    // already paid.
    begin: async ({ world, person, appOf }) => {
      const app = appOf('keeper')
      person.record.wallet_balance_cents = 100_000
      const { id } = await app<{ id: string }>(
        'POST',
        `/adventures/sessions/${dateId(CONCERT)}/join`,
        {
          spots: 1,
          tier_id: regularTier(world),
        },
      )
      await app('POST', `/adventures/tickets/${id}/pay-wallet`)
      return `/adventure/ticket/${id}`
    },
    presses: [/^Cancel ticket$/, /^Try again$/],
    asksFirst: true,
    done: /^CANCELLED$/,
    // Here the cancelled tickets are counted, as giving one back is what this road wants.
    had: (world, { id }) =>
      [...activitiesOf(world).tickets.values()].filter(
        ({ personId, dateId: on, status }) =>
          personId === id && on === dateId(CONCERT) && status === 'cancelled',
      ).length,
  },
]
