import { router } from 'expo-router'

import type { Post } from '@/core/api/records/post'
import { openPerson } from '@/entities/person/openHandle'
import { openTeam } from '@/entities/team/openTeam'

/** In whose name a post stands: a team’s, or its author’s. */
export const whoPosted = ({ team, author }: Pick<Post, 'team' | 'author'>) => team ?? author

export function openWhoPosted({ team, author }: Post) {
  if (team) openTeam(team.id)
  else if (author.handle) openPerson(author.handle)
}

export const openPost = (id: string) => router.push({ pathname: '/post/[id]', params: { id } })
