import type { Area } from '../area'
import { reword } from '../notifications/inbox'
import { listen } from './live'
import { chatCard, chatPageRoutes } from './pageRoutes'
import { chatRoutes } from './routes'
import { allThreads } from './threads'
import { routeOf } from './write'

const DELETED_MESSAGE = 'Message deleted'

export const chat: Area = {
  routes: [chatRoutes],
  pages: [chatPageRoutes],
  start: listen,
  forget: ({ world }, { id }) => {
    for (const thread of allThreads(world)) {
      for (const message of thread.messages) {
        if (message.senderId !== id) continue
        reword(world, message.content, DELETED_MESSAGE, { route: routeOf(thread) })
        message.content = DELETED_MESSAGE
      }
    }
  },
  card: { id: 'chat', title: 'Conversations', content: chatCard },
}
