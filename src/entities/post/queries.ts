import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { PostPage, PostThread, TagPage, TeamWall } from '@/core/api/records/post'

export type Feed = 'all' | 'following'

/** What others say, the newest first; of those whom somebody follows, or of all. */
export const feedQuery = (tab: Feed) =>
  infiniteQueryOptions({
    queryKey: ['wall', 'feed', tab],
    queryFn: ({ pageParam }) =>
      needReply(api<PostPage>('GET', at`/wall/feed${{ tab, before: pageParam }}`)),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextBefore }) => nextBefore ?? null,
    // What is new is announced. Whoever comes back from another app needn't pay for all that they
    // have scrolled through once more.
    refetchOnWindowFocus: ({ state }) => state.data === undefined,
  })

/** One post, with the answers to it. */
export const postQuery = (id: string) =>
  queryOptions({
    queryKey: ['wall', 'post', id],
    queryFn: () => needReply(api<PostThread>('GET', at`/wall/posts/${id}`)),
  })

/** All posts with a tag, the newest first. */
export const tagQuery = (tag: string) =>
  infiniteQueryOptions({
    queryKey: ['wall', 'tag', tag],
    queryFn: ({ pageParam }) =>
      needReply(api<TagPage>('GET', at`/wall/tags/${tag}${{ before: pageParam }}`)),
    initialPageParam: null as string | null,
    getNextPageParam: ({ posts }) => posts.nextBefore ?? null,
  })

export const teamWallQuery = (teamId: string) =>
  queryOptions({
    queryKey: ['wall', 'team', teamId],
    queryFn: () => needReply(api<TeamWall>('GET', at`/wall/teams/${teamId}`)),
  })
