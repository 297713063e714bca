import type { Booking } from '@/core/api/records/booking'
import type { Challenge } from '@/core/api/records/challenge'
import type { Dispute } from '@/core/api/records/dispute'
import type { MyFamily } from '@/core/api/records/family'
import type { BookingSplit, BookingSponsors, OwedShare } from '@/core/api/records/split'
import type { MyTeam, Team } from '@/core/api/records/team'
import { formatKes, HOUR_MS, kes, MINUTE_MS, splitShares } from '@/rules'

import { letIn } from '../bookings/checkIn'
import { CHALLENGE, challengeWith } from '../challenges/challenges'
import { answerPrompt } from '../payments/payers'
import { sentBack } from '../payments/sentBack'
import { personId, type Role } from '../people/seed'
import { openSandbox, openToTeens, payForToo, PITCH, time } from '../testClient'
import type { PromptAnswer } from '../world'
import { askForShare } from './shares'
import { payAsSponsor } from './sponsors'

const BARAKA = '+254700000101'

/** Mpaka Rovers have a sandbox in which nobody answers a prompt by themselves. */
async function openTeam() {
  const sandbox = openSandbox()
  sandbox.world.controls.promptsWait = true
  const captain = sandbox.appOf('captain')
  const [{ id: team_id } = { id: '' }] = (await captain<{ teams: MyTeam[] }>('GET', '/teams')).teams
  const { members } = await captain<Team>('GET', `/teams/${team_id}`)
  const idOf = (name: string) => members.find((member) => member.name === name)?.id
  const hold = (more: object = {}) =>
    captain<Booking>('POST', '/bookings', { ...time('18:00', '19:00'), team_id, ...more })
  /** Enters the PIN on the phone with that number. */
  const answer = (phone: string, how: PromptAnswer = 'paid') => {
    const prompt = sandbox.world.prompts.findLast(
      (one) => one.phone === phone && one.status === 'open',
    )
    if (!prompt) throw new Error(`no prompt on ${phone}`)
    answerPrompt(sandbox.world, prompt, how)
  }
  const pay = async (id: string) => {
    await captain('POST', `/payments/bookings/${id}/initiate`, {})
    answer(sandbox.personOf('captain').phone)
    return sandbox.world.bookings.get(id)!
  }
  return { sandbox, captain, idOf, hold, pay, answer }
}

test('teammates pay the captain back, and each has their part when the game is called off', async () => {
  const { sandbox, captain, idOf, hold, pay, answer } = await openTeam()
  const ids = [idOf('Linet Nekesa'), idOf('Asha Wanjiru'), idOf('Baraka Odhiambo')]
  const { id } = await hold({ split_member_ids: ids })
  await expect(captain('POST', `/bookings/${id}/sponsor-link`, {})).rejects.toThrow(
    'SPLIT_REQUESTED',
  )
  const booking = await pay(id)

  answer(sandbox.personOf('keeper').phone)
  const split = await captain<BookingSplit>('GET', `/bookings/${id}/split`)
  const share = split.members[0]!.amount
  expect(split).toMatchObject({ status: 'collecting', collected: share, outstanding: 2 * share })
  expect(sandbox.movedBy(booking).renter).toBe(share)
  expect(await captain('POST', `/bookings/${id}/split/remind`, {})).toEqual({ reminded: 0 })
  sandbox.pass(11 * MINUTE_MS)
  expect(await captain('POST', `/bookings/${id}/split/remind`, {})).toEqual({ reminded: 2 })
  await captain('POST', `/bookings/${id}/split/members/${ids[1]}/waive`)
  // Baraka has no account: he is asked, and has his money back, where he was invited.
  const news = () => sandbox.world.sent.filter(({ text }) => /^All shares/.test(text))
  expect(news()).toEqual([])
  answer(BARAKA)
  expect(sandbox.movedBy(booking).renter).toBe(2 * share)
  expect(news()).toMatchObject([{ text: expect.stringContaining(formatKes(2 * share)) }])

  await sandbox.appOf('owner')('POST', `/bookings/${id}/cancel`)
  const refunded = (role: 'keeper' | 'captain' | 'renter') =>
    sandbox.world.walletMoves
      .filter(({ personId, type }) => {
        return personId === sandbox.personOf(role).id && type === 'cancellation_refund'
      })
      .filter(({ notes }) => notes.includes(booking.bookingRef))
      .reduce((sum, { amountCents }) => sum + amountCents, 0)
  expect([refunded('keeper'), refunded('captain'), refunded('renter')]).toEqual([
    share,
    booking.totalCharged - 2 * share,
    0,
  ])
  const told = () => sandbox.world.sent.filter(({ to }) => to === BARAKA)
  expect(told()).toMatchObject([{ text: expect.stringContaining(formatKes(share)) }])
  // He was asked twice, and pays twice.
  answer(BARAKA)
  expect(told()).toHaveLength(2)
})

test('what teammates pay of a game on the family goes to whoever pays for the family', async () => {
  const { sandbox, captain, idOf, hold, answer } = await openTeam()
  const { world, personOf, appOf } = sandbox
  openToTeens(world.listings.get(PITCH)!)
  payForToo(world, 'captain', ['sports'])
  const { id, totalCharged } = await hold({ split_member_ids: [idOf('Linet Nekesa')] })
  await captain('POST', `/family/bookings/${id}/pay`)
  const before = personOf('captain').record.wallet_balance_cents
  answer(personOf('keeper').phone)
  const [share] = sentBack(world)
  expect(share?.to).toBe(personOf('parent').phone)
  const spent = async () =>
    (await captain<MyFamily>('GET', '/family/me')).member?.spent_this_month_cents
  expect(await spent()).toBe(totalCharged - share!.cents)

  await appOf('owner')('POST', `/bookings/${id}/cancel`)
  expect(sentBack(world)[1]?.cents).toBe(totalCharged - share!.cents)
  expect(await spent()).toBe(0)
  expect(personOf('captain').record.wallet_balance_cents).toBe(before)
})

test('a sponsor pays through the link, and is paid back when the captain never pays the rest', async () => {
  const { sandbox, captain, hold, answer } = await openTeam()
  const { id } = await hold()
  const { link } = await captain<BookingSponsors>('POST', `/bookings/${id}/sponsor-link`, {})
  const { holdExpiresAt } = sandbox.world.bookings.get(id)!
  expect(await hold()).toMatchObject({ id, holdExpiresAt })
  const chipIn = async (amount: string) => {
    const body = new URLSearchParams({ name: 'Mama Njeri', phone: '0733 111 222', amount })
    const reply = await sandbox.fetch(new Request(link!.url, { method: 'POST', body }))
    return reply.text()
  }
  expect(await chipIn('20')).toContain('at least KES 100')
  expect(await chipIn('90,000')).toContain('more than what is left')
  expect(await chipIn('500')).toContain('Check your phone')
  answer('+254733111222')

  const sponsors = await captain<BookingSponsors>('GET', `/bookings/${id}/sponsors`)
  expect(sponsors.sponsors).toEqual([{ name: 'Mama Njeri', amountCents: kes(500) }])
  expect(sponsors.leftCents).toBe(sponsors.totalCents - kes(500))

  // What others have paid into isn't given up for another time.
  const longer = time('17:00', '19:00')
  await expect(captain('POST', '/bookings/quote', longer)).rejects.toThrow('SLOT_TAKEN')
  await expect(captain('POST', '/bookings', longer)).rejects.toThrow('SLOT_TAKEN')
  expect(sandbox.world.bookings.get(id)?.status).toBe('pending_payment')

  sandbox.pass(8 * HOUR_MS)
  expect(sandbox.world.bookings.get(id)?.status).toBe('payment_failed')
  expect(sandbox.world.sent.filter(({ to }) => to === '+254733111222').at(-1)?.text).toContain(
    'KES 500',
  )
})

test('the other team of a challenge pays its half to the captain who has booked', async () => {
  const { sandbox, captain, idOf, hold, pay, answer } = await openTeam()
  const { challenged } = await captain<Challenge>('GET', `/challenges/${CHALLENGE}`)
  const ids = [idOf('Linet Nekesa')]
  const then = time('18:00', '19:00', { daysLater: 2 })
  const { id } = await hold({ ...then, challenge_id: CHALLENGE, split_member_ids: ids })
  const booking = await pay(id)

  const rental = booking.totalCharged - booking.depositAmount
  const [ours = 0, theirs = 0] = splitShares(rental, 2)
  const eagles = sandbox.world.people.get(personId('rival'))!
  // He has no money on his phone then, and pays later, among what he owes.
  answer(eagles.phone, 'no_money')
  expect(sandbox.movedBy(booking).renter).toBe(0)
  const rival = sandbox.appOf('rival')
  expect(await rival('GET', '/splits/mine')).toMatchObject([{ amount: theirs, bookingId: id }])
  const told = sandbox.toldTo('rival')
  await rival('POST', `/bookings/${id}/split/pay`, {})
  answer(eagles.phone)
  // Whoever pays by themselves needn't be told to.
  expect(sandbox.toldTo('rival')).toBe(told)
  expect(sandbox.movedBy(booking).renter).toBe(theirs)
  expect(await rival('GET', '/splits/mine')).toEqual([])
  const split = await captain<BookingSplit>('GET', `/bookings/${id}/split`)
  expect(split.organiserShare + (split.outstanding ?? 0)).toBe(ours)
  expect(challenged?.name).toBe('Parklands Eagles')
})

test('a player from outside pays the captain, and has all of it back when the game is called off', async () => {
  const { sandbox, captain, idOf, hold, pay, answer } = await openTeam()
  const booking = await pay((await hold()).id)
  const [{ id: personId, phone }, payee] = [
    sandbox.personOf('returning'),
    sandbox.personOf('captain'),
  ]
  const fee = { of: 'guest', name: 'Grace Moraa', personId, payeeId: payee.id } as const
  askForShare(sandbox, booking, { ...fee, amount: kes(200) })
  const split = () => captain<BookingSplit>('GET', `/bookings/${booking.id}/split`)
  expect(await split()).toMatchObject({ squadAsked: false, outstanding: kes(200) })
  answer(phone)
  expect(sandbox.movedBy(booking).renter).toBe(kes(200))

  // The squad can still be asked for its own part.
  await captain('POST', `/bookings/${booking.id}/split`, { member_ids: [idOf('Linet Nekesa')] })
  expect((await split()).members).toHaveLength(2)

  await sandbox.appOf('owner')('POST', `/bookings/${booking.id}/cancel`)
  await split()
  const [back] = sandbox.world.walletMoves.filter((move) => move.personId === personId)
  expect(back).toMatchObject({ type: 'cancellation_refund', amountCents: kes(200) })
})

describe('a dispute about a pitch that a team shares', () => {
  /**
   * Linet has paid the captain her part and Grace her place, Asha owes hers; Kevin has paid the other
   * team for his; and they have played.
   */
  async function openComplaint() {
    const team = await openTeam()
    const { sandbox, captain, idOf, hold, pay, answer } = team
    const { world, personOf, appOf } = sandbox
    const ids = [idOf('Linet Nekesa'), idOf('Asha Wanjiru')]
    const booking = await pay((await hold({ split_member_ids: ids })).id)
    answer(personOf('keeper').phone)
    for (const [guest, payee] of [
      ['returning', 'captain'],
      ['latecomer', 'rival'],
    ] as const) {
      const [{ id, phone, record }, { id: payeeId }] = [personOf(guest), personOf(payee)]
      const fee = { of: 'guest', name: record.full_name ?? '', personId: id, payeeId } as const
      askForShare(sandbox, booking, { ...fee, amount: kes(200) })
      answer(phone)
    }
    sandbox.passUntil(Date.parse(booking.startDatetime))
    letIn(sandbox, booking)
    sandbox.passUntil(Date.parse(booking.endDatetime) + HOUR_MS)
    const wanted = { type: 'other', description: 'The lights went out.', claimed_cents: 0 }
    const { id } = await captain<Dispute>('POST', `/bookings/${booking.id}/dispute`, wanted)

    const rentalCents = booking.totalCharged - booking.depositAmount
    const decide = (refundCents: number) =>
      appOf('staff')('PATCH', `/admin/disputes/${id}/decision`, {
        decision: 'split',
        notes: 'They played in the dark.',
        renter_refund_cents: refundCents,
        owner_compensation_cents: 0,
      })
    const owed = async () => {
      const shares = await appOf('renter')<OwedShare[]>('GET', '/splits/mine')
      return shares.find(({ bookingId }) => bookingId === booking.id)?.amount
    }
    const wallet = (role: Role) => personOf(role).record.wallet_balance_cents ?? 0
    const told = (role: Role) => sandbox.toldTo(role)?.text
    return { ...team, world, booking, rentalCents, decide, owed, wallet, told }
  }

  test('with a refund of some of it, those who still owe pay the rest, and guests have had their game', async () => {
    const { sandbox, booking, rentalCents, answer, decide, owed, wallet, told } =
      await openComplaint()
    const before = (await owed())!
    await decide(rentalCents / 2)
    expect(told('captain')).not.toMatch(/players/)
    expect(told('rival')).toBeUndefined()
    expect(await owed()).toBe(before / 2)
    expect(wallet('returning')).toBe(0)

    // Her prompt is from before.
    const [asha, victor] = [wallet('renter'), wallet('captain')]
    answer(sandbox.personOf('renter').phone)
    expect([wallet('captain') - victor, wallet('renter') - asha]).toEqual([before / 2, before / 2])
    expect(booking.status).toBe('refunded')
  })

  test('with a refund of all of it, nobody owes anything, and guests have their money back', async () => {
    const { sandbox, rentalCents, decide, owed, wallet, told } = await openComplaint()
    await decide(rentalCents)
    const goesBack = 'What players paid you, KES 200, goes back to them.'
    expect(told('captain')).toContain(`${goesBack} They played in the dark.`)
    expect(told('rival')).toMatch(new RegExp(`^The pitch was refunded.*${goesBack}$`, 's'))
    const refunded = wallet('captain')
    sandbox.tick()
    expect(refunded - wallet('captain')).toBe(kes(200))
    expect(await owed()).toBeUndefined()
    expect(wallet('returning')).toBe(kes(200))
  })
})

test('what sponsors give comes off before the other team pays its half', async () => {
  const { sandbox, captain, hold, answer, pay } = await openTeam()
  const then = time('18:00', '19:00', { daysLater: 2 })
  const { id, totalCharged, depositAmount } = await hold({ ...then, challenge_id: CHALLENGE })
  const { link } = await captain<BookingSponsors>('POST', `/bookings/${id}/sponsor-link`, {})
  const [phone, amountCents] = ['+254733111222', kes(1000)]
  const code = link!.url.split('/').at(-1)!
  payAsSponsor(sandbox, code, { name: 'Mama Njeri', phone, amountCents })
  answer(phone)
  const booking = await pay(id)
  const [, theirs = 0] = splitShares(totalCharged - depositAmount - amountCents, 2)
  answer(sandbox.world.people.get(personId('rival'))!.phone)
  expect(sandbox.movedBy(booking).renter).toBe(theirs)
  expect(await captain<BookingSplit>('GET', `/bookings/${id}/split`)).toMatchObject({
    organiserShare: totalCharged - depositAmount - amountCents - theirs,
  })
})

test('a pitch that the other team pays for is booked, though the squad was to share it', async () => {
  const { sandbox, idOf, hold, pay } = await openTeam()
  challengeWith(sandbox.world, CHALLENGE)!.costSplit = 'challenged_pays'
  const then = time('18:00', '19:00', { daysLater: 2 })
  const ids = [idOf('Asha Wanjiru')]
  const { id } = await hold({ ...then, challenge_id: CHALLENGE, split_member_ids: ids })
  await pay(id)
  expect(sandbox.toldTo('captain')?.text).toMatch(/^Booking confirmed/)
})

test('who has left the team before the captain has paid isn’t asked for a part', async () => {
  const { sandbox, captain, idOf, hold, pay } = await openTeam()
  const ids = [idOf('Linet Nekesa'), idOf('Asha Wanjiru')]
  const { id, teamId } = await hold({ split_member_ids: ids })
  await sandbox.appOf('keeper')('DELETE', `/teams/${teamId}/members/${ids[0]}`)
  expect(await pay(id)).toMatchObject({ status: 'confirmed', invoiceNumber: expect.any(String) })
  const split = await captain<BookingSplit>('GET', `/bookings/${id}/split`)
  expect(split.members.map(({ name }) => name)).toEqual(['Asha Wanjiru'])
})
