import type { Post } from '@/core/api/records/post'
import type { MyTeam } from '@/core/api/records/team'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import { createSandbox, fireEvent, openApp, screen } from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { PostThread } from './PostThread'

/** The thread of what a team's captain has posted in its name. */
async function open(as: Role = 'renter') {
  const sandbox = createSandbox()
  const captain = appWith(sandbox, sandbox.world.people.get(personId('captain'))!)
  const { teams } = await captain<{ teams: MyTeam[] }>('GET', '/teams')
  const post = { content: 'Who plays tonight?', team_id: teams[0]?.id }
  const { id } = await captain<Post>('POST', '/wall/posts', post)
  const routes = { 'post/[id]': PostThread, teams: standIn('Community') }
  await openApp(`/post/${id}`, { routes, sandbox, as })
  const box = await screen.findByLabelText('Reply')
  return { box }
}

test('an answer goes out alone: what is typed on meanwhile stays', async () => {
  const { box } = await open()
  await see('No replies yet')
  fireEvent.changeText(box, 'Me!')
  slowDown(/wall\/posts$/, 2000)
  await press('Send reply')
  fireEvent.changeText(box, 'Me! And Brian')
  await pass(2000)
  await see('1 reply')
  await see('Me!')
  expect(box).toHaveProp('value', 'And Brian')
  await press('Send reply')
  await see('2 replies')
  expect(box).toHaveProp('value', '')
})

test('too long an answer, or an empty one, can’t be sent', async () => {
  const { box } = await open()
  for (const [text, fits] of [
    ['  ', false],
    ['a'.repeat(280), true],
    ['a'.repeat(281), false],
  ] as const) {
    fireEvent.changeText(box, text)
    const send = await button('Send reply')
    if (fits) expect(send).toBeEnabled()
    else expect(send).toBeDisabled()
  }
  await see('Posts are up to 280 characters.')
})

test('whoever passes a post on is led away, unless they have begun to answer it', async () => {
  const { box } = await open()
  fireEvent.changeText(box, 'And')
  await repost('Repost')
  await button('Reposted — undo or quote')
  await pass(1000)
  expect(box).toHaveProp('value', 'And')
  fireEvent.changeText(box, '')
  await repost('Undo repost')
  await see('Community')
})

async function repost(choice: string) {
  await press(/undo or quote|Repost or quote/)
  await press(choice)
}

test('a team’s post is answered to the team, and whoever deletes theirs is led away', async () => {
  const { box } = await open('captain')
  expect(box).toHaveProp('accessibilityHint', 'Reply to @mpaka_rovers')
  await press('Post options')
  await press('Delete')
  await see('Delete post?')
  await press('Delete')
  await see('Community')
})

test('above an answer stands what it answers, also when that is gone', async () => {
  const sandbox = createSandbox()
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  const asked = await appOf('renter')<Post>('POST', '/wall/posts', { content: 'Who plays?' })
  const answer = { content: 'I do!', reply_to_id: asked.id }
  const { id } = await appOf('latecomer')<Post>('POST', '/wall/posts', answer)
  const openAnswer = () =>
    openApp(`/post/${id}`, { routes: { 'post/[id]': PostThread }, sandbox, as: 'renter' })
  await openAnswer()
  await see('I do!')
  await see('Who plays?')
  await press('Answered post by Asha Wanjiru')
  await see('1 reply')
  expect(screen.queryByRole('button', { name: /^Answered post/ })).toBeNull()
  screen.unmount()

  await appOf('renter')('DELETE', `/wall/posts/${asked.id}`)
  await openAnswer()
  await see('I do!')
  await see('This post is unavailable.')
})
