import { useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Text, View } from 'react-native'

import type { Post, PostThread } from '@/core/api/records/post'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { press, see } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { PostCard } from './PostCard'
import { feedQuery, postQuery } from './queries'

/** A feed, with the thread of its newest post below it. */
function Wall() {
  const feed = useInfiniteQuery(feedQuery('all'))
  const posts = feed.data?.pages.flatMap(({ items }) => items) ?? []
  const newest = posts[0]?.id ?? ''
  const thread = useQuery({ ...postQuery(newest), enabled: newest !== '' })
  return (
    <View>
      {posts.slice(0, 1).map((post) => (
        <PostCard key={post.id} post={post} />
      ))}
      {thread.data ? <PostCard large post={thread.data.post} /> : null}
    </View>
  )
}

async function open(content: string, more?: object) {
  const sandbox = createSandbox()
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  const post = await appOf('latecomer')<Post>('POST', '/wall/posts', { content, ...more })
  const { queryClient } = await openApp('/wall', { routes: { wall: Wall }, sandbox, as: 'renter' })
  await waitFor(() => expect(screen.queryAllByText(content).length).toBe(2))
  return { sandbox, post, appOf, queryClient }
}

const buttons = (name: string) => screen.queryAllByRole('button', { name })

test('a like stands on every card of the post, and goes again when it can’t be sent', async () => {
  const { sandbox, post, appOf } = await open('Who plays tonight?')
  fireEvent.press(buttons('Like')[0]!)
  expect(buttons('Unlike').length).toBe(2)
  fireEvent.press(buttons('Unlike')[1]!)
  fireEvent.press(buttons('Like')[0]!)
  expect(buttons('Unlike').length).toBe(2)
  // The server ends with the last of them.
  const likes = async () => (await appOf('owner')<PostThread>('GET', `/wall/posts/${post.id}`)).post
  await waitFor(async () => expect(await likes()).toMatchObject({ likeCount: 1 }))
  // Somebody else likes it as well, which the next answer tells.
  await appOf('owner')('POST', `/wall/posts/${post.id}/like`)
  fireEvent.press(buttons('Unlike')[0]!)
  fireEvent.press(buttons('Like')[0]!)
  await waitFor(() => expect(screen.queryAllByText('2').length).toBe(2))

  loseSent(/like$/)
  fireEvent.press(buttons('Unlike')[0]!)
  expect(buttons('Like').length).toBe(2)
  await waitFor(() => expect(buttons('Unlike').length).toBe(2))
  useSandbox(sandbox)
})

test('a like stands when only its answer gets lost, and shows later where nothing can be read', async () => {
  const { sandbox, queryClient } = await open('Who plays tonight?')
  loseAnswers(/like$/)
  fireEvent.press(buttons('Like')[0]!)
  await waitFor(() => expect(queryClient.isMutating()).toBe(0))
  expect(buttons('Unlike').length).toBe(2)
  await waitFor(() => expect(screen.queryAllByText('1').length).toBe(2))

  useSandbox(sandbox)
  cutDuring(/like$/)
  fireEvent.press(buttons('Unlike')[0]!)
  await waitFor(() => expect(buttons('Unlike').length).toBe(2))
  useSandbox(sandbox)
  await act(() => queryClient.invalidateQueries({ queryKey: ['wall'] }))
  await waitFor(() => expect(buttons('Like').length).toBe(2))
})

test('whoever is blocked is gone from the wall at once', async () => {
  await open('Cheap phones here')
  fireEvent.press(screen.getAllByRole('button', { name: 'Post options' })[0]!)
  await press('Block Kevin Mutua')
  await see('Block Kevin Mutua?')
  await press('Block')
  await waitFor(() => expect(screen.queryByText('Cheap phones here')).toBeNull())
})

test('somebody else’s repost and quote show what they are about, also when it is gone', async () => {
  const { post, appOf, queryClient } = await open('Court free at six')
  await appOf('owner')('POST', `/wall/posts/${post.id}/repost`)
  await appOf('owner')('POST', '/wall/posts', { content: 'Take it', quote_of_id: post.id })
  await act(() => queryClient.invalidateQueries({ queryKey: ['wall'] }))
  await waitFor(() => expect(screen.queryAllByText('Take it').length).toBe(2))
  expect(buttons('Quoted post by Kevin Mutua').length).toBe(2)
  await appOf('latecomer')('DELETE', `/wall/posts/${post.id}`)
  await act(() => queryClient.invalidateQueries({ queryKey: ['wall'] }))
  await waitFor(() => expect(screen.queryAllByText('This post is unavailable.').length).toBe(2))
})

test('a card that goes on to another post keeps nothing of the last one', async () => {
  const sandbox = createSandbox()
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  const write = (content: string) => appOf('owner')<Post>('POST', '/wall/posts', { content })
  const posts = [await write('First'), await write('Second')] as const
  /** One row of a list, as people scroll. */
  function Row() {
    const [at, setAt] = useState<0 | 1>(0)
    return (
      <>
        <PostCard post={posts[at]} />
        <Text onPress={() => setAt(at === 0 ? 1 : 0)}>Scroll</Text>
      </>
    )
  }
  const scroll = () => fireEvent.press(screen.getByText('Scroll', { includeHiddenElements: true }))
  await openApp('/', { routes: { index: Row }, sandbox, as: 'owner' })
  await press('Like')
  await press('Post options')
  await see('Delete')
  scroll()
  await see('Second')
  expect(screen.queryByText('Delete')).toBeNull()
  await press('Like')
  await press('Unlike')
  scroll()
  await see('First')
  expect(buttons('Unlike').length).toBe(1)
  const likes = async (id: string) =>
    (await appOf('renter')<PostThread>('GET', `/wall/posts/${id}`)).post.likeCount
  await waitFor(async () => expect(await likes(posts[0].id)).toBe(1))
  await waitFor(async () => expect(await likes(posts[1].id)).toBe(0))
})
