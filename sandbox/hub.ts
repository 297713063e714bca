/**
 * The two live channels, whatever carries them: real sockets when the sandbox is served, plain
 * function calls when it runs inside a test.
 */
export type Channel = 'chat' | 'live'

type Deliver = (event: string, payload?: unknown) => void
type Receive = (personId: string, payload: unknown) => void

export type Hub = ReturnType<typeof createHub>

export function createHub(personOf: (token: unknown) => string | null) {
  const connections = new Set<{ channel: Channel; personId: string; deliver: Deliver }>()
  const handlers = new Map<string, Receive>()

  return {
    /** Null when the token is nobody's: the connection is refused. */
    connect(channel: Channel, token: unknown, deliver: Deliver) {
      const personId = personOf(token)
      if (!personId) return null
      const connection = { channel, personId, deliver }
      connections.add(connection)
      return {
        send: (event: string, payload: unknown) => handlers.get(event)?.(personId, payload),
        close: () => void connections.delete(connection),
      }
    },

    /** Tells one person's open apps. */
    tell(personId: string, channel: Channel, event: string, payload?: unknown) {
      for (const connection of connections) {
        if (connection.personId === personId && connection.channel === channel) {
          connection.deliver(event, payload)
        }
      }
    },

    /** What the app itself sends on the chat channel. */
    on: (event: string, handler: Receive) => void handlers.set(event, handler),
  }
}
