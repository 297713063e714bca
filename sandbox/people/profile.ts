import type {
  CompanyPage,
  Followed,
  FollowList,
  FollowPage,
  PublicProfile,
} from '@/core/api/records/people'
import { BAND_LABEL, extractMentions } from '@/rules'

import { isPublic, publicCompanies } from '../companies/public'
import { refuse } from '../refusal'
import { findableTeams, teamsOfPerson } from '../teams/teams'
import { pageOf } from '../wall/feeds'
import { postsSeenBy } from '../wall/posts'
import type { Person, World } from '../world'
import { companyCalled, personCalled } from './called'
import {
  areFriends,
  followedBy,
  followersOf,
  follows,
  relationTo,
  type Followable,
} from './relations'
import { peopleSeenBy, seesPerson } from './sight'

/** Whoever has blocked somebody still finds them, to end it. Others are told the same as of nobody. */
export function profileFor(world: World, viewer: Person, handle: string): Person {
  const person = personCalled(world, handle)
  const mayOpen =
    person &&
    !person.record.teen &&
    relationTo(world, person.id, viewer.id) !== 'block' &&
    (seesPerson(world, viewer, person) || relationTo(world, viewer.id, person.id) === 'block')
  return mayOpen ? person : refuse(404, 'PROFILE_UNAVAILABLE')
}

const asFollowed = ({ id }: Person): Followable => ({ kind: 'user', id })

/** Those who are there for the viewer, of all who follow somebody or are followed by them. */
function listsOf(world: World, viewer: Person, person: Person): Record<FollowList, Followable[]> {
  const seen = new Set(peopleSeenBy(world, viewer).map(({ id }) => id))
  const teams = new Set(findableTeams(world).map(({ id }) => id))
  const isThere = ({ kind, id }: Followable) =>
    kind === 'user' ? seen.has(id) : kind === 'team' ? teams.has(id) : world.companies.has(id)
  const following = followedBy(world, person.id).reverse().filter(isThere)
  return {
    followers: followersOf(world, asFollowed(person))
      .reverse()
      .map(({ by }): Followable => ({ kind: 'user', id: by }))
      .filter(isThere),
    following,
    friends: following.filter(
      ({ kind, id }) => kind === 'user' && areFriends(world, person.id, id),
    ),
  }
}

export function publicProfile(world: World, viewer: Person, person: Person): PublicProfile {
  const { id, record } = person
  const isBlocked = relationTo(world, viewer.id, id) === 'block'
  const posts = isBlocked
    ? []
    : postsSeenBy(world, viewer).filter(
        ({ authorId, teamId, about }) => authorId === id && !teamId && about?.as !== 'reply',
      )
  const lists = listsOf(world, viewer, person)
  const company = world.companies.get(record.work?.company.id ?? '')
  return {
    id,
    name: record.full_name ?? 'Somebody',
    handle: record.handle ?? undefined,
    avatar: record.avatar_url,
    verified: record.kyc_status === 'verified',
    bandKey: record.score_band ?? undefined,
    band: BAND_LABEL[record.score_band ?? 'neutral'],
    memberSince: record.member_since,
    work: company
      ? {
          title: record.job_title,
          company: { name: company.name, handle: company.handle ?? undefined },
        }
      : null,
    bio: record.bio,
    postCount: posts.length,
    posts: pageOf(world, viewer, posts),
    followers: lists.followers.length,
    following: lists.following.length,
    friends: lists.friends.length,
    isMe: id === viewer.id,
    iFollow: follows(world, viewer.id, asFollowed(person)),
    relation: relationTo(world, viewer.id, id),
    teams: isBlocked ? [] : teamsOfPerson(world, person, viewer),
  }
}

function followed(world: World, viewer: Person, one: Followable): Followed[] {
  const { kind, id } = one
  const iFollow = follows(world, viewer.id, one)
  if (kind === 'user') {
    const record = world.people.get(id)?.record
    if (!record) return []
    return [
      {
        kind,
        id,
        iFollow,
        isMe: id === viewer.id,
        name: record.full_name ?? 'Somebody',
        handle: record.handle ?? undefined,
        avatar: record.avatar_url,
        bio: record.bio,
        followsMe: follows(world, id, asFollowed(viewer)),
      },
    ]
  }
  const named =
    kind === 'team'
      ? findableTeams(world).find((team) => team.id === id)
      : publicCompanies(world).find((company) => company.id === id)
  if (!named) return []
  const { name, handle } = named
  return [{ kind, id, name, handle, iFollow, followsMe: false, isMe: false }]
}

const PAGE = 20

type Wanted = { list?: string; q?: string; before?: string }

export function followPage(
  world: World,
  viewer: Person,
  person: Person,
  { list = '', q = '', before }: Wanted,
): FollowPage {
  const lists = listsOf(world, viewer, person)
  const text = q.trim().replace(/^@/, '').toLowerCase()
  const all = (lists[list as FollowList] ?? lists.followers)
    .flatMap((one) => followed(world, viewer, one))
    .filter(({ name, handle = '' }) => `${name} ${handle}`.toLowerCase().includes(text))
  const from = before ? all.findIndex(({ id }) => id === before) + 1 : 0
  const items = all.slice(from, from + PAGE)
  return { items, nextBefore: from + PAGE < all.length ? (items.at(-1)?.id ?? null) : null }
}

export function companyPage(
  world: World,
  viewer: Person,
  handle: string,
  before?: string,
): CompanyPage {
  const company = companyCalled(world, handle)
  if (!company || !isPublic(company)) return refuse(404, 'COMPANY_PAGE_NOT_FOUND')
  const whom = { kind: 'company', id: company.id } as const
  const shoutouts = postsSeenBy(world, viewer).filter(({ content }) =>
    extractMentions(content).includes(company.handle),
  )
  const role = company.members.find(({ personId }) => personId === viewer.id)?.role
  return {
    company: {
      id: company.id,
      name: company.name,
      handle: company.handle,
      bio: company.bio,
      website: company.website,
      since: company.since,
    },
    people: peopleSeenBy(world, viewer).flatMap(({ id, record }) =>
      record.work?.company.id === company.id && record.handle
        ? {
            id,
            handle: record.handle,
            avatar: record.avatar_url,
            title: record.job_title,
            name: record.full_name ?? 'Somebody',
          }
        : [],
    ),
    shoutouts: shoutouts.length,
    followers: followersOf(world, whom).length,
    iFollow: follows(world, viewer.id, whom),
    canEdit: role === 'admin',
    posts: pageOf(world, viewer, shoutouts, before),
  }
}
