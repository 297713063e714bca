import { HOUR_MS } from '@/rules'

import { idOf } from '../ids'
import { personId, type Role } from '../people/seed'
import type { World } from '../world'
import type { StoredPost } from './posts'

type Seed = { by: Role; hoursAgo: number; content: string }

const SEEDS: Seed[] = [
  { by: 'owner', hoursAgo: 3, content: 'New lights at Mpaka Road. Evening slots are open again.' },
  { by: 'captain', hoursAgo: 26, content: 'What a second half yesterday 💪 #MpakaRovers' },
]

export const newPost = (post: Pick<StoredPost, 'id' | 'at' | 'authorId' | 'content'>) => ({
  editedAt: null,
  teamId: null,
  photo: null,
  about: null,
  attached: null,
  likes: new Set<string>(),
  reports: new Map(),
  isCleared: false,
  ...post,
})

/** What has been said on the wall before the sandbox starts. */
export const seedPosts = ({ now }: World): StoredPost[] =>
  SEEDS.map(({ by, hoursAgo, content }) =>
    newPost({
      id: idOf(`post:${content}`),
      at: now() - hoursAgo * HOUR_MS,
      authorId: personId(by),
      content,
    }),
  )
