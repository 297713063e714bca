import { InfiniteQueryObserver } from '@tanstack/react-query'

import { setTokenProvider } from '@/core/api/client'
import type { Post } from '@/core/api/records/post'
import { createQueryClient } from '@/core/cache/queryClient'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import { createSandbox, useSandbox as connectTo } from '@test/openApp'

import { feedQuery } from './queries'
import { showAsItIs, showNewPosts, takeAway } from './wallNews'

/** A feed of which somebody has scrolled through several pages. */
async function openFeed() {
  const sandbox = createSandbox()
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  const post = (content: string) => appOf('latecomer')<Post>('POST', '/wall/posts', { content })
  const says = async (who: Role, count: number) => {
    for (let nth = 1; nth <= count; nth++) {
      await appOf(who)('POST', '/wall/posts', { content: `${who} ${nth}` })
    }
  }
  await says('owner', 25)
  await says('captain', 25)
  connectTo(sandbox)
  setTokenProvider(async () => sandbox.tokenOf(sandbox.world.people.get(personId('renter'))!))

  const client = createQueryClient()
  const feed = new InfiniteQueryObserver(client, feedQuery('all'))
  feed.subscribe(() => {})
  await feed.refetch()
  while (feed.getCurrentResult().hasNextPage) await feed.fetchNextPage()

  const asked: string[] = []
  const { fetch } = globalThis
  globalThis.fetch = (input, init) => {
    asked.push(String(input).replace(/^.*\/v1/, ''))
    return fetch(input, init)
  }
  const posts = () => feed.getCurrentResult().data?.pages.flatMap(({ items }) => items) ?? []
  const texts = () => posts().map(({ content }) => content)
  return { client, post, says, posts, texts, asked, appOf }
}

test('a new post joins a long feed with one request, and the rest stays', async () => {
  const { client, post, texts, asked } = await openFeed()
  const before = texts()
  await post('Anybody there?')
  await showNewPosts(client)
  expect(texts()).toEqual(['Anybody there?', ...before])
  expect(asked).toHaveLength(1)
})

test('where more has come than a page holds, the feed begins anew', async () => {
  const { client, says, texts } = await openFeed()
  await says('latecomer', 22)
  await showNewPosts(client)
  expect(texts()).toHaveLength(20)
})

test('a post is shown as it is now wherever it stands, or is gone from there', async () => {
  const { client, posts, asked, appOf } = await openFeed()
  const { id } = posts()[30]!
  await appOf('renter')('POST', '/wall/posts', { content: 'True', reply_to_id: id })
  await showAsItIs(client, id)
  expect(posts()[30]).toMatchObject({ id, replyCount: 1 })
  takeAway(client, (post) => post.id === id)
  expect(posts().some((post) => post.id === id)).toBe(false)
  expect(asked).toHaveLength(1)
})
