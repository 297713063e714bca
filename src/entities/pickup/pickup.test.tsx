import { render } from '@testing-library/react-native'
import { Share, StyleSheet } from 'react-native'

import type { HappeningFeed } from '@/core/api/records/happening'
import type { PickupPost, PickupSummary } from '@/core/api/records/pickup'
import type { PostPage } from '@/core/api/records/post'
import { personId } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import { createSandbox, cutDuring, openApp, screen, useSandbox } from '@test/openApp'
import { normalizer, press, see, standIn } from '@test/person'

import { GameAttachment } from './GameAttachment'
import { PickupCard } from './PickupCard'
import { ShareGame } from './ShareGame'
import { SpotsBar } from './SpotsBar'
import { wallCaption } from './words'

const GAME: PickupPost = {
  id: 'g1',
  type: 'team_seeking_players',
  status: 'active',
  sport: 'football',
  format: '5-a-side',
  team: { id: 't1', name: 'Mpaka Rovers' },
  poster: { name: 'Victor Barasa', handle: 'victor', bandLabel: 'Trusted' },
  isOwner: false,
  positions: ['Goalkeeper'],
  playersNeeded: 5,
  playersFilled: 3,
  whenNeeded: 'this_weekend',
  eventAt: null,
  area: 'Kasarani',
  skillLevel: 'casual',
  feePerPlayer: 20_000,
  booking: null,
  message: null,
  expiresAt: '2027-01-09T00:00:00Z',
  pendingApplications: 2,
}
const PLAYER: PickupPost = { ...GAME, type: 'player_seeking_team', team: null, feePerPlayer: null }
const PITCH = { booking: { listing: { id: 'l1', title: 'Riverside pitch' } } }
const KICK_OFF = { eventAt: '2027-01-03T15:00:00Z' }

test.each<[PickupPost, string]>([
  [
    GAME,
    '⚽ Mpaka Rovers needs 2 players (Goalkeeper) — This weekend, Kasarani. KES 200 each. Tap to join 👇',
  ],
  [
    {
      ...GAME,
      ...PITCH,
      ...KICK_OFF,
      team: null,
      positions: [],
      playersFilled: 5,
      feePerPlayer: 0,
    },
    '⚽ We need 1 player — Sun, 3 Jan · 18:00 at Riverside pitch. Tap to join 👇',
  ],
  [
    { ...PLAYER, ...KICK_OFF, positions: ['Defender', 'Winger'] },
    '🙋 Looking for a team — Defender, Winger around Kasarani, sun, 3 jan · 18:00. Captains, tap to invite me 👇',
  ],
  [
    { ...PLAYER, positions: [], area: null, whenNeeded: 'some_day' as 'today' },
    '🙋 Looking for a team, flexible. Captains, tap to invite me 👇',
  ],
])('a post on the wall reads %#', (post, caption) => expect(wallCaption(post)).toBe(caption))

test('a caption ends within 280 characters, and never with half an emoji', () => {
  const whole = wallCaption({ ...GAME, area: '' })
  const fill = (length: number) => wallCaption({ ...GAME, area: 'a'.repeat(length) })
  // The emoji at the end takes two.
  const room = 280 - whole.length - ', '.length
  expect(fill(room)).toMatch(/👇$/)
  expect(fill(room)).toHaveLength(280)
  expect(fill(room + 1)).toMatch(/Tap to join $/)
  expect(fill(room + 1)).toHaveLength(279)
  expect(fill(1000)).toHaveLength(280)
})

test.each([
  [3, 5, '2 spots left · 3/5 filled', '60%'],
  [4, 5, '1 spot left · 4/5 filled', '80%'],
  [6, 5, 'Full', '100%'],
  [0, 0, 'Full', '0%'],
])('%i of %i players read "%s"', (filled, needed, text, width) => {
  render(<SpotsBar filled={filled} needed={needed} />)
  expect(screen.getByText(text)).toBeTruthy()
  expect(JSON.stringify(screen.toJSON())).toContain(`"width":"${width}"`)
})

test.each<[string, Partial<PickupPost>, string[], number]>([
  [
    'open',
    { ...PITCH, ...KICK_OFF },
    ['GAME NEEDS PLAYERS', 'Mpaka Rovers', '⭐ Trusted · @victor', '📍 Riverside pitch', '2 new'],
    1,
  ],
  ['closed', { status: 'expired' }, ['GAME NEEDS PLAYERS · EXPIRED', '📍 Kasarani'], 0.6],
  ['closed, and answered', { status: 'expired', myApplication: 'accepted' }, ['✅ You’re in'], 1],
  [
    'of a player',
    { ...PLAYER, poster: { name: 'Kevin', bandLabel: 'Reliable' } },
    ['PLAYER LOOKING FOR A TEAM', 'Kevin', '⭐ Reliable', '🎽 Goalkeeper', '🕒 This weekend'],
    1,
  ],
])('a card that is %s', (_, post, texts, opacity) => {
  render(<PickupCard p={{ ...GAME, ...post }} showRequests />)
  for (const text of texts) expect(screen.getByText(text)).toBeTruthy()
  expect(screen.queryAllByText(/spots left/)).toHaveLength(post.type ? 0 : 1)
  const { opacity: drawn = 1 } = StyleSheet.flatten(screen.getByRole('button').props.style)
  expect(drawn).toBe(opacity)
})

const SUMMARY: PickupSummary = {
  id: 'g1',
  type: 'team_seeking_players',
  sport: 'football',
  teamName: 'Mpaka Rovers',
  open: true,
  spotsLeft: 1,
  format: '5-a-side',
  ...KICK_OFF,
  whenNeeded: 'today',
  area: 'Kasarani',
}

test.each<[Partial<PickupSummary>, string[]]>([
  [{}, ['Mpaka Rovers · 1 spot left', '5-a-side · Sun, 3 Jan 18:00 · Kasarani', 'Join ›']],
  [{ open: false, spotsLeft: 2 }, ['Mpaka Rovers · Full', 'Closed']],
  [
    { teamName: null, spotsLeft: 3, eventAt: null, format: null },
    ['Team · 3 spots left', 'Today · Kasarani'],
  ],
  [
    { type: 'player_seeking_team', eventAt: null, whenNeeded: 'some_day' as 'today' },
    ['Player looking for a team', '5-a-side · Kasarani', 'Invite ›'],
  ],
])('below a post, %o', (game, texts) => {
  render(<GameAttachment g={{ ...SUMMARY, ...game }} />)
  for (const text of texts) expect(screen.getByText(text, { normalizer })).toBeTruthy()
})

/** The page of somebody who looks for a team, and what has come of it on the wall. */
async function openGame() {
  const sandbox = createSandbox()
  const asRenter = appWith(sandbox, sandbox.world.people.get(personId('renter'))!)
  const { items } = await asRenter<HappeningFeed>('GET', '/happening?kind=game&days=30')
  const p = { ...PLAYER, id: items[0]?.id ?? '' }
  const routes = {
    index: () => <ShareGame p={p} asTeamId={null} />,
    'post/[id]': standIn('The post'),
  }
  const { app } = await openApp('/', { routes, sandbox, as: 'renter' })
  const shared = async () => {
    const feed = await asRenter<PostPage>('GET', '/wall/feed?tab=all')
    return feed.items.filter(({ mine, pickup }) => mine && pickup?.id === p.id)
  }
  return { sandbox, app, shared }
}

test('a game is shared on the wall, and the post is a tap away', async () => {
  const { app, shared } = await openGame()
  await press('📣 Share on Wall')
  await see('Shared on the wall')
  await press('View post')
  await see('The post')
  const posts = await shared()
  expect(posts).toMatchObject([{ content: wallCaption(PLAYER), team: null }])
  expect(app.getPathname()).toBe(`/post/${posts[0]?.id}`)
})

test('a lost answer is no second post', async () => {
  const { sandbox, shared } = await openGame()
  cutDuring(/wall\/posts$/)
  await press('📣 Share on Wall')
  await see('Couldn’t share')
  await see(/No connection/)
  await press('OK')
  useSandbox(sandbox)
  await press('📣 Share on Wall')
  await see('Shared on the wall')
  expect(await shared()).toHaveLength(1)
})

test('beyond ZUVO, people read where to find it', async () => {
  const share = jest.spyOn(Share, 'share').mockRejectedValue(new Error('Closed'))
  await openGame()
  await press('↗ WhatsApp & more')
  const message = `${wallCaption(PLAYER)}\nOpen ZUVO → Teams → Players & games.`
  expect(share.mock.calls[0]?.[0]).toMatchObject({ message })
})
