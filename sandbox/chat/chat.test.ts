import type {
  ChatKind,
  ChatListItem,
  ChatMember,
  ChatMessages,
  FoundMessage,
  SentMessage,
} from '@/core/api/records/chat'
import { DAY_MS } from '@/rules'

import { cancelDate } from '../activities/life'
import { dateId } from '../activities/named'
import { addTicket, newTicket } from '../activities/records'
import { activitiesOf } from '../activities/store'
import { seededBookingId } from '../bookings/seed'
import { idOf } from '../ids'
import { setFollow, setRelation } from '../people/relations'
import { personId, type Role } from '../people/seed'
import { addManager, openSandbox } from '../testClient'

const BOOKING = seededBookingId('confirmed')

function open() {
  const sandbox = openSandbox()
  const { appOf, hub, personOf, tokenOf, world } = sandbox
  const start = async (as: Role, kind: ChatKind, id: string) =>
    (await appOf(as)<{ id: string }>('POST', '/chat/threads', { kind, id })).id
  const write = (as: Role, thread: string, content: string, more?: object) =>
    appOf(as)<SentMessage>('POST', `/chat/threads/${thread}/messages`, { content, ...more })
  const read = (as: Role, thread: string) =>
    appOf(as)<ChatMessages>('GET', `/chat/threads/${thread}/messages`)
  const unread = async (as: Role) =>
    (await appOf(as)<{ conversations: number }>('GET', '/chat/unread')).conversations
  const follow = (one: Role, other: Role) =>
    setFollow(world, personId(one), { kind: 'user', id: personId(other) }, true)
  const pushesTo = (role: Role) =>
    world.sent.flatMap(({ to, route }) => (to === personOf(role).phone && route) || [])
  /** An open app, and all that it hears. */
  const listen = (as: Role) => {
    const heard: string[] = []
    const line = hub.connect('chat', tokenOf(personOf(as)), (event) => heard.push(event))!
    return { heard, ...line }
  }
  return { ...sandbox, start, write, read, unread, follow, pushesTo, listen }
}

const others: [kind: ChatKind, about: string, people: Role[], stranger: Role, code: string][] = [
  ['booking', BOOKING, ['renter', 'owner', 'manager'], 'attendant', 'BOOKING_NOT_FOUND'],
  [
    'venue_enquiry',
    idOf('enquiry:venue_garden-0'),
    ['venueHost', 'venueManager'],
    'renter',
    'ENQUIRY_NOT_FOUND',
  ],
  [
    'adventure_session',
    dateId('ngong-hike', -1),
    ['renter', 'activityHost'],
    'owner',
    'THREAD_NOT_FOUND',
  ],
  [
    'team_general',
    idOf('team:rovers'),
    ['captain', 'striker', 'keeper', 'renter'],
    'owner',
    'NOT_IN_TEAM',
  ],
]

it.each(others)('a %s has one conversation, for its people', async (...row) => {
  const [kind, about, people, stranger, code] = row
  const { world, start, read, appOf } = open()
  addManager(world)
  const ids = await Promise.all(people.map((role) => start(role, kind, about)))
  const [id = ''] = ids
  expect(new Set(ids).size).toBe(1)
  const members = await appOf(people[0]!)<ChatMember[]>('GET', `/chat/threads/${id}/members`)
  expect(members.map(({ userId }) => userId)).toEqual(
    expect.arrayContaining(people.map((role) => personId(role))),
  )
  await expect(start(stranger, kind, about)).rejects.toThrow(code)
  await expect(read(stranger, id)).rejects.toThrow('THREAD_NOT_FOUND')
})

it('a host finds the one who asks before those who work for the place', async () => {
  const { start, appOf } = open()
  const id = await start('venueHost', 'venue_enquiry', idOf('enquiry:venue_garden-0'))
  const members = await appOf('venueHost')<ChatMember[]>('GET', `/chat/threads/${id}/members`)
  expect(members.map(({ name }) => name)).toEqual(['Mercy Wairimu', 'Meera Shah', 'Mary Wambugu'])
})

it('those who were going can still talk after a date was called off', async () => {
  const sandbox = open()
  const { world, start, write, read } = sandbox
  const activities = activitiesOf(world)
  const date = [...activities.dates.values()].find(({ startAt }) => startAt > world.now() + DAY_MS)!
  const at = world.now()
  const ticket = newTicket(date, personId('renter'), { spots: 1, totalCents: 0, at })
  addTicket(activities, { ...ticket, status: 'confirmed' })
  const id = await start('renter', 'adventure_session', date.id)
  cancelDate(sandbox, date, 'Rain')
  await write('renter', id, 'Next week then?')
  expect((await read('renter', id)).messages).toHaveLength(1)
})

it('a message is news for the others until they read it, and no push where it is in front', async () => {
  const { start, write, unread, listen, pushesTo, appOf } = open()
  const id = await start('renter', 'booking', BOOKING)
  const [asha, brian] = [listen('renter'), listen('owner')]
  await write('renter', id, 'Are there bibs?')
  expect(await unread('owner')).toBe(1)
  expect(brian.heard).toEqual(['chat:unread'])
  expect(pushesTo('owner')).toEqual([`/chat/${id}`])
  expect(pushesTo('renter')).toEqual([])

  await appOf('owner')('POST', `/chat/threads/${id}/read`)
  expect(await unread('owner')).toBe(0)
  for (const app of [asha, brian]) app.send('subscribe', { threadId: id })
  brian.heard.length = asha.heard.length = 0
  brian.send('typing', { threadId: id })
  await write('owner', id, 'Ten of them.')
  expect(asha.heard).toEqual(['chat:typing', 'chat:message', 'chat:unread'])
  expect(brian.heard).toEqual(['chat:message', 'chat:unread'])
  expect(pushesTo('renter')).toEqual([])

  // An app that is gone without a goodbye has nothing in front any more.
  asha.close()
  await write('owner', id, 'And a ball.')
  expect(pushesTo('renter')).toEqual([`/chat/${id}`])
})

it('others type and write on the sandbox’s page', async () => {
  const { start, read, listen, call } = open()
  const id = await start('renter', 'booking', BOOKING)
  const asha = listen('renter')
  asha.send('subscribe', { threadId: id })
  const writer = `${id} ${personId('owner')}`
  await call('/sandbox/chat/typing', { writer, content: 'Come' })
  await call('/sandbox/chat/messages', { writer, content: 'Come early' })
  expect(asha.heard).toEqual(['chat:typing', 'chat:message', 'chat:unread'])
  expect((await read('renter', id)).messages).toMatchObject([{ senderName: 'Brian Otieno' }])
})

it('nobody follows a conversation that isn’t theirs', async () => {
  const { start, write, listen } = open()
  const id = await start('renter', 'booking', BOOKING)
  const stranger = listen('captain')
  stranger.send('subscribe', { threadId: id })
  stranger.send('subscribe', undefined)
  stranger.send('typing', { threadId: id })
  await write('renter', id, 'Hello')
  expect(stranger.heard).toEqual([])
})

it('keeps phone numbers out of chats about money, and warns elsewhere', async () => {
  const { start, write } = open()
  const number = 'Call 0712 345 678'
  const booking = await start('renter', 'booking', BOOKING)
  await expect(write('renter', booking, number)).rejects.toThrow('MESSAGE_BLOCKED')
  expect(await write('renter', booking, 'Are you on WhatsApp?')).toMatchObject({
    message: { leakageFlagged: true },
    warning: expect.anything(),
  })
  const team = await start('renter', 'team_general', idOf('team:rovers'))
  expect((await write('renter', team, number)).warning).toBeTruthy()
  expect((await write('renter', team, 'See you at six')).warning).toBeUndefined()
})

it('two people write directly once they know each other, and not after a block', async () => {
  const { world, start, write, read, follow } = open()
  const startWith = (role: Role) => start('renter', 'direct', personId(role))
  await expect(startWith('renter')).rejects.toThrow('CANNOT_MESSAGE_YOURSELF')
  await expect(startWith('teen')).rejects.toThrow('NOT_FOUND')
  await expect(startWith('latecomer')).rejects.toThrow('NOT_A_CONNECTION')
  // They have played together, or one follows the other.
  await startWith('striker')
  follow('latecomer', 'renter')
  const id = await startWith('latecomer')
  await write('renter', id, 'Hi!')

  setRelation(world, personId('latecomer'), personId('renter'), 'block', true)
  for (const role of ['renter', 'latecomer'] as const) {
    expect((await read(role, id)).messages).toHaveLength(1)
    await expect(write(role, id, 'Hello?')).rejects.toThrow('BLOCKED')
  }
  expect(await startWith('latecomer')).toBe(id)
  setRelation(world, personId('owner'), personId('renter'), 'block', true)
  await expect(startWith('owner')).rejects.toThrow('BLOCKED')
})

it('lets people start twenty direct chats a day, friends apart', async () => {
  const { world, start, follow, pass } = open()
  const me = personId('newcomer')
  const known = [me, personId('owner')]
  const strangers = [...world.people.values()].filter(
    ({ id, record }) => !record.teen && !known.includes(id),
  )
  const startWith = (nth: number) => {
    const { id } = strangers[nth]!
    setFollow(world, me, { kind: 'user', id }, true)
    return start('newcomer', 'direct', id)
  }
  for (let nth = 0; nth < 20; nth++) await startWith(nth)
  await expect(startWith(20)).rejects.toThrow('DIRECT_LIMIT')
  follow('owner', 'newcomer')
  follow('newcomer', 'owner')
  await start('newcomer', 'direct', personId('owner'))
  pass(DAY_MS + 1)
  await startWith(20)
})

it('answers, mentions and finds what people have written', async () => {
  const { start, write, appOf } = open()
  const id = await start('renter', 'team_general', idOf('team:rovers'))
  const question = await write('renter', id, '@JUMA_nine and @nobody_here, who has the ball pump?')
  expect(question.message.mentions).toEqual(['juma_nine'])
  const reply_to_id = question.message.id
  expect((await write('striker', id, 'Linet', { reply_to_id })).message.replyTo).toMatchObject({
    senderName: 'Asha Wanjiru',
    snippet: question.message.content,
  })
  const wrong = write('striker', id, 'Me', { reply_to_id: idOf('elsewhere') })
  await expect(wrong).rejects.toThrow('REPLY_NOT_FOUND')

  const find = (as: Role) => appOf(as)<FoundMessage[]>('GET', '/chat/search?q=BALL%20pump')
  expect(await find('keeper')).toMatchObject([{ threadId: id, mine: false }])
  expect(await find('owner')).toEqual([])
  const [first] = await appOf('keeper')<ChatListItem[]>('GET', '/chat/threads')
  expect(first).toMatchObject({ id, lastMessage: { content: 'Linet', mine: false }, unread: 2 })
})

it('is not for teens, nor for those who would write to one', async () => {
  const { world, start, appOf } = open()
  await expect(appOf('teen')('GET', '/chat/threads')).rejects.toThrow('TEEN_NOT_ALLOWED')
  Object.assign(world.bookings.get(BOOKING)!, {
    renterId: personId('teen'),
    renterUnder18: true,
  })
  await expect(start('owner', 'booking', BOOKING)).rejects.toThrow('TEEN_NOT_ALLOWED')
})
