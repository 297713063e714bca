import type { Context } from 'hono'
import { createMiddleware } from 'hono/factory'

import { kept } from './kept'
import type { Person, World } from './world'

/** What has succeeded, by who asked for it and under which key; null for what didn't. */
const answersOf = kept(() => new Map<string, Promise<Response | null>>())

/**
 * Whoever asks again under a key that they have used hears again how that went, and nothing is done
 * twice. A refusal isn't kept: what stood in the way may be gone.
 */
export const doneOnce = (world: World, viewer: (c: Context) => Person | undefined) =>
  createMiddleware(async (c, next) => {
    const isAsked = c.req.method === 'POST' && !world.controls.olderServer
    const key = isAsked && c.req.header('idempotency-key')
    const person = key && viewer(c)
    if (!person) return next()
    const answers = answersOf(world)
    const name = `${person.id} ${key}`
    // The one before may still be at work.
    const before = answers.get(name) ?? Promise.resolve(null)
    const answer = before.then(async (earlier) => {
      if (earlier) return earlier
      await next()
      return c.res.ok ? c.res.clone() : null
    })
    answers.set(name, answer)
    const known = await answer
    return known && !c.finalized ? known.clone() : undefined
  })
