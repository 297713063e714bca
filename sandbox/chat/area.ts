import type { Area } from '../area'
import { listen } from './live'
import { chatCard, chatPageRoutes } from './pageRoutes'
import { chatRoutes } from './routes'

export const chat: Area = {
  routes: [chatRoutes],
  pages: [chatPageRoutes],
  start: listen,
  card: { id: 'chat', title: 'Conversations', content: chatCard },
}
