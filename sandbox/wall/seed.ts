import { HOUR_MS, MINUTE_MS } from '@/rules'

import { activityId } from '../activities/named'
import { idOf } from '../ids'
import { diceFor } from '../listings/dice'
import { pathsBelow } from '../listings/pictures/paths'
import { listingId } from '../listings/place'
import { handleAtStart } from '../people/handles'
import { canSignIn } from '../people/seed'
import { pickupId } from '../pickups/seed'
import { linesOf, whenAwake, type ScriptLine } from '../script'
import { findableTeams } from '../teams/teams'
import type { World } from '../world'
import type { StoredPost } from './posts'
import { FOUR_WEEKS_AGO } from './words/fourWeeksAgo'
import { LAST_WEEK } from './words/lastWeek'
import { THIS_WEEK } from './words/thisWeek'
import { THREE_WEEKS_AGO } from './words/threeWeeksAgo'
import { TWO_WEEKS_AGO } from './words/twoWeeksAgo'

const WEEKS = [THIS_WEEK, LAST_WEEK, TWO_WEEKS_AGO, THREE_WEEKS_AGO, FOUR_WEEKS_AGO]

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

/** Who speaks under a handle: a person, or a team by its captain. */
function speakersOf(world: World) {
  const speakers = new Map<string, Pick<StoredPost, 'authorId' | 'teamId'>>()
  for (const person of world.people.values()) {
    const handle = handleAtStart(person)
    if (handle) speakers.set(handle, { authorId: person.id, teamId: null })
  }
  for (const { id, handle, members } of findableTeams(world)) {
    const authorId = members.find(({ role }) => role === 'captain')?.personId
    if (authorId) speakers.set(handle, { authorId, teamId: id })
  }
  return (handle: string) => {
    const speaker = speakers.get(handle)
    if (!speaker) throw new Error(`nobody is @${handle}`)
    return speaker
  }
}

/** What comes with a post: a photo of something the sandbox can draw, or what it is about. */
function extrasOf(id: string, extra: ScriptLine['extra']): Pick<StoredPost, 'photo' | 'attached'> {
  const { kind, name = '' } = extra ?? {}
  if (kind === 'photo') {
    const { hero: card, full: url } = pathsBelow(`media/posts/${name}/${id}`)
    return { photo: { card, url, width: 1200, height: 800 }, attached: null }
  }
  const attached = {
    activity: () => ({ kind: 'adventure', id: activityId(name) }) as const,
    place: () => ({ kind: 'listing', id: listingId(name) }) as const,
    game: () => ({ kind: 'pickup', id: pickupId(name) }) as const,
  }[kind ?? '']
  if (extra && !attached) throw new Error(`a post can’t have a ${kind}`)
  return { photo: null, attached: attached?.() ?? null }
}

/** What has been said on the wall before the sandbox starts. */
export function seedPosts(world: World): StoredPost[] {
  const now = world.now()
  const dice = diceFor('wall')
  const speakerFor = speakersOf(world)
  const readers = [...world.people.keys()].filter((id) => !canSignIn(id))
  const posts: StoredPost[] = []
  /** The post above a line, then the answers that it is in. */
  let above: StoredPost[] = []
  let postedAt = now - 3 * HOUR_MS
  let answeredAt = postedAt

  const add = (
    handle: string,
    content: string,
    { at, about }: Pick<StoredPost, 'at' | 'about'>,
  ) => {
    const id = idOf(`post:${content || `${handle} ${about?.id}`}`)
    const post = { ...newPost({ id, content, at: Math.round(at), ...speakerFor(handle) }), about }
    posts.push(post)
    return post
  }
  /** Some time between a post and now, and before the latest posts of all. */
  const later = (at: number) => now - (now - at) * (0.6 + 0.35 * dice.next())

  for (const { mark, handle, text, extra } of WEEKS.flatMap(linesOf)) {
    const [post] = above
    if (mark === '' || !post) {
      above = [add(handle, text, { at: postedAt, about: null })]
      answeredAt = postedAt
      postedAt = whenAwake(postedAt - (0.3 + 3 * dice.next()) * HOUR_MS)
    } else if (mark === '^') {
      for (const fan of text.split(' ')) {
        add(fan, '', { at: later(post.at), about: { as: 'repost', id: post.id } })
      }
      continue
    } else if (mark === '"') {
      add(handle, text, { at: later(post.at), about: { as: 'quote', id: post.id } })
    } else {
      const answered = above[mark.length - 1] ?? post
      answeredAt += Math.min((now - answeredAt) * 0.3, dice.between(1, 40) * MINUTE_MS)
      const about = { as: 'reply', id: answered.id } as const
      above = [...above.slice(0, mark.length), add(handle, text, { at: answeredAt, about })]
    }
    const latest = posts.at(-1)
    if (latest) Object.assign(latest, extrasOf(latest.id, extra))
  }

  for (const post of posts) {
    if (post.about?.as === 'repost') continue
    const warmth = (0.05 + 0.6 * dice.next() ** 3) * (post.about?.as === 'reply' ? 0.3 : 1)
    post.likes = new Set(readers.filter((id) => id !== post.authorId && dice.chance(warmth)))
  }
  return posts
}
