import type { Person } from './world'

/**
 * The two live channels, whatever carries them: real sockets when the sandbox is served, plain
 * function calls when it runs inside a test.
 */
export type Channel = 'chat' | 'live'

type Deliver = (event: string, payload?: unknown) => void

/** One open app of one person. */
type Line = {
  channel: Channel
  personId: string
  deliver: Deliver
  /** What is in front there, by its id: of that it hears more. */
  follows: Set<string>
}
type Receive = (line: Line, payload: unknown) => void

export type Hub = ReturnType<typeof createHub>

/** What the apps of somebody whose account was closed hear, at once or when they next connect. */
const CLOSED = 'live:account-closed'

export function createHub(personOf: (token: unknown) => Person | undefined) {
  const lines = new Set<Line>()
  const handlers = new Map<string, Receive>()

  return {
    /** Null when the token is nobody's: the connection is refused. */
    connect(channel: Channel, token: unknown, deliver: Deliver) {
      const person = personOf(token)
      if (!person) return null
      const line: Line = { channel, personId: person.id, deliver, follows: new Set() }
      if (person.closedAt) deliver(CLOSED)
      else lines.add(line)
      return {
        send: (event: string, payload: unknown) => handlers.get(event)?.(line, payload),
        close: () => void lines.delete(line),
      }
    },

    /** Tells one person's open apps. */
    tell(personId: string, channel: Channel, event: string, payload?: unknown) {
      for (const line of lines) {
        if (line.personId === personId && line.channel === channel) line.deliver(event, payload)
      }
    },

    /** Tells somebody's apps that their account was closed, and nothing more. */
    shutOut(personId: string) {
      for (const line of lines) {
        if (line.personId !== personId) continue
        lines.delete(line)
        line.deliver(CLOSED)
      }
    },

    /** Tells those of somebody's apps that have something in front. False when none has. */
    tellFollowing(personId: string, id: string, event: string, payload: unknown): boolean {
      const following = [...lines].filter(
        (line) => line.personId === personId && line.follows.has(id),
      )
      for (const line of following) line.deliver(event, payload)
      return following.length > 0
    },

    /** What the app itself sends on the chat channel. */
    on: (event: string, handler: Receive) => void handlers.set(event, handler),
  }
}
