import type { ScoreBand, TeamRole } from '@/rules'

import type { PostPage } from './post'

export type Relation = 'mute' | 'block'

/** Somebody whom the person has muted or blocked. */
export type BlockedPerson = { handle: string; name: string; kind: Relation }

/** GET /wall/users/{handle}: somebody as others see them. */
export type PublicProfile = {
  id: string
  name: string
  handle?: string
  avatar?: string | null
  verified: boolean
  bandKey?: ScoreBand
  /** The band in words. */
  band: string
  memberSince?: string | null
  work?: { title?: string | null; company: { name: string; handle?: string } } | null
  bio?: string | null
  postCount?: number
  posts: PostPage
  followers: number
  following: number
  /** They follow each other. */
  friends?: number
  isMe: boolean
  iFollow: boolean
  /** What whoever asks has set against them. */
  relation: Relation | null
  teams: { id: string; name: string; role: TeamRole }[]
}

/** What following, or no longer following, answers. */
export type FollowResult = { following: boolean; followers: number }

export type FollowList = 'followers' | 'following' | 'friends'

export type Followed = {
  kind: 'user' | 'team' | 'company'
  id: string
  name: string
  handle?: string
  avatar?: string | null
  bio?: string | null
  iFollow: boolean
  followsMe: boolean
  isMe: boolean
}

/** GET /wall/users/{handle}/follows */
export type FollowPage = { items: Followed[]; nextBefore?: string | null }

/** GET /wall/companies/{handle} */
export type CompanyPage = {
  company: {
    id: string
    name: string
    handle: string
    bio?: string | null
    website?: string | null
    since: string
  }
  people?: {
    id: string
    name: string
    handle: string
    avatar?: string | null
    title?: string | null
  }[]
  /** How many posts mention it. */
  shoutouts?: number
  followers: number
  iFollow: boolean
  canEdit: boolean
  posts?: PostPage
}

/** Somebody who was at the same thing. */
export type PersonConnection = {
  id: string
  name: string
  handle?: string
  /** How often. */
  shared: number
  lastKind: string
  lastTitle: string
  lastAt: string
}

/** GET /people/connections */
export type Connections = {
  people: PersonConnection[]
  /** They show nobody, and to nobody. */
  hidden: boolean
}

/** GET /wall/profile-views */
export type ProfileViews = {
  total: number
  thisWeek: number
  /** Those who look around without being named. */
  privateCount: number
  browsePrivately: boolean
  viewers: {
    id: string
    name: string
    handle?: string
    band: string
    visits: number
    at: string
  }[]
}
