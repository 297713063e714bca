import { Hono, type Context } from 'hono'

import type { ChatKind, ChatMessages } from '@/core/api/records/chat'

import { bodyOf, choiceIn, textIn } from '../http'
import { adultCaller } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { openThread, threadFor, threadsFor } from './threads'
import { conversationFor, listItem, membersFor, messagesFor, search, unreadBy } from './view'
import { see, sendMessage } from './write'

const KINDS: readonly ChatKind[] = [
  'booking',
  'venue_enquiry',
  'adventure_session',
  'team_general',
  'direct',
]

/** What people write to each other. */
export const chatRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const reader = adultCaller(caller)
  const threadIn = (c: Context) =>
    threadFor(world, reader(c), c.req.param('id') ?? '') ?? refuse(404, 'THREAD_NOT_FOUND')

  return new Hono()
    .get('/chat/unread', (c) => {
      const person = reader(c)
      const unread = threadsFor(world, person).filter((thread) => unreadBy(thread, person) > 0)
      return c.json({ conversations: unread.length })
    })
    .get('/chat/search', (c) => {
      const viewer = reader(c)
      const text = c.req.query('q') ?? ''
      if (text.trim().length < 2) return c.json([])
      return c.json(search(world, threadsFor(world, viewer), { viewer, text }))
    })
    .get('/chat/threads', (c) => {
      const person = reader(c)
      return c.json(threadsFor(world, person).map((thread) => listItem(world, thread, person)))
    })
    .post('/chat/threads', async (c) => {
      const person = reader(c)
      const body = await bodyOf(c)
      const { id } = openThread(world, person, choiceIn(body, 'kind', KINDS), textIn(body, 'id'))
      return c.json({ id })
    })
    .get('/chat/threads/:id/messages', (c) => {
      const thread = threadIn(c)
      return c.json({
        thread: conversationFor(world, thread, caller(c)),
        messages: thread.messages.map(messagesFor(world, thread)),
      } satisfies ChatMessages)
    })
    .post('/chat/threads/:id/messages', async (c) =>
      c.json(sendMessage(sandbox, threadIn(c), caller(c), await bodyOf(c)), 201),
    )
    .get('/chat/threads/:id/members', (c) => c.json(membersFor(world, threadIn(c))))
    .post('/chat/threads/:id/read', (c) => {
      see(sandbox, threadIn(c), caller(c))
      return c.body(null, 204)
    })
}
