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
  token: unknown
  deliver: Deliver
  /** What is in front there, by its id: of that it hears more. */
  follows: Set<string>
}
type Receive = (line: Line, payload: unknown) => void

export type Hub = ReturnType<typeof createHub>

/** What apps hear that are signed out from here, at once or when they next connect. */
const CLOSED = 'live:account-closed'

/** Whose token it is. `isOut`: a new password has ended that sign-in. */
type HolderOf = (token: unknown) => { person: Person; isOut: boolean } | undefined

export function createHub(holderOf: HolderOf) {
  /** Why a token is good for nothing any more. */
  const endOf = (token: unknown) => {
    const holder = holderOf(token)
    if (holder?.person.closedAt) return { reason: 'closed' }
    return holder?.isOut ? { reason: 'new_password' } : undefined
  }
  const lines = new Set<Line>()
  const handlers = new Map<string, Receive>()

  return {
    /** Null when the token is nobody's: the connection is refused. */
    connect(channel: Channel, token: unknown, deliver: Deliver) {
      const personId = holderOf(token)?.person.id
      if (!personId) return null
      const line: Line = { channel, personId, token, deliver, follows: new Set() }
      const end = endOf(token)
      if (end) deliver(CLOSED, end)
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

    /** Tells those of somebody's apps that are signed out now, and nothing more. */
    shutOut(personId: string) {
      for (const line of lines) {
        const end = line.personId === personId && endOf(line.token)
        if (!end) continue
        lines.delete(line)
        line.deliver(CLOSED, end)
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
