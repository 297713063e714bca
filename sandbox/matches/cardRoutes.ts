import { Hono } from 'hono'

import type { ShareCards } from '@/core/api/records/shareCard'
import { SHARE_PLATFORMS, type SharePlatform } from '@/rules'

import { bodyOf, choiceIn } from '../http'
import { kept } from '../kept'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { cardsOf } from './cards'
import { isSettled } from './figures'
import { allMatches } from './matches'
import { matchFor, seesMatch } from './rights'

/** Where each card has been shared, by its id. */
export const sharesOf = kept(() => new Map<string, SharePlatform[]>())

export const cardRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/matches/:id/cards', (c) => {
      const { match, side } = matchFor(world, caller(c), c.req.param('id'))
      const cards = isSettled(match) ? cardsOf(world, match) : []
      const isOwn = ({ teamId }: { teamId: string }) => side !== null && teamId === match[side]?.id
      return c.json<ShareCards>({
        cards: [...cards.filter(isOwn), ...cards.filter((card) => !isOwn(card))],
        smsSent: match.smsSent,
      })
    })
    .post('/cards/:id/share', async (c) => {
      const person = caller(c)
      const id = c.req.param('id')
      const platform = choiceIn(await bodyOf(c), 'platform', SHARE_PLATFORMS)
      const isThere = allMatches(world)
        .filter((match) => seesMatch(world, person, match))
        .some((match) => isSettled(match) && cardsOf(world, match).some((card) => card.id === id))
      if (!isThere) refuse(404, 'NOT_FOUND')
      const shares = sharesOf(world)
      shares.set(id, [...(shares.get(id) ?? []), platform])
      return c.body(null, 204)
    })
