import type { Adventure } from '@/core/api/records/activity'
import type { AdventureTicket, TicketCancellationPreview } from '@/core/api/records/ticket'
import { DAY_MS, HOUR_MS, kes, PASS_HOLD_MS } from '@/rules'

import { openSandbox } from '../testClient'
import { activityId } from './named'
import { activitiesOf } from './store'

const YOGA = activityId('sunrise-yoga')

const ONE_SPOT = {
  spots: 1,
  emergency_name: 'Mama Asha',
  emergency_phone: '0722 111 222',
  accept_waiver: true,
}

function yogaClass() {
  const sandbox = openSandbox()
  const renter = sandbox.appOf('renter')
  const detail = () => renter<Adventure>('GET', `/adventures/${YOGA}`)
  return {
    ...sandbox,
    renter,
    host: sandbox.appOf('activityHost'),
    detail,
    buy: async (body = {}) => {
      await renter('POST', `/adventures/${YOGA}/pass`, body)
      sandbox.pass(5000)
    },
    /** Joins one of the next dates with what is paid already. */
    join: async (nth: number) => {
      const { sessions } = await detail()
      const body = { ...ONE_SPOT, use_pass: true, waitlist: true }
      return renter<AdventureTicket>('POST', `/adventures/sessions/${sessions[nth]?.id}/join`, body)
    },
    inWallet: () => sandbox.personOf('renter').record.wallet_balance_cents ?? 0,
  }
}

test('a month is renewed after its end, once, and its holder is reminded in time', async () => {
  const yoga = yogaClass()
  await yoga.buy()
  await yoga.buy()
  const { pass } = await yoga.detail()
  expect(pass?.mine.map(({ current }) => current)).toEqual([true, false])
  expect(pass?.mine[1]?.startsAt).toBe(pass?.mine[0]?.endsAt)
  await expect(yoga.buy()).rejects.toThrow('PASS_ALREADY_RENEWED')

  const reminders = () => yoga.world.sent.filter(({ text }) => /ends in 3 days/.test(text))
  yoga.pass(28 * DAY_MS)
  expect(reminders()).toEqual([])
  yoga.pass(30 * DAY_MS)
  expect(reminders()).toHaveLength(1)
})

test('a class called off goes back on the pack, and an ended course pays the rest back', async () => {
  const yoga = yogaClass()
  await yoga.buy({ pack: true })
  const calledOff = await yoga.join(0)
  const next = await yoga.join(1)
  await expect(yoga.buy({ pack: true })).rejects.toThrow('PACK_ALREADY_ACTIVE')
  const used = async () => (await yoga.detail()).pack?.mine[0]?.classesUsed
  expect(await used()).toBe(2)
  const { sessions } = await yoga.detail()
  await yoga.host('POST', `/adventures/sessions/${sessions[0]?.id}/cancel`, {})
  expect(await used()).toBe(1)
  const classOf = async ({ id }: AdventureTicket) =>
    (await yoga.renter<AdventureTicket>('GET', `/adventures/tickets/${id}`)).packClass
  expect([await classOf(calledOff), await classOf(next)]).toEqual(['given_back', 'used'])

  yoga.passUntil(Date.parse(sessions[1]!.endAt))
  const before = yoga.inWallet()
  await yoga.host('PATCH', `/adventures/${YOGA}`, { status: 'ended' })
  // Seven of eight classes at KES 650.
  expect(yoga.inWallet() - before).toBe(kes(4550))
})

test('a class given up too late stays off the pack, unless the host calls it off after all', async () => {
  const yoga = yogaClass()
  await yoga.buy({ pack: true })
  const used = async () => (await yoga.detail()).pack?.mine[0]?.classesUsed
  const { sessions } = await yoga.detail()
  /** Looks at what would come of it first: both have to say the same. */
  const giveUp = async ({ id }: AdventureTicket) => {
    const path = `/adventures/tickets/${id}`
    const asked = await yoga.renter<TicketCancellationPreview>('GET', `${path}/cancellation`)
    await yoga.renter('POST', `${path}/cancel`)
    const { packClass } = await yoga.renter<AdventureTicket>('GET', path)
    return [asked.packClass, packClass]
  }

  const first = await yoga.join(1)
  yoga.passUntil(Date.parse(sessions[1]!.startAt) - 24 * HOUR_MS)
  expect(await giveUp(first)).toEqual(['given_back', 'given_back'])
  expect(await used()).toBe(0)
  const next = (await yoga.detail()).sessions.findIndex(({ id }) => id === sessions[1]?.id)
  const again = await yoga.join(next)
  yoga.pass(60_000)
  expect(await giveUp(again)).toEqual(['used', 'used'])
  expect(await used()).toBe(1)

  await yoga.host('POST', `/adventures/sessions/${sessions[1]?.id}/cancel`, {})
  expect(await used()).toBe(0)
  expect(yoga.world.sent.at(-1)?.text).toMatch(/^This date is cancelled/)
})

test('whoever is let in ten minutes before a class can give it back until it starts', async () => {
  const yoga = yogaClass()
  await yoga.buy({ pack: true })
  const date = (await yoga.detail()).sessions[0]!
  activitiesOf(yoga.world).activities.get(YOGA)!.capacity = date.going + 1
  const captain = yoga.appOf('captain')
  const last = await captain<AdventureTicket>(
    'POST',
    `/adventures/sessions/${date.id}/join`,
    ONE_SPOT,
  )
  await captain('POST', `/adventures/tickets/${last.id}/pay`, {})
  yoga.pass(5000)
  const path = `/adventures/tickets/${(await yoga.join(0)).id}`
  const read = () => yoga.renter<AdventureTicket>('GET', path)
  expect(await read()).toMatchObject({ status: 'waitlisted' })

  yoga.passUntil(Date.parse(date.startAt) - 10 * 60_000)
  await captain('POST', `/adventures/tickets/${last.id}/cancel`)
  expect(await read()).toMatchObject({ status: 'confirmed', packClass: 'used' })
  yoga.pass(9 * 60_000)
  expect(await yoga.renter('GET', `${path}/cancellation`)).toMatchObject({
    packClass: 'given_back',
  })
  await yoga.renter('POST', `${path}/cancel`)
  expect(await read()).toMatchObject({ status: 'cancelled', packClass: 'given_back' })
  expect((await yoga.detail()).pack?.mine[0]?.classesUsed).toBe(0)
})

test('a pack gives as many classes as it has: waiting for one takes it, and so does going in', async () => {
  const yoga = yogaClass()
  const stored = activitiesOf(yoga.world).activities.get(YOGA)!
  stored.pack = { classes: 2, priceCents: kes(1400), validDays: 30 }
  await yoga.buy({ pack: true })
  const used = async () => (await yoga.detail()).pack?.mine[0]?.classesUsed
  const cancel = ({ id }: AdventureTicket) =>
    yoga.renter('POST', `/adventures/tickets/${id}/cancel`)

  const [next] = (await yoga.detail()).sessions
  const going = await yoga.join(0)
  stored.capacity = 0
  const waiting = await yoga.join(1)
  expect(waiting.status).toBe('waitlisted')
  expect(await used()).toBe(2)
  await expect(yoga.join(2)).rejects.toThrow('NO_PASS_FOR_THIS_DATE')
  await cancel(waiting)
  const waitsOn = await yoga.join(2)

  yoga.passUntil(Date.parse(next!.startAt) - HOUR_MS)
  await yoga.host('POST', `/adventures/sessions/${next?.id}/checkin`, { ticket_id: going.id })
  await expect(cancel(going)).rejects.toThrow('ALREADY_CHECKED_IN')
  expect(await used()).toBe(2)
  // Nobody made room for them until it was over.
  yoga.passUntil(Date.parse(waitsOn.session.endAt))
  expect(await used()).toBe(1)
})

test('the wallet pays a part, which comes back when the rest never arrives', async () => {
  const yoga = yogaClass()
  const before = yoga.inWallet()
  await yoga.renter('POST', `/adventures/${YOGA}/pass/wallet`, {})
  expect(yoga.inWallet()).toBe(0)
  await expect(yoga.renter('POST', `/adventures/${YOGA}/pass/wallet`, {})).rejects.toThrow(
    'WALLET_ALREADY_USED',
  )
  yoga.pass(HOUR_MS)
  expect(yoga.inWallet()).toBe(before)
})

test('a pack that was begun at another price isn’t sold at that any more', async () => {
  const yoga = yogaClass()
  const before = yoga.inWallet()
  await yoga.renter('POST', `/adventures/${YOGA}/pass/wallet`, { pack: true })
  const pack = { pack_classes: 8, pack_price_cents: kes(4000), pack_valid_days: 60 }
  await yoga.host('PATCH', `/adventures/${YOGA}`, pack)
  await yoga.renter('POST', `/adventures/${YOGA}/pass`, { pack: true })
  expect(yoga.inWallet()).toBe(before)
  expect(yoga.world.prompts.at(-1)?.amountCents).toBe(kes(4000))
})

test('a pass begun earlier is kept for whoever is about to enter their PIN', async () => {
  const yoga = yogaClass()
  yoga.world.controls.promptsWait = true
  await yoga.renter('POST', `/adventures/${YOGA}/pass`, {})
  yoga.pass(PASS_HOLD_MS - 60_000)
  await yoga.renter('POST', `/adventures/${YOGA}/pass`, {})
  yoga.pass(2 * 60_000)
  yoga.world.controls.promptsWait = false
  yoga.pass(0)
  expect((await yoga.detail()).pass?.mine).toHaveLength(1)
})
