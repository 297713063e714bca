import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, needReply, postOnce } from '@/core/api/client'
import type { MyPickups, PickupPost } from '@/core/api/records/pickup'

import type { NewPickupBody } from './pickupForm'

/** Posts once, whatever becomes of the answers: nobody has two open posts for a sport. */
export function usePost() {
  const { change, busy, error } = useChange('pickup')
  const once = useSendOnce()

  const send = async (body: NewPickupBody) => {
    const isIt = (post: PickupPost) =>
      post.status === 'active' &&
      post.type === body.type &&
      post.sport === body.sport &&
      post.message === (body.message ?? null) &&
      post.positions.join() === body.positions.join()
    const sent = await once({
      what: body,
      send: (wish) => needReply(postOnce<{ id: string }>('/pickup', body, wish)),
      find: async () => {
        const { posts } = await needReply(api<MyPickups>('GET', '/pickup/mine'))
        return posts.find(isIt)
      },
    })
    return sent?.id
  }

  const post = (body: NewPickupBody, after: (id: string) => void) => {
    let id: string | undefined
    return change(
      async () => {
        id = await send(body)
      },
      () => id && after(id),
    )
  }
  return { post, busy, error }
}
