import { renderHook } from '@testing-library/react-native'

import { setTokenProvider } from '@/core/api/client'
import type { Post, PostThread } from '@/core/api/records/post'
import type { FormName } from '@/core/forms/keptForms'
import { MINUTE_MS, WALL_PAGE_SIZE } from '@/rules'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import { allPosts } from '@sandbox/wall/posts'
import { createSandbox, cutDuring, loseConnection, useSandbox as connectTo } from '@test/openApp'

import { useSendPost } from './useSendPost'

/** Somebody's wall, whose line breaks as soon as a post has arrived. */
function openWall(form?: FormName) {
  const sandbox = createSandbox()
  const personOf = (role: Role) => sandbox.world.people.get(personId(role))!
  setTokenProvider(async () => sandbox.tokenOf(personOf('renter')))
  const open = () => renderHook(() => useSendPost(form))
  const { result, unmount } = open()
  const sendCut = async (...post: Parameters<typeof result.current>) => {
    connectTo(sandbox)
    cutDuring(/wall\/posts$/)
    await expect(result.current(...post)).rejects.toThrow('NETWORK')
    connectTo(sandbox)
  }
  const written = (text: string) =>
    allPosts(sandbox.world).filter(({ content }) => content === text).length
  const [asha, kevin] = [
    appWith(sandbox, personOf('renter')),
    appWith(sandbox, personOf('latecomer')),
  ]
  const comeBack = () => {
    unmount()
    return open().result.current
  }
  const connect = () => connectTo(sandbox)
  return {
    world: sandbox.world,
    asha,
    send: result.current,
    sendCut,
    comeBack,
    written,
    kevin,
    connect,
  }
}

test('a post that has arrived is found, also below all that came after it', async () => {
  const { send, sendCut, written, kevin, connect } = openWall()
  const post = { content: 'Who plays tonight? ' }
  await sendCut(post)
  for (let count = 0; count <= WALL_PAGE_SIZE; count++) {
    await kevin('POST', '/wall/posts', { content: `Me, ${count}` })
  }
  expect(await send(post)).toMatchObject({ content: 'Who plays tonight?', mine: true })
  expect(written('Who plays tonight?')).toBe(1)
  // Said once more on purpose, though it gets there only with the second press.
  loseConnection()
  await expect(send(post)).rejects.toThrow('NETWORK')
  connect()
  await send(post)
  expect(written('Who plays tonight?')).toBe(2)
})

test('an answer that has arrived is found in its thread', async () => {
  const { send, sendCut, kevin } = openWall()
  const { id } = await kevin<Post>('POST', '/wall/posts', { content: 'Court free at six' })
  const answer = { content: 'Mine!', reply_to_id: id }
  await sendCut(answer)
  await send(answer)
  expect((await kevin<PostThread>('GET', `/wall/posts/${id}`)).replies).toHaveLength(1)
})

test.each([
  ['a server that knows keys', false],
  ['an older server', true],
])('whoever comes back minutes after a lost answer posts once, with %s', async (_, isOld) => {
  jest.useFakeTimers({ advanceTimers: true })
  const { world, sendCut, comeBack, written } = openWall('post new')
  world.controls.olderServer = isOld
  const post = { content: 'Who plays tonight?' }
  await sendCut(post)
  jest.setSystemTime(Date.now() + 5 * MINUTE_MS)
  await comeBack()(post)
  expect(written(post.content)).toBe(1)
  // They know of it now.
  await comeBack()(post)
  expect(written(post.content)).toBe(2)
  jest.useRealTimers()
})

test('a post that was deleted after a lost answer can be posted again', async () => {
  const { world, asha, send, sendCut, written } = openWall()
  const post = { content: 'Who plays tonight?' }
  await sendCut(post)
  const [{ id } = { id: '' }] = allPosts(world)
  await asha('DELETE', `/wall/posts/${id}`)
  await send(post)
  expect(written(post.content)).toBe(1)
})
