import type { AdventureKind } from '@/rules'

import type { ListingSummary } from './listing'
import type { PickupSummary } from './pickup'

/** What somebody has said on the wall. At most one of `adventure`, `listing` and `pickup` is there. */
export type Post = {
  id: string
  /** A repost has nothing of its own: it shows `repostOf`. A quote speaks about it. */
  kind: 'post' | 'reply' | 'quote' | 'repost'
  content: string
  createdAt: string
  editedAt: string | null
  mine: boolean
  canEdit: boolean
  canDelete: boolean
  /** Only its author still sees it, while reports are looked into. */
  hidden: boolean
  /** Somebody quoted or reposted it, and it can't be shown any more. */
  unavailable: boolean
  likeCount: number
  repostCount: number
  replyCount: number
  likedByMe: boolean
  repostedByMe: boolean
  replyTo: { handle: string } | null
  author: PostAuthor
  /** The team in whose name it was posted. */
  team: { id: string; name: string; handle: string } | null
  photo: PostPhoto | null
  repostOf: Post | null
  adventure: PostAdventure | null
  listing: PostListing | null
  pickup: PickupSummary | null
}

export type PostAuthor = {
  id: string
  name: string
  /** Lower case, without "@"; some people have none yet. */
  handle?: string
  avatar?: string | null
  verified: boolean
}

/** `card` is the size for lists. */
export type PostPhoto = { card: string; url: string; width?: number; height?: number }

/** An activity as it stands now, not as it stood when it was posted. */
export type PostAdventure = {
  id: string
  kind: AdventureKind
  title: string
  subtitle: string
  photo?: string | null
  /** Of its next date. */
  state: 'open' | 'sold_out' | 'ended'
  nextAt?: string | null
  spotsLeft: number | null
  priceCents?: number
}

/** A place as it stands now. */
export type PostListing = {
  id: string
  title: string
  subtitle: string
  photo?: string | null
  available: boolean
  rating?: number | null
  reviewCount: number
} & Pick<
  ListingSummary,
  'category' | 'price_per_hour' | 'price_per_day' | 'price_from' | 'insurance_tier'
>

/** Newest first. */
export type PostPage = {
  items: Post[]
  /** Asks for what is older; null or missing at the end. */
  nextBefore?: string | null
}

/** GET /wall/posts/{id}: a post, and the answers to it from the first on. */
export type PostThread = {
  post: Post
  replies: Post[]
  /** What the post itself answers. Unknown to some servers. */
  answered?: Post | null
}

/** GET /wall/tags/{tag} */
export type TagPage = { tag: string; postCount: number; posts: PostPage }

/** GET /wall/tags: what is being talked about, or what fits the letters typed. */
export type Tags = { items: { tag: string; posts: number }[] }

/** GET /wall/teams/{id} */
export type TeamWall = { posts: PostPage; followers: number; iFollow: boolean }

/** POST /wall/posts */
export type NewPost = {
  content: string
  /** Posted in this team's name. */
  team_id?: string
  photo_public_id?: string
  quote_of_id?: string
  reply_to_id?: string
  adventure_id?: string
  listing_id?: string
  pickup_id?: string
}
