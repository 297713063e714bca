import { launchImageLibraryAsync } from 'expo-image-picker'

import type { Post, PostPage } from '@/core/api/records/post'
import { personId, type Role } from '@sandbox/people/seed'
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
import { button, pass, press, see, standIn } from '@test/person'

import { NewPost } from './NewPost'

const routes = { 'post/new': NewPost, teams: standIn('Community') }

function createWall() {
  const sandbox = createSandbox()
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  const newest = async () => (await appOf('renter')<PostPage>('GET', '/wall/feed')).items
  return { sandbox, appOf, newest }
}

async function open(address = '', { as = 'renter' as Role, wall = createWall() } = {}) {
  await openApp(`/post/new${address}`, { routes, sandbox: wall.sandbox, as })
  return wall
}

const text = () => screen.findByLabelText('Post text')
const write = async (words: string) => fireEvent.changeText(await text(), words)

test('a captain posts for the team, with a photo, once, though the line breaks twice', async () => {
  const { sandbox, newest } = await open('?text=%23derby%20', { as: 'captain' })
  expect(await text()).toHaveProp('value', '#derby ')
  await press('Mpaka Rovers')
  const assets = [{ uri: 'file:///goal.jpg', width: 4000, height: 3000 }]
  jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce({ canceled: false, assets } as never)
  await press('Add photo')
  await write('#derby What a goal!')

  loseConnection()
  await press('Post')
  await see('⚠️ No connection. Check your internet and try again.')
  expect(await button('Remove photo')).toBeOnTheScreen()

  useSandbox(sandbox)
  cutDuring(/wall\/posts$/)
  await press('Post')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Post')
  await see('Community')
  const [first, second] = await newest()
  expect(first).toMatchObject({ content: '#derby What a goal!', team: { name: 'Mpaka Rovers' } })
  expect(first?.photo).not.toBeNull()
  expect(second?.content).not.toBe('#derby What a goal!')
})

test('a place or activity that somebody has found goes with the post', async () => {
  const { newest } = await open('?listing=somewhere')
  await see('Listing · live card with a Book button')
  await press('Tag a trip, event, class or place')
  const search = await screen.findByLabelText('Search what to tag')
  fireEvent.changeText(search, 'y')
  await pass(500)
  await see('Type at least 2 letters — e.g. “Mombasa”, “yoga”, “Kasarani”.')
  fireEvent.changeText(search, 'sunrise yoga')
  await press('Tag Sunrise yoga on the lawn')
  await write('Who is in?')
  await press('Post')
  await see('Community')
  expect((await newest())[0]?.adventure?.title).toBe('Sunrise yoga on the lawn')
})

test('a quote of a repost speaks about the post itself', async () => {
  const wall = createWall()
  const { appOf, newest } = wall
  const { id } = await appOf('latecomer')<Post>('POST', '/wall/posts', { content: 'Court free' })
  await appOf('renter')('POST', `/wall/posts/${id}/repost`)
  const [repost] = await newest()
  await open(`?quote=${repost?.id}`, { wall })
  await see('Court free')
  await write('Take it!')
  await press('Post')
  await see('Community')
  expect((await newest())[0]?.repostOf).toMatchObject({ id, content: 'Court free' })
})

test('what is corrected can be saved once it says something else', async () => {
  const wall = createWall()
  const { appOf, newest } = wall
  const { id } = await appOf('renter')<Post>('POST', '/wall/posts', { content: 'Gaem at six' })
  await open(`?edit=${id}`, { wall })
  expect(await text()).toHaveProp('value', 'Gaem at six')
  await write('Gaem at six  ')
  expect(await button('Save')).toBeDisabled()
  await write('Game at six')
  await press('Save')
  await see('Community')
  expect((await newest())[0]).toMatchObject({ content: 'Game at six' })
})

test.each([
  [`${'a'.repeat(279)}😀 `, '0', true],
  ['a'.repeat(281), '-1', false],
  ['   ', '280', false],
])('a post has up to 280 characters (%#)', async (words, left, fits) => {
  await open()
  await write(words)
  await see(left)
  const post = await button('Post')
  if (fits) expect(post).toBeEnabled()
  else expect(post).toBeDisabled()
})

test('a half-written post is there again after the phone has closed the app, and not after leaving', async () => {
  const wall = await open()
  await write('Long thoughts')
  await pass(0)
  screen.unmount()
  await open('', { wall })
  await see(/^Tip/)
  expect(await text()).toHaveProp('value', 'Long thoughts')
  await press('Post')
  await see('Community')
  expect((await wall.newest())[0]?.content).toBe('Long thoughts')
  screen.unmount()
  await open('', { wall })
  expect(await text()).toHaveProp('value', '')
})

test('tags are offered by their letters, but not one that is written out', async () => {
  await open()
  await write('Up the #mpa')
  await press('#mpakarovers')
  expect(await text()).toHaveProp('value', 'Up the #mpakarovers ')
  await write('Up the #mpakarovers')
  await pass(500)
  expect(screen.queryByRole('button', { name: '#mpakarovers' })).toBeNull()
})
