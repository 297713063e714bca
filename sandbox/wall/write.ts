import type { PostPhoto } from '@/core/api/records/post'
import {
  canEditPost,
  DAY_MS,
  detectLeakage,
  extractMentions,
  POST_DAILY_LIMIT,
  POST_MAX_CHARS,
  POST_REPORT_REASONS,
  postLength,
} from '@/rules'

import { activitiesOf } from '../activities/store'
import { jpegSize } from '../hosting/jpegSize'
import { choiceIn, textIfAny, textIn, type Body } from '../http'
import { newId } from '../ids'
import { sendNotice } from '../notifications/push'
import { handlesOf } from '../people/people'
import { relationTo } from '../people/relations'
import { seesPerson } from '../people/sight'
import { pickupWith } from '../pickups/pickups'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { canLead, teamWith } from '../teams/teams'
import { uploadedPicture } from '../uploads/uploads'
import type { Person, World } from '../world'
import {
  addPost,
  allPosts,
  postsAbout,
  postWith,
  removePost,
  seesPost,
  type StoredPost,
} from './posts'
import { newPost } from './seed'

export function postFor(world: World, viewer: Person, id: string): StoredPost {
  const post = postWith(world, id)
  return post && seesPost(world, viewer, post) ? post : refuse(404, 'POST_NOT_FOUND')
}

/** Liked, answered and quoted is what a repost passes on, never the repost. */
export function subjectFor(world: World, viewer: Person, id: string): StoredPost {
  const post = postFor(world, viewer, id)
  return post.about?.as === 'repost' ? postFor(world, viewer, post.about.id) : post
}

function contentIn(body: Body): string {
  const content = textIn(body, 'content').trim()
  if (postLength(content) > POST_MAX_CHARS) refuse(400, 'POST_TOO_LONG')
  if (detectLeakage(content).level === 'high') refuse(400, 'POST_BLOCKED')
  return content
}

function refuseTooMany(world: World, { id }: Person) {
  const today = allPosts(world).filter(
    ({ authorId, at }) => authorId === id && at > world.now() - DAY_MS,
  )
  if (today.length >= POST_DAILY_LIMIT) refuse(429, 'POST_LIMIT')
}

function photoIn(world: World, { id }: Person, body: Body): PostPhoto | null {
  const publicId = textIfAny(body, 'photo_public_id')
  if (!publicId) return null
  const url = uploadedPicture(world, `wall/photos/${id}`, publicId)
  const size = jpegSize(new Uint8Array(world.uploads.get(publicId) ?? []))
  return { card: url, url, ...size }
}

function attachedIn(world: World, body: Body): StoredPost['attached'] {
  const kinds = ['adventure', 'listing', 'pickup'] as const
  const [attached, another] = kinds.flatMap((kind) => {
    const id = textIfAny(body, `${kind}_id`)
    return id ? [{ kind, id }] : []
  })
  if (another) refuse(400, 'ONE_ATTACHMENT')
  if (!attached) return null
  const { kind, id } = attached
  if (kind === 'adventure' && activitiesOf(world).activities.get(id)?.status !== 'active') {
    refuse(404, 'ADVENTURE_NOT_FOUND')
  }
  if (kind === 'listing' && world.listings.get(id)?.status !== 'active') {
    refuse(404, 'LISTING_NOT_FOUND')
  }
  if (kind === 'pickup' && !pickupWith(world, id)) refuse(404, 'PICKUP_NOT_FOUND')
  return attached
}

function aboutIn(world: World, author: Person, body: Body): StoredPost['about'] {
  const [quoted, answered] = [textIfAny(body, 'quote_of_id'), textIfAny(body, 'reply_to_id')]
  if (quoted && answered) refuse(400, 'QUOTE_OR_REPLY')
  const id = quoted ?? answered
  if (!id) return null
  return { as: quoted ? 'quote' : 'reply', id: subjectFor(world, author, id).id }
}

function teamIn(world: World, author: Person, body: Body): string | null {
  const id = textIfAny(body, 'team_id')
  if (!id) return null
  const speaks = canLead(world, author, id) && teamWith(world, id)?.visibility !== 'private'
  return speaks ? id : refuse(403, 'NOT_TEAM_MANAGER')
}

/** Tells those whom a post answers or names, unless they don't want to hear of its author. */
function tellThem(sandbox: Sandbox, author: Person, post: StoredPost) {
  const { world } = sandbox
  const answered = post.about?.as === 'reply' ? postWith(world, post.about.id)?.authorId : undefined
  const handles = extractMentions(post.content)
  const name = author.record.full_name ?? 'Somebody'
  for (const person of world.people.values()) {
    const isNamed = handlesOf(person).some((handle) => handles.includes(handle))
    if (person.id === author.id || !(isNamed || person.id === answered)) continue
    if (!seesPerson(world, author, person)) continue
    if (relationTo(world, person.id, author.id) === 'mute') continue
    sendNotice(sandbox, person.id, {
      title: person.id === answered ? `${name} replied to you` : `${name} mentioned you`,
      body: post.content,
      route: `/post/${post.id}`,
    })
  }
}

export function writePost(sandbox: Sandbox, author: Person, body: Body): StoredPost {
  const { world } = sandbox
  const content = contentIn(body)
  const post = {
    ...newPost({ id: newId(), at: world.now(), authorId: author.id, content }),
    about: aboutIn(world, author, body),
    attached: attachedIn(world, body),
    teamId: teamIn(world, author, body),
  }
  refuseTooMany(world, author)
  // Last, since a photo that was taken can't be had again.
  const whole = { ...post, photo: photoIn(world, author, body) }
  addPost(world, whole)
  tellThem(sandbox, author, whole)
  return whole
}

export function editPost(world: World, author: Person, id: string, body: Body) {
  const post = postFor(world, author, id)
  if (post.authorId !== author.id) refuse(404, 'POST_NOT_FOUND')
  if (post.about?.as === 'repost') refuse(400, 'CANNOT_EDIT_REPOST')
  if (!canEditPost(post.at, world.now())) refuse(400, 'EDIT_WINDOW_PASSED')
  const content = contentIn(body)
  if (content === post.content) return
  post.content = content
  post.editedAt = world.now()
}

export function deletePost(world: World, person: Person, id: string) {
  const post = postFor(world, person, id)
  const isTheirs = post.authorId === person.id
  if (!isTheirs && !(post.teamId && canLead(world, person, post.teamId))) {
    refuse(404, 'POST_NOT_FOUND')
  }
  removePost(world, id)
}

/** Passes a post on, once, or takes that back. Gives how often it has been passed on. */
export function setRepost(world: World, person: Person, id: string, on: boolean) {
  const subject = subjectFor(world, person, id)
  const own = postsAbout(allPosts(world), subject.id, 'repost').filter(
    ({ authorId }) => authorId === person.id,
  )
  if (on && own.length === 0) {
    refuseTooMany(world, person)
    addPost(world, {
      ...newPost({ id: newId(), at: world.now(), authorId: person.id, content: '' }),
      about: { as: 'repost', id: subject.id },
    })
  }
  if (!on) for (const repost of own) removePost(world, repost.id)
}

export function reportPost(world: World, person: Person, id: string, body: Body) {
  const post = subjectFor(world, person, id)
  post.reports.set(person.id, choiceIn(body, 'reason', POST_REPORT_REASONS))
}
