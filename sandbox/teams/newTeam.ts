import type { StoredMember, StoredTeam } from './records'

/** What a team says of itself. */
export type Identity = Pick<
  StoredTeam,
  'name' | 'handle' | 'sport' | 'format' | 'homeArea' | 'visibility'
>

/** A team to which nothing has happened yet. */
export const newTeam = (
  identity: Identity & { id: string },
  members: StoredMember[],
): StoredTeam => ({
  ...identity,
  members,
  requests: new Map(),
  turnedDown: new Map(),
  former: new Map(),
  polls: [],
  handleChangedAt: null,
  formerHandles: [],
})
