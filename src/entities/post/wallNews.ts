import {
  replaceEqualDeep,
  type InfiniteData,
  type Query,
  type QueryClient,
  type QueryKey,
} from '@tanstack/react-query'

import type { Post, PostPage } from '@/core/api/records/post'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'

import { postQuery } from './queries'

/*
 * What somebody has just done on the wall, in the lists that are open. To fetch those again would ask
 * for all that people have scrolled through: on a slow line, their own post would come last.
 */

/** One page of a list: posts alone, or with what the list is about. */
type Page = PostPage | { posts: PostPage }
type Pages = InfiniteData<Page, string | null>

const postsIn = (page: Page) => ('posts' in page ? page.posts : page)

/** The list with a new first page; in its place, where nobody knows what stands between the two. */
function joinedUp(first: Page, { pages, pageParams }: Pages): Pages {
  const { items } = postsIn(first)
  const place = ({ items: known }: PostPage) =>
    known.findIndex(({ id }) => id === items.at(-1)?.id) + 1
  const at = pages.findIndex((page) => place(postsIn(page)) > 0)
  const page = pages[at]
  if (!page) return { pages: [first], pageParams: [null] }

  const known = postsIn(page)
  const posts = { ...known, items: [...items, ...known.items.slice(place(known))] }
  return {
    pages: ['posts' in first ? { ...first, posts } : posts, ...pages.slice(at + 1)],
    pageParams: [null, ...pageParams.slice(at + 1)],
  }
}

async function renewStart(client: QueryClient, { queryKey, options }: Query) {
  const firstPage = options.queryFn as (asked: { pageParam: null }) => Promise<Page>
  try {
    const first = await firstPage({ pageParam: null })
    await client.cancelQueries({ queryKey, exact: true })
    client.setQueryData<Pages>(queryKey, (known) => known && joinedUp(first, known))
  } catch {
    // It is there all the same, and shows when the list is next looked at.
    await client.invalidateQueries({ queryKey, exact: true, refetchType: 'none' })
  }
}

/** Shows what has been posted. Ends when it stands in all lists that are open. */
export async function showNewPosts(client: QueryClient): Promise<void> {
  const isOpenList = (query: Query) =>
    query.isActive() && (query.state.data as Partial<Pages> | undefined)?.pages !== undefined
  const lists = client.getQueryCache().findAll({ queryKey: ['wall'], predicate: isOpenList })
  await Promise.all([
    ...lists.map((list) => renewStart(client, list)),
    client.invalidateQueries({ queryKey: ['wall'], predicate: (query) => !lists.includes(query) }),
  ])
}

type Change = (post: Post) => Post | undefined

const isPost = (data: object): data is Post => 'replyCount' in data

/** Goes through what a list holds. Where `change` gives nothing, the post leaves it. */
function changed(data: unknown, change: Change): unknown {
  if (typeof data !== 'object' || data === null) return data
  if (Array.isArray(data)) {
    return data.map((one) => changed(one, change)).filter((one) => one !== undefined)
  }
  if (isPost(data)) {
    const next = change(data)
    if (next !== data || !data.repostOf) return next
    const about = changed(data.repostOf, change)
    // Without what it passes on, a repost says nothing.
    if (!about && data.kind === 'repost') return undefined
    return { ...data, repostOf: about ?? data.repostOf }
  }
  return Object.fromEntries(
    Object.entries(data).map(([key, value]) => [key, changed(value, change) ?? value]),
  )
}

function changeAll(client: QueryClient, change: Change, lists: QueryKey = ['wall']) {
  for (const { queryKey, state } of client.getQueryCache().findAll({ queryKey: lists })) {
    const next = replaceEqualDeep(state.data, changed(state.data, change))
    // The rest of the list is as old as it was.
    const { dataUpdatedAt: updatedAt } = state
    if (next !== state.data) client.setQueryData(queryKey, next, { updatedAt })
  }
}

/** Shows a post as it is now, wherever it stands: answered once more, or corrected. */
export async function showAsItIs(client: QueryClient, id: string): Promise<void> {
  try {
    const { post } = await readAgain(client, postQuery(id))
    changeAll(client, (known) => (known.id === id ? post : known))
  } catch {
    void refresh(client, 'post')
  }
}

/** Shows what the server has just told of a post, wherever that stands. */
export const showChange = (client: QueryClient, id: string, told: Partial<Post>) =>
  changeAll(client, (post) => (post.id === id ? { ...post, ...told } : post))

/** Takes posts away at once, with all that passed them on, before the lists are loaded again. */
export const takeAway = (client: QueryClient, isGone: (post: Post) => boolean, lists?: QueryKey) =>
  changeAll(client, (post) => (isGone(post) ? undefined : post), lists)
