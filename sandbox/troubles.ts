import { setTimeout as wait } from 'node:timers/promises'
import { createMiddleware } from 'hono/factory'

import { compareVersions } from '@/rules'

import { refuse } from './refusal'
import type { World } from './world'

/** What can come between the app and an answer, as the controls have it. */
export const troubles = (world: World) =>
  createMiddleware(async (c, next) => {
    const { delayMs, offline, failing, minVersion } = world.controls
    if (delayMs > 0) await wait(delayMs)
    if (offline) return c.html('<h1>502 Bad Gateway</h1>', 502)
    if (failing) return c.json({ message: 'Internal server error' }, 500)
    const version = c.req.header('x-app-version')
    const asksWhichIsNeeded = c.req.path.endsWith('/app/version')
    if (version && minVersion && !asksWhichIsNeeded && compareVersions(version, minVersion) < 0) {
      refuse(426, 'UPDATE_REQUIRED', { min_version: minVersion })
    }
    return next()
  })
