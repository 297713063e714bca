import { seededBookingId } from '@sandbox/bookings/seed'
import { threadId } from '@sandbox/chat/records'
import { allThreads } from '@sandbox/chat/threads'

import { GO_ON, type Road } from './road'

const CHAT = threadId('booking', seededBookingId('completed'))
const WORDS = 'Nipo njiani'

/** No money moves, but whoever asks for an answer twice is as annoying as one who never does. */
export const MESSAGES: readonly Road[] = [
  {
    name: 'a message to a host',
    as: 'renter',
    types: { Message: WORDS },
    begin: () => `/thread/${CHAT}`,
    sellsAgain: true,
    presses: [/^Send$/, ...GO_ON],
    done: new RegExp(`^${WORDS}$`),
    again: { counts: (texts) => texts.filter((text) => text === WORDS).length },
    had: (world, { id }) =>
      allThreads(world)
        .flatMap(({ messages }) => messages)
        .filter(({ senderId, content }) => senderId === id && content === WORDS).length,
  },
]
