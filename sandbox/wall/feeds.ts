import type { PostPage } from '@/core/api/records/post'
import { extractHashtags, normalizeHashtag, TRENDING_WINDOW_MS, WALL_PAGE_SIZE } from '@/rules'

import { followedBy, relationTo } from '../people/relations'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { postsSeenBy, postWith, type StoredPost } from './posts'
import { postsFor } from './view'

const cursorOf = ({ at, id }: StoredPost) => `${at}.${id}`

/** One page of posts, which are newest first. `before` is what the last page gave. */
export function pageOf(
  world: World,
  viewer: Person,
  posts: readonly StoredPost[],
  before?: string,
): PostPage {
  const [at, id = ''] = before?.split('.') ?? []
  const older = before
    ? posts.filter((post) => post.at < Number(at) || (post.at === Number(at) && post.id < id))
    : posts
  const items = older.slice(0, WALL_PAGE_SIZE)
  const last = items.at(-1)
  const { view } = postsFor(world, viewer)
  return {
    items: items.map(view),
    nextBefore: last && older.length > items.length ? cursorOf(last) : null,
  }
}

/** What several have passed on stands there once, from the last of them. */
function eachOnce(posts: readonly StoredPost[]) {
  const passedOn = new Set<string>()
  return posts.filter(({ about }) => {
    if (about?.as !== 'repost') return true
    if (passedOn.has(about.id)) return false
    passedOn.add(about.id)
    return true
  })
}

/** What somebody's feed holds: no answers, and nothing that those have written whom they muted. */
export function feedOf(world: World, viewer: Person, tab: 'all' | 'following'): StoredPost[] {
  const followed = new Set(followedBy(world, viewer.id).map(({ id }) => id))
  const isClose = ({ authorId, teamId }: StoredPost) =>
    authorId === viewer.id || followed.has(teamId ?? authorId)
  // A team speaks for itself, whoever of it writes.
  const isMuted = ({ authorId, teamId }: StoredPost) =>
    !teamId && relationTo(world, viewer.id, authorId) === 'mute'
  const passesOnMuted = ({ about }: StoredPost) => {
    const subject = about?.as === 'repost' && postWith(world, about.id)
    return subject && isMuted(subject)
  }
  const shown = postsSeenBy(world, viewer).filter(
    (post) =>
      post.about?.as !== 'reply' &&
      !isMuted(post) &&
      !passesOnMuted(post) &&
      // What others pass on is of interest with those whom somebody follows.
      (isClose(post) || (tab === 'all' && post.about?.as !== 'repost')),
  )
  return eachOnce(shown)
}

/** How many posts of others have come since a moment. */
export const newSince = (posts: readonly StoredPost[], viewer: Person, since: string) =>
  posts.filter(({ at, authorId }) => at > Date.parse(since) && authorId !== viewer.id).length

export function tagPage(world: World, viewer: Person, typed: string, before?: string) {
  const tag = normalizeHashtag(typed) ?? refuse(400, 'INVALID_HASHTAG')
  const posts = postsSeenBy(world, viewer).filter(({ content }) =>
    extractHashtags(content).includes(tag),
  )
  return { tag, postCount: posts.length, posts: pageOf(world, viewer, posts, before) }
}

/** The tags that fit the letters typed, or those of the last days; the most used first. */
export function tagsFor(world: World, viewer: Person, typed = '') {
  const text = typed.replace(/^#/, '').toLowerCase()
  const counts = new Map<string, number>()
  for (const { content, at } of postsSeenBy(world, viewer)) {
    if (!text && at < world.now() - TRENDING_WINDOW_MS) continue
    for (const tag of extractHashtags(content)) {
      if (tag.startsWith(text)) counts.set(tag, (counts.get(tag) ?? 0) + 1)
    }
  }
  return [...counts]
    .map(([tag, posts]) => ({ tag, posts }))
    .sort((one, other) => other.posts - one.posts || one.tag.localeCompare(other.tag))
}
