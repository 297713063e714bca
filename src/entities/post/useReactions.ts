import { useQueryClient } from '@tanstack/react-query'
import { useSyncExternalStore } from 'react'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Post } from '@/core/api/records/post'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { useAuth } from '@/core/session/AuthProvider'
import { shared } from '@/core/shared'
import { tell } from '@/core/ui/dialog'

import { showChange, showNewPosts } from './wallNews'

type Reaction = 'like' | 'repost'
/** What the server answers to one of them. */
type Counted = Partial<Pick<Post, 'likeCount' | 'repostCount'>>

/**
 * What people have pressed since the app started, by person, post and reaction. It belongs to the
 * post: all its cards show it, also those that were loaded before.
 */
const pressed = shared<ReadonlyMap<string, boolean>>(new Map())

function usePressed(post: Post, reaction: Reaction) {
  const { me } = useAuth()
  const key = [me?.id, post.id, reaction].join(' ')
  const before = reaction === 'like' ? post.likedByMe : post.repostedByMe
  const on = useSyncExternalStore(pressed.subscribe, () => pressed.get().get(key)) ?? before
  const count = reaction === 'like' ? post.likeCount : post.repostCount
  const client = useQueryClient()
  // Made at a tap: few of the many posts that run past get any.
  const send = (next: boolean) =>
    client
      .getMutationCache()
      .build(client, {
        mutationKey: [key],
        // One after the other, so that the server ends with the last of several quick taps.
        scope: { id: key },
        mutationFn: () =>
          api<Counted>(next ? 'POST' : 'DELETE', at`/wall/posts/${post.id}/${reaction}`),
      })
      .execute(undefined)
  const show = (next: boolean) => pressed.set(new Map(pressed.get()).set(key, next))

  const toggle = async () => {
    show(!on)
    haptics.selection()
    try {
      const counted = await send(!on)
      // Others may have pressed it too since the post was loaded.
      const mine = reaction === 'like' ? { likedByMe: !on } : { repostedByMe: !on }
      if (counted) showChange(client, post.id, { ...counted, ...mine })
    } catch (failure) {
      // A later tap has its own answer to wait for.
      if (client.isMutating({ mutationKey: [key] }) === 0) show(on)
      throw failure
    }
  }
  return {
    on,
    /** The others', and their own as it stands. */
    count: count - Number(before) + Number(on),
    toggle,
  }
}

/** What the person thinks of a post: a like at once, a repost with its news on the wall. */
export function useReactions(post: Post, onChanged?: () => void) {
  const client = useQueryClient()
  const like = usePressed(post, 'like')
  const repost = usePressed(post, 'repost')

  const toggleRepost = async () => {
    const title = repost.on ? 'Couldn’t undo' : 'Couldn’t repost'
    try {
      await repost.toggle()
    } catch (failure) {
      return tell(title, errorMessage(failure))
    }
    void (repost.on ? refresh(client, 'post') : showNewPosts(client))
    onChanged?.()
  }
  return {
    like: { ...like, toggle: () => void like.toggle().catch(() => {}) },
    repost: { ...repost, toggle: toggleRepost },
  }
}
