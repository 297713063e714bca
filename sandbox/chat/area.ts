import type { Area } from '../area'
import { listen } from './live'
import { chatCard, chatPageRoutes } from './pageRoutes'
import { chatRoutes } from './routes'
import { allThreads } from './threads'

export const chat: Area = {
  routes: [chatRoutes],
  pages: [chatPageRoutes],
  start: listen,
  forget: ({ world }, { id }) => {
    for (const message of allThreads(world).flatMap(({ messages }) => messages)) {
      if (message.senderId === id) message.content = 'Message deleted'
    }
  },
  card: { id: 'chat', title: 'Conversations', content: chatCard },
}
