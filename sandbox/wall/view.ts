import type { Post } from '@/core/api/records/post'
import { canEditPost } from '@/rules'

import { iso, isoOrNull } from '../http'
import { gameWith } from '../pickups/view'
import { canLead, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { attachedActivity, attachedPlace } from './attached'
import { isHidden, postsAbout, postsSeenBy, postWith, seesPost, type StoredPost } from './posts'

function authorOf(world: World, id: string): Post['author'] {
  const record = world.people.get(id)?.record
  return {
    id,
    name: record?.full_name ?? 'Somebody',
    handle: record?.handle ?? undefined,
    avatar: record?.avatar_url,
    verified: record?.kyc_status === 'verified',
  }
}

function teamOf(world: World, id: string | null): Post['team'] {
  const team = id ? teamWith(world, id) : undefined
  return team ? { id: team.id, name: team.name, handle: team.handle } : null
}

/** What stands in the place of a post that was quoted or passed on, and isn't there any more. */
const GONE: Post = {
  id: '',
  kind: 'post',
  content: '',
  createdAt: '',
  editedAt: null,
  unavailable: true,
  mine: false,
  canEdit: false,
  canDelete: false,
  hidden: false,
  likeCount: 0,
  repostCount: 0,
  replyCount: 0,
  likedByMe: false,
  repostedByMe: false,
  replyTo: null,
  author: { id: '', name: '', verified: false },
  team: null,
  photo: null,
  repostOf: null,
  adventure: null,
  listing: null,
  pickup: null,
}

/** Makes posts as one person sees them. Counts are of what they see, too. */
export function postsFor(world: World, viewer: Person) {
  const seen = postsSeenBy(world, viewer)

  function view(post: StoredPost): Post {
    const { id, authorId, teamId, content, about, attached, likes, photo } = post
    const answered = about?.as === 'reply' ? subjectOf(post) : null
    const reposts = postsAbout(seen, id, 'repost')
    const mine = authorId === viewer.id
    return {
      id,
      content,
      photo,
      mine,
      kind: about?.as ?? 'post',
      createdAt: iso(post.at),
      editedAt: isoOrNull(post.editedAt),
      canEdit: mine && about?.as !== 'repost' && canEditPost(post.at, world.now()),
      canDelete: mine || (teamId !== null && canLead(world, viewer, teamId)),
      hidden: isHidden(post),
      unavailable: false,
      likeCount: likes.size,
      likedByMe: likes.has(viewer.id),
      repostCount: reposts.length,
      repostedByMe: reposts.some((one) => one.authorId === viewer.id),
      replyCount: postsAbout(seen, id, 'reply').length,
      replyTo: answered && handleOf(answered),
      author: authorOf(world, authorId),
      team: teamOf(world, teamId),
      repostOf: about && about.as !== 'reply' ? viewSubject(post) : null,
      adventure: attached?.kind === 'adventure' ? attachedActivity(world, attached.id) : null,
      listing: attached?.kind === 'listing' ? attachedPlace(world, attached.id) : null,
      pickup: attached?.kind === 'pickup' ? gameWith(world, attached.id) : null,
    }
  }

  /** The post that another one is about, where it is still there. */
  function subjectOf({ about }: StoredPost): StoredPost | null {
    const subject = about && postWith(world, about.id)
    return subject && seesPost(world, viewer, subject) ? subject : null
  }

  function viewSubject(post: StoredPost): Post {
    const subject = subjectOf(post)
    return subject ? view(subject) : GONE
  }

  /** A team's posts are answered to the team. */
  function handleOf({ teamId, authorId }: StoredPost) {
    const handle = teamOf(world, teamId)?.handle ?? authorOf(world, authorId).handle
    return handle ? { handle } : null
  }

  return { seen, view, viewSubject }
}
