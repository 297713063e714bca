import { Hono } from 'hono'

import { bodyOf, choiceIn, textIn, type Body } from '../http'
import { sendPush } from '../notifications/push'
import { answerCard, answerPrompt } from '../payments/payers'
import { personIn } from '../people/people'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { PromptAnswer } from '../world'

const PROMPT_ANSWERS: readonly PromptAnswer[] = [
  'paid',
  'wrong_pin',
  'cancelled',
  'no_money',
  'phone_off',
  'no_answer',
]
const CARD_ANSWERS = ['paid', 'declined'] as const

function numberIn(body: Body, field: string): number {
  const value = body[field]
  return typeof value === 'number' && Number.isFinite(value)
    ? value
    : refuse(400, 'VALIDATION_FAILED', { field })
}

/** Calls that make happen what the real world would: for tests, and for the page for people. */
export const controlRoutes = (sandbox: Sandbox) => {
  const { world, hub } = sandbox
  return (
    new Hono()
      .get('/sandbox/sent', (c) => c.json(world.sent))
      .get('/sandbox/prompts', (c) => c.json(world.prompts))
      .post('/sandbox/prompts/:id', async (c) => {
        const prompt = world.prompts.find(({ id }) => id === c.req.param('id'))
        if (!prompt) return refuse(404, 'NOT_FOUND')
        answerPrompt(world, prompt, choiceIn(await bodyOf(c), 'answer', PROMPT_ANSWERS))
        return c.json(prompt)
      })
      .post('/sandbox/card/:id', async (c) => {
        const page = world.cardPages.get(c.req.param('id')) ?? refuse(404, 'NOT_FOUND')
        answerCard(world, page, choiceIn(await bodyOf(c), 'answer', CARD_ANSWERS))
        return c.json(page)
      })

      // Switches any of `Controls`: {"offline": true}, {"minVersion": "2.0.0"}, {"delayMs": 3000}.
      .get('/sandbox/controls', (c) => c.json(world.controls))
      .post('/sandbox/controls', async (c) => {
        const wanted = await bodyOf(c)
        const now: Body = world.controls
        for (const [field, value] of Object.entries(wanted)) {
          if (!Object.hasOwn(now, field) || typeof value !== typeof now[field]) {
            refuse(400, 'VALIDATION_FAILED', { field })
          }
        }
        return c.json(Object.assign(world.controls, wanted))
      })

      .get('/sandbox/position', (c) =>
        c.json({ ...world.position, refused: world.controls.locationRefused }),
      )
      .post('/sandbox/position', async (c) => {
        const body = await bodyOf(c)
        const accuracy = 'accuracy' in body ? numberIn(body, 'accuracy') : world.position.accuracy
        world.position = { lat: numberIn(body, 'lat'), lng: numberIn(body, 'lng'), accuracy }
        return c.json(world.position)
      })

      .post('/sandbox/push', async (c) => {
        const body = await bodyOf(c)
        sendPush(sandbox, personIn(world, body), {
          title: textIn(body, 'title'),
          body: body.body ? textIn(body, 'body') : undefined,
          route: body.route ? textIn(body, 'route') : undefined,
        })
        return c.body(null, 204)
      })
      // {"person": "0712345678", "event": "live:booking", "payload": {"bookingId": "…"}}
      .post('/sandbox/event', async (c) => {
        const body = await bodyOf(c)
        const channel = 'channel' in body ? choiceIn(body, 'channel', ['live', 'chat']) : 'live'
        hub.tell(personIn(world, body).id, channel, textIn(body, 'event'), body.payload)
        return c.body(null, 204)
      })

      // {"clockOffsetMs": 86400000} begins a day later
      .post('/sandbox/start-over', async (c) => {
        const body = await bodyOf(c)
        sandbox.startOver('clockOffsetMs' in body ? numberIn(body, 'clockOffsetMs') : 0)
        return c.body(null, 204)
      })
  )
}
