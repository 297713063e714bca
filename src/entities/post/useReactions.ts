import { useQueryClient, type QueryClient } from '@tanstack/react-query'
import { useSyncExternalStore } from 'react'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Post } from '@/core/api/records/post'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { useAuth } from '@/core/session/AuthProvider'
import { shared } from '@/core/shared'
import { tell } from '@/core/ui/dialog'

import { postQuery } from './queries'
import { showChange, showNewPosts } from './wallNews'

type Reaction = 'like' | 'repost'
/** What the server answers to one of them. */
type Counted = Partial<Pick<Post, 'likeCount' | 'repostCount'>>

const isOn = (post: Post, reaction: Reaction) =>
  reaction === 'like' ? post.likedByMe : post.repostedByMe

/**
 * What people have pressed since the app started, by person, post and reaction. It belongs to the
 * post: all its cards show it, also those that were loaded before.
 */
const pressed = shared<ReadonlyMap<string, boolean>>(new Map())

/** Where the answer gets lost, the post itself tells whether it has been pressed. */
async function press(client: QueryClient, { id }: Post, reaction: Reaction, next: boolean) {
  try {
    return await api<Counted>(next ? 'POST' : 'DELETE', at`/wall/posts/${id}/${reaction}`)
  } catch (failure) {
    if (isRefusal(failure)) throw failure
    const { post } = await readAgain(client, postQuery(id))
    if (isOn(post, reaction) !== next) throw failure
    const { likeCount, repostCount } = post
    return { likeCount, repostCount }
  }
}

function usePressed(post: Post, reaction: Reaction) {
  const { me } = useAuth()
  const key = [me?.id, post.id, reaction].join(' ')
  const before = isOn(post, reaction)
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
        mutationFn: () => press(client, post, reaction, next),
      })
      .execute(undefined)
  const show = (next: boolean) => pressed.set(new Map(pressed.get()).set(key, next))
  /** What the server tells next counts again. */
  const forget = () => pressed.set(new Map([...pressed.get()].filter(([one]) => one !== key)))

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
      if (client.isMutating({ mutationKey: [key] }) === 0) forget()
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
