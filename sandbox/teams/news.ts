import { sendNotice, tellApps, type Push } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import type { StoredMember, StoredTeam } from './records'
import { activeMembers } from './teams'

const routeTo = ({ id }: StoredTeam) => `/team/${id}`

/** A push that opens the team's page. */
export const notifyOf = (sandbox: Sandbox, team: StoredTeam, personId: string, push: Push) =>
  sendNotice(sandbox, personId, { ...push, route: routeTo(team) })

/** The same to several of its people: those of them who have an account. */
export function notifyAll(
  sandbox: Sandbox,
  team: StoredTeam,
  members: readonly Pick<StoredMember, 'personId'>[],
  push: Push,
) {
  for (const { personId } of members) if (personId) notifyOf(sandbox, team, personId, push)
}

/** Has open apps read the team again: those of the squad, and of others whom it concerns. */
export function tellSquad(sandbox: Sandbox, team: StoredTeam, ...others: string[]) {
  const squad = activeMembers(team).flatMap(({ personId }) => personId ?? [])
  for (const id of new Set([...squad, ...others])) tellApps(sandbox, id, routeTo(team))
}
