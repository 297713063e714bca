import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply } from '@/core/api/client'
import type { NewPost, Post, PostPage, PostThread } from '@/core/api/records/post'
import { serverNow } from '@/core/api/serverClock'
import { MINUTE_MS } from '@/rules'

/** Puts a post on the wall, once, whatever becomes of the answer. */
export function useSendPost() {
  const sendOnce = useSendOnce()
  return (post: NewPost): Promise<Post> => {
    // The app knows the server's time to the minute.
    const since = serverNow() - MINUTE_MS
    return needReply(
      sendOnce({
        what: post,
        send: () => needReply(api<Post>('POST', '/wall/posts', post)),
        find: () => findSent(post, since),
      }),
    )
  }
}

async function findSent(sent: NewPost, since: number): Promise<Post | undefined> {
  const isNew = ({ createdAt }: Post) => Date.parse(createdAt) >= since
  const isIt = (post: Post) => post.mine && isNew(post) && post.content === sent.content.trim()

  // Feeds leave answers out.
  if (sent.reply_to_id) {
    const thread = at`/wall/posts/${sent.reply_to_id}`
    return (await needReply(api<PostThread>('GET', thread))).replies.find(isIt)
  }
  let before: string | null | undefined
  do {
    const feed = at`/wall/feed${{ tab: 'all', before }}`
    const { items, nextBefore } = await needReply(api<PostPage>('GET', feed))
    const found = items.find(isIt)
    if (found) return found
    before = items.every(isNew) ? nextBefore : null
  } while (before)
  return undefined
}
