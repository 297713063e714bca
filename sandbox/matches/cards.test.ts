import type { Match } from '@/core/api/records/match'
import type { ShareCards } from '@/core/api/records/shareCard'
import { DAY_MS, HOUR_MS } from '@/rules'

import type { Role } from '../people/seed'
import { teamId } from '../teams/seed'
import { openSandbox } from '../testClient'
import { sharesOf } from './cardRoutes'
import { allMatches } from './matches'

/** Mpaka Rovers win their first matches against Parklands Eagles, an hour after each other. */
function openSeason() {
  const sandbox = openSandbox()
  const { appOf, pass, world } = sandbox
  for (const match of allMatches(world)) match.status = 'cancelled'
  const [captain, rival] = [appOf('captain'), appOf('rival')]
  const cardsFor = (role: Role, id: string) =>
    appOf(role)<ShareCards>('GET', `/matches/${id}/cards`)

  /** Juma scores all goals. Ends before anybody has reported how it went. */
  const play = async (goals: number) => {
    pass(HOUR_MS)
    const match = await captain<Match>('POST', `/teams/${teamId('rovers')}/matches`, {
      opponent_handle: 'parklands_eagles',
      scheduled_at: new Date(world.now()).toISOString(),
    })
    const path = `/matches/${match.id}`
    const playerWith = (handle: string) =>
      match.squads.home.find((player) => player.handle === handle)?.memberId
    const juma = playerWith('juma_nine')
    for (const id of [juma, playerWith('vic_barasa')])
      await captain('POST', `${path}/checkin/${id}`)
    await captain('POST', `${path}/kick-off`)
    const goal = { type: 'goal', side: 'home', member_id: juma, minute: 7 }
    for (let nth = 0; nth < goals; nth += 1) await captain('POST', `${path}/events`, goal)
    await captain('POST', `${path}/end`)
    const settle = async () => {
      const result = { home: goals, away: 0 }
      await captain('POST', `${path}/result`, result)
      await rival('POST', `${path}/result`, result)
      return match.id
    }
    return { id: match.id, path, juma, settle }
  }
  return { ...sandbox, captain, cardsFor, play }
}

const typesOf = ({ cards }: ShareCards, team: string) =>
  cards.filter(({ teamId: id }) => id === teamId(team)).map(({ type }) => type)

test('a result that stands gives both teams their cards, the best player’s a day later', async () => {
  const { captain, cardsFor, play, pass } = openSeason()
  const { id, path, juma, settle } = await play(3)
  await captain('POST', `${path}/mvp-vote`, { member_id: juma })
  expect(await cardsFor('captain', id)).toEqual({ cards: [], smsSent: false })

  await settle()
  const shared = await cardsFor('rival', id)
  expect(typesOf(shared, 'eagles')).toEqual(['match_result'])
  expect(typesOf(shared, 'rovers')).toEqual([
    ...['match_result', 'big_win', 'clean_sheet', 'player_stat'],
  ])
  // First those of one’s own team.
  expect(shared.cards[0]).toMatchObject({
    teamId: teamId('eagles'),
    captions: { twitter: expect.stringMatching(/3–0 .*\/t\/parklands_eagles$/) },
    data: { score: { home: 3, away: 0 }, teamHandle: 'parklands_eagles' },
  })
  pass(DAY_MS)
  const { cards } = await cardsFor('captain', id)
  expect(cards.find(({ type }) => type === 'mvp')?.data).toMatchObject({
    mvp: { name: 'Juma Hamisi', votes: 1, shared: false },
  })
})

test('what a player or team has reached is told on the day it is reached', async () => {
  const { cardsFor, play } = openSeason()
  const ids: string[] = []
  for (const goals of [1, 1, 1, 2, 5]) ids.push(await (await play(goals)).settle())
  const [first = '', , , , last = ''] = ids
  const reached = async (id: string) =>
    (await cardsFor('captain', id)).cards.flatMap(({ data }) => data.milestone ?? [])
  expect(await reached(last)).toEqual([
    { kind: 'goals', value: 10, player: 'Juma Hamisi' },
    { kind: 'win_streak_5', team: 'Mpaka Rovers' },
  ])
  expect(await reached(first)).toEqual([])
  expect(typesOf(await cardsFor('captain', first), 'rovers')).not.toContain('rivalry')
  const rivalry = (await cardsFor('captain', last)).cards.find(({ type }) => type === 'rivalry')
  expect(rivalry?.data.h2h).toMatchObject({ played: 5, won: 5, lost: 0 })
})

test('both squads have the result by SMS once, as soon as there are SMS', async () => {
  const { cardsFor, personOf, play, pass, world } = openSeason()
  const { id, settle } = await play(2)
  world.controls.smsDown = true
  const sent = () => world.sent.filter(({ kind, text }) => kind === 'sms' && /beat/.test(text))
  await settle()
  expect((await cardsFor('captain', id)).smsSent).toBe(false)
  expect(sent()).toEqual([])
  world.controls.smsDown = false
  pass(HOUR_MS)
  pass(HOUR_MS)
  expect((await cardsFor('captain', id)).smsSent).toBe(true)
  expect(sent()[0]?.text).toBe(
    'ZUVO: Mpaka Rovers beat Parklands Eagles 2–0. Juma Hamisi: 2 goals.',
  )
  const phones = sent().map(({ to }) => to)
  expect(phones).toHaveLength(new Set(phones).size)
  // Also who plays without an account.
  const some = [personOf('striker').phone, personOf('rival').phone, '+254700000101']
  expect(phones).toEqual(expect.arrayContaining(some))
})

test('a card names as many goals for a side as it has scored, own goals of the other among them', async () => {
  const { appOf } = openSandbox()
  const captain = appOf('captain')
  const matches = await captain<Match[]>('GET', `/teams/${teamId('rovers')}/matches`)
  for (const { id } of matches.filter(({ status }) => status === 'confirmed')) {
    const { cards } = await captain<ShareCards>('GET', `/matches/${id}/cards`)
    const { goals = [], score } = cards[0]!.data
    const on = (wanted: string) => goals.filter(({ side }) => side === wanted).length
    expect({ home: on('home'), away: on('away') }).toEqual(score)
  }
})

test('shares are counted, of cards that whoever shares them can see', async () => {
  const { appOf, cardsFor, play, world } = openSeason()
  const [card] = (await cardsFor('captain', await (await play(1)).settle())).cards
  const share = (id: string, platform: string) =>
    appOf('captain')('POST', `/cards/${id}/share`, { platform })
  await share(card?.id ?? '', 'whatsapp')
  await share(card?.id ?? '', 'wall')
  expect(sharesOf(world).get(card?.id ?? '')).toEqual(['whatsapp', 'wall'])
  await expect(share(card?.id ?? '', 'fax')).rejects.toThrow('VALIDATION_FAILED')
  await expect(share('nothing', 'wall')).rejects.toThrow('NOT_FOUND')
})
