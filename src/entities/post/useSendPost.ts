import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply, postOnce } from '@/core/api/client'
import type { NewPost, Post, PostPage, PostThread } from '@/core/api/records/post'
import { isRefusal } from '@/core/api/refusal'
import { endWish } from '@/core/api/wishes'
import type { FormName } from '@/core/forms/keptForms'
import { uploadWallPhoto, type OutgoingImage } from '@/core/photos/uploads'

/** Posts that people know of. The same words once more are another one. */
const told = new Set<string>()

/**
 * Puts a post on the wall, once, whatever becomes of the answer. A photo goes before it. `form` is where
 * it is written, if it is kept.
 */
export function useSendPost(form?: FormName) {
  const sendOnce = useSendOnce(form)
  return async (post: NewPost, photo?: OutgoingImage): Promise<Post> => {
    const sent = await sendOnce<Post, Post>({
      what: { ...post, photo: photo?.uri },
      send: async (wish) => {
        const whole = photo ? { ...post, photo_public_id: await uploadWallPhoto(photo) } : post
        return needReply(postOnce<Post>('/wall/posts', whole, wish))
      },
      find: (since) => findSent(post, since),
      isOver: isDeleted,
    })
    told.add(sent.id)
    // People are told wherever they are by then: the same words once more are another post.
    if (form) void endWish(form)
    return sent
  }
}

const isDeleted = ({ id }: Post) =>
  api('GET', at`/wall/posts/${id}`).then(
    () => false,
    (failure: unknown) => isRefusal(failure),
  )

async function findSent(sent: NewPost, since: number): Promise<Post | undefined> {
  const isNew = ({ createdAt }: Post) => Date.parse(createdAt) >= since
  const isIt = (post: Post) =>
    post.mine && isNew(post) && !told.has(post.id) && post.content === sent.content.trim()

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
