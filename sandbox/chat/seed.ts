import type { ChatKind } from '@/core/api/records/chat'
import { HOUR_MS } from '@/rules'

import { dateId } from '../activities/named'
import { seededBookingId } from '../bookings/seed'
import { idOf } from '../ids'
import { diceFor } from '../listings/dice'
import { handleAtStart } from '../people/handles'
import { regularId } from '../people/hosts'
import { personId } from '../people/seed'
import { linesOf, whenAwake } from '../script'
import type { World } from '../world'
import { pairOf, threadId, type Thread } from './records'
import { PAIRS } from './words/pairs'
import { ROVERS } from './words/rovers'

type Said = {
  /** Nobody: ZUVO itself. */
  by?: string
  hoursAgo: number
  text: string
  /** It answers one before it: 1 is the last. */
  answers?: number
}
type Seed = {
  kind: ChatKind
  about: string
  /** What they wrote before that, as `script.ts` tells. */
  earlier?: string
  said: readonly Said[]
  /** Have yet to see the last one. */
  unreadBy?: readonly string[]
}

const asha = personId('renter')
const brian = personId('owner')
const naomi = personId('activityHost')
const [victor, juma, linet] = [personId('captain'), personId('striker'), personId('keeper')]
const mercy = regularId('mercy')
const meera = personId('venueHost')
const [wanjiku, esther] = [personId('parent'), personId('carHost')]

const SEEDS: readonly Seed[] = [
  {
    kind: 'team_general',
    about: idOf('team:rovers'),
    earlier: ROVERS,
    unreadBy: [asha],
    said: [
      { by: victor, hoursAgo: 75, text: 'Thursday at six, the usual pitch. Who’s in?' },
      { by: juma, hoursAgo: 74.9, text: 'In 💪' },
      { by: asha, hoursAgo: 74.2, text: 'Me too, but I come straight from work.' },
      { by: linet, hoursAgo: 73, text: 'I can bring the bibs.', answers: 3 },
      { hoursAgo: 50, text: 'Mpaka Rovers won 3 – 1 against Rongai Express' },
      { by: juma, hoursAgo: 49, text: 'What a save in the last minute, @linet_n!' },
      { by: linet, hoursAgo: 48.5, text: 'Both knees say the same 😅' },
      { by: victor, hoursAgo: 4, text: '@asha_w can you take the left on Thursday?' },
    ],
  },
  {
    kind: 'booking',
    about: seededBookingId('completed'),
    said: [
      { by: asha, hoursAgo: 27, text: 'Hello, do you have rackets to lend?' },
      { by: brian, hoursAgo: 26.5, text: 'Yes, four of them. Ask at the counter.' },
      { by: asha, hoursAgo: 26.4, text: 'Perfect, thank you 🙏' },
    ],
  },
  {
    kind: 'venue_enquiry',
    about: idOf('enquiry:venue_garden-0'),
    unreadBy: [meera],
    said: [{ by: mercy, hoursAgo: 4, text: 'Is there shade for the choir in the afternoon?' }],
  },
  {
    kind: 'adventure_session',
    about: dateId('ngong-hike', -1),
    said: [
      {
        by: naomi,
        hoursAgo: 220,
        text: 'Bring a rain jacket, the third hill has its own weather.',
      },
      { by: asha, hoursAgo: 219, text: 'Is there parking at the gate?' },
      { by: naomi, hoursAgo: 218, text: 'Yes, guarded, KES 200 for the day.', answers: 1 },
    ],
  },
  {
    kind: 'booking',
    about: seededBookingId('car'),
    unreadBy: [esther],
    said: [
      { by: wanjiku, hoursAgo: 20, text: 'Good evening! Is there room for a child seat?' },
      { by: esther, hoursAgo: 19.6, text: 'There is, and I have one if yours is heavy.' },
      { by: wanjiku, hoursAgo: 2, text: 'Yours please. See you tomorrow at eight.', answers: 1 },
    ],
  },
  {
    kind: 'direct',
    about: pairOf(asha, victor),
    said: [
      { by: victor, hoursAgo: 98, text: 'Thanks for the lift yesterday!' },
      { by: asha, hoursAgo: 97, text: 'Any time.' },
    ],
  },
]

/** What people have written to each other before the sandbox starts. */
export function seedThreads(world: World): Thread[] {
  const ids = new Map(
    [...world.people.values()].map((person) => [handleAtStart(person), person.id]),
  )
  const idOfHandle = (handle: string) => {
    const id = ids.get(handle)
    if (!id) throw new Error(`nobody is @${handle}`)
    return id
  }
  const inPairs = PAIRS.map((pair): Seed => {
    const said = saidIn(world, pair, 5, idOfHandle)
    const [one = '', other = one] = new Set(said.flatMap(({ by }) => by ?? []))
    return { kind: 'direct', about: pairOf(one, other), said }
  })
  return [...SEEDS, ...inPairs].map(({ earlier, ...seed }) => {
    const [first] = seed.said
    const before = earlier ? saidIn(world, earlier, (first?.hoursAgo ?? 0) + 6, idOfHandle) : []
    return threadFrom({ ...seed, said: [...before, ...seed.said] }, world.now())
  })
}

type Lookup = (handle: string) => string

/** Gives a script its times: people write back within minutes, and then there is quiet for days. */
function saidIn({ now }: World, script: string, lastHoursAgo: number, idOfHandle: Lookup) {
  const dice = diceFor(script)
  const today = now()
  let at = today - lastHoursAgo * HOUR_MS
  let unanswered = 0
  const said = linesOf(script).map(({ mark, handle, text }, nth): Said => {
    if (mark === '') unanswered = nth
    const answers = mark === '' ? undefined : nth - unanswered
    return { by: idOfHandle(handle), hoursAgo: 0, text, answers }
  })
  for (const message of said.reverse()) {
    message.hoursAgo = (today - at) / HOUR_MS
    const gap = dice.chance(0.18) ? 10 + 60 * dice.next() : 0.01 + 0.15 * dice.next()
    at = whenAwake(at - gap * HOUR_MS)
  }
  return said.reverse()
}

function threadFrom({ kind, about, said, unreadBy = [] }: Seed, now: number): Thread {
  const id = threadId(kind, about)
  const messageId = (nth: number) => idOf(`message:${id}:${nth}`)
  const messages = said.map(({ by = null, hoursAgo, text, answers }, nth) => ({
    id: messageId(nth),
    at: Math.round(now - hoursAgo * HOUR_MS),
    senderId: by,
    content: text,
    replyToId: answers === undefined ? null : messageId(nth - answers),
    isFlagged: false,
  }))
  const writers = said.flatMap(({ by }) => by ?? [])
  return {
    id,
    kind,
    about,
    messages,
    startedBy: writers[0] ?? '',
    startedAt: messages[0]?.at ?? now,
    seen: new Map(
      [...writers, ...unreadBy].map((person) => [
        person,
        messages.length - Number(unreadBy.includes(person)),
      ]),
    ),
  }
}
