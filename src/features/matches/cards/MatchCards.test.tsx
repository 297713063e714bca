import { setStringAsync } from 'expo-clipboard'

import type { Match } from '@/core/api/records/match'
import type { PostPage } from '@/core/api/records/post'
import { shareImage } from '@/core/device/share'
import { captureView } from '@/core/device/viewShot'
import { idOf } from '@sandbox/ids'
import { sharesOf } from '@sandbox/matches/cardRoutes'
import { personId, type Role } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { appWith } from '@sandbox/testClient'
import {
  createSandbox,
  cutDuring,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { MatchCards } from './MatchCards'

jest.mock('@/core/device/viewShot', () => ({
  ...jest.requireActual('@/core/device/viewShot'),
  captureView: jest.fn(),
}))
jest.mock('@/core/device/share', () => ({ shareImage: jest.fn(async () => {}) }))

// Each picture is a file of its own.
let taken = 0
jest.mocked(captureView).mockImplementation(async () => `file:///card-${(taken += 1)}.png`)

const routes = { 'match/cards': MatchCards, 'post/[id]': standIn('The post') }

/** The match that Mpaka Rovers have won at Eastleigh United. */
async function open({ as = 'captain' as Role, sandbox = createSandbox(), first = '' } = {}) {
  const app = appWith(sandbox, sandbox.world.people.get(personId(as))!)
  const matches = await app<Match[]>('GET', `/teams/${teamId('rovers')}/matches`)
  const won = matches.find(({ home }) => home.name === 'Eastleigh United')
  await openApp(`/match/cards?id=${won?.id}&first=${first}`, { routes, sandbox, as })
  const shares = () => [...sharesOf(sandbox.world).values()].flat()
  const newest = async () => (await app<PostPage>('GET', '/wall/feed')).items
  return { sandbox, shares, newest }
}

const copied = () => jest.mocked(setStringAsync).mock.lastCall?.[0]
/** Until the picture has gone, no other way can be taken. */
const isSent = () => screen.findByRole('button', { name: /^⬇️/, disabled: false })
const caption = () => screen.findByLabelText('Caption')

test('a picture goes out with its words on the clipboard, and counts once it has gone', async () => {
  const { shares } = await open()
  await see('✓ Both squads were sent the result by SMS.')
  jest
    .mocked(shareImage)
    .mockRejectedValueOnce(new Error('Sharing is not available on this device.'))
  await press('📱 Share to WhatsApp')
  await see('⚠️ Sharing is not available on this device.')
  expect(shares()).toEqual([])

  await press('Scorer · Juma Hamisi')
  fireEvent.changeText(await caption(), 'What a striker!')
  await press('📱 Share to WhatsApp')
  await isSent()
  expect(shareImage).toHaveBeenLastCalledWith(expect.stringMatching(/card/), 'Share result')
  expect(copied()).toBe('What a striker!')
  await press('𝕏 Share to X')
  await isSent()
  expect(copied()).toMatch(/Juma Hamisi: 2 goals .*mpaka_rovers$/)
  await press('📸 Share to Instagram')
  expect(await button('9:16 · Story')).toBeSelected()
  await isSent()
  expect(shares()).toEqual(['whatsapp', 'twitter', 'instagram'])

  await press('Result · Mpaka Rovers')
  expect((await caption()).props.value).toMatch(/^⚽ Mpaka Rovers beat Eastleigh United 3–2\n/)
})

test('a captain posts for the team, once, though the line breaks twice', async () => {
  const { sandbox, newest, shares } = await open()
  const post = '📣 Post to ZUVO Wall as Mpaka Rovers'
  await button(post)
  loseConnection()
  await press(post)
  await see('⚠️ No connection. Check your internet and try again.')
  useSandbox(sandbox)
  cutDuring(/wall\/posts$/)
  await press(post)
  await see(/No connection/)
  useSandbox(sandbox)
  await press(post)
  await see('Posted as Mpaka Rovers.')
  const words = /Mpaka Rovers beat Eastleigh United/
  const posts = (await newest()).filter(({ content }) => words.test(content))
  expect(posts).toMatchObject([{ team: { name: 'Mpaka Rovers' }, photo: expect.anything() }])
  expect(shares()).toEqual(['wall'])
  await press('View post')
  await see('The post')
})

test('the best player posts their own card, as themselves', async () => {
  const { newest } = await open({ as: 'striker', first: 'mvp' })
  expect(await button('MVP · Juma Hamisi')).toBeSelected()
  await press('📣 Post to ZUVO Wall')
  await see('Posted from your profile.')
  expect((await newest())[0]).toMatchObject({ mine: true, team: null })
})

test('a match to come has its poster, which speaks for one’s own team', async () => {
  const sandbox = createSandbox()
  const today = `/match/cards?id=${idOf('match:today')}`
  await openApp(`${today}&fixture=1`, { routes, sandbox, as: 'rival' })
  expect((await caption()).props.value).toMatch(
    /^⚽ Mpaka Rovers vs Parklands Eagles\n🗓️ .*\nCome support Parklands Eagles! .*\/parklands_eagles$/,
  )
  await press('⬇️ Save or share elsewhere')
  await isSent()
  expect(shareImage).toHaveBeenLastCalledWith(expect.stringMatching(/card/), 'Share match')
  expect(sharesOf(sandbox.world).size).toBe(0)
  screen.unmount()

  await openApp(today, { routes, sandbox, as: 'rival' })
  await see('No cards yet')
})
