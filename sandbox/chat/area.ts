import type { Area } from '../area'
import { listen } from './live'
import { chatRoutes } from './routes'

export const chat: Area = { routes: [chatRoutes], start: listen }
