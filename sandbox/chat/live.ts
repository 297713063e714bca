import type { Sandbox } from '../sandbox'
import type { Thread } from './records'
import { peopleIn } from './subjects'
import { threadFor } from './threads'
import { isEnded } from './write'

type Named = { threadId?: unknown }

/** Tells the others in a conversation that is in front of them. */
export function tellTyping(
  { world, hub }: Pick<Sandbox, 'world' | 'hub'>,
  thread: Thread,
  personId: string,
) {
  if (isEnded(world, thread)) return
  const name = world.people.get(personId)?.record.full_name
  for (const { id } of peopleIn(world, thread)) {
    if (id === personId) continue
    const said = { threadId: thread.id, userId: personId, name }
    hub.tellFollowing(id, thread.id, 'chat:typing', said)
  }
}

/** What open conversations say: that they are in front, and that somebody types. */
export function listen({ world, hub }: Sandbox) {
  const idIn = (payload: unknown) => String(({ ...(payload as object) } as Named).threadId)
  const threadIn = (personId: string, payload: unknown) => {
    const person = world.people.get(personId)
    return person && threadFor(world, person, idIn(payload))
  }
  hub.on('subscribe', ({ personId, follows }, payload) => {
    const thread = threadIn(personId, payload)
    if (thread) follows.add(thread.id)
  })
  hub.on('unsubscribe', ({ follows }, payload) => void follows.delete(idIn(payload)))
  hub.on('typing', ({ personId }, payload) => {
    const thread = threadIn(personId, payload)
    if (thread) tellTyping({ world, hub }, thread, personId)
  })
}
