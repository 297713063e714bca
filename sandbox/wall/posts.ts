import type { PostPhoto } from '@/core/api/records/post'
import { shouldAutoHide, type PostReportReason } from '@/rules'

import { kept } from '../kept'
import { areApart } from '../people/sight'
import { teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { seedPosts } from './seed'

export type StoredPost = {
  id: string
  at: number
  editedAt: number | null
  /** Who wrote it, also in a team's name. */
  authorId: string
  teamId: string | null
  content: string
  photo: PostPhoto | null
  /** The post that it answers, speaks about or passes on. */
  about: { as: 'reply' | 'quote' | 'repost'; id: string } | null
  attached: { kind: 'adventure' | 'listing' | 'pickup'; id: string } | null
  likes: Set<string>
  /** By who sent them. */
  reports: Map<string, PostReportReason>
  /** ZUVO has looked at its reports, and leaves it. */
  isCleared: boolean
}

const postsOf = kept((world) => new Map(seedPosts(world).map((post) => [post.id, post])))

export const postWith = (world: World, id: string) => postsOf(world).get(id)
export const addPost = (world: World, post: StoredPost) => void postsOf(world).set(post.id, post)
export const removePost = (world: World, id: string) => void postsOf(world).delete(id)

/** Newest first. What was posted in the same moment keeps its order by id. */
const newestFirst = (one: StoredPost, other: StoredPost) =>
  other.at - one.at || (other.id < one.id ? -1 : 1)

export const allPosts = (world: World) => [...postsOf(world).values()].sort(newestFirst)

export const isHidden = ({ reports, isCleared }: StoredPost) =>
  !isCleared && shouldAutoHide(reports.size)

/** Whether a post is there for somebody, wherever they come upon it. */
export function seesPost(world: World, viewer: Person, post: StoredPost): boolean {
  if (post.authorId === viewer.id) return true
  if (isHidden(post)) return false
  // A team speaks for itself, whoever of it writes.
  if (post.teamId) return teamWith(world, post.teamId)?.visibility !== 'private'
  return world.people.has(post.authorId) && !areApart(world, viewer.id, post.authorId)
}

/** A repost is there only as long as what it passes on. */
export const postsSeenBy = (world: World, viewer: Person) =>
  allPosts(world).filter((post) => {
    if (post.about?.as !== 'repost') return seesPost(world, viewer, post)
    const subject = postWith(world, post.about.id)
    return subject && seesPost(world, viewer, subject) && seesPost(world, viewer, post)
  })

/** Those that answer, quote or pass on a post. */
export const postsAbout = (
  posts: readonly StoredPost[],
  id: string,
  as: NonNullable<StoredPost['about']>['as'],
) => posts.filter(({ about }) => about?.as === as && about.id === id)
