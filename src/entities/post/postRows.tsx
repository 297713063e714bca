import type { Post } from '@/core/api/records/post'

import { PostCard } from './PostCard'

/** What a `List` of posts takes, whichever they are. */
export const postRows = {
  keyExtractor: ({ id }: Post) => id,
  /** Rows with and without a picture are recycled apart. */
  getItemType: (post: Post) => {
    const { photo, repostOf, adventure, listing, pickup } =
      post.kind === 'repost' ? (post.repostOf ?? post) : post
    return photo ? 'photo' : repostOf ? 'quote' : (adventure ?? listing ?? pickup) ? 'card' : 'text'
  },
  /** In screens: a list that is flung gets its next posts before it would have to draw many at once. */
  onEndReachedThreshold: 3,
  renderItem: ({ item }: { item: Post }) => <PostCard post={item} />,
}
