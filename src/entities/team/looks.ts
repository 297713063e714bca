import type { TeamDiscoveryItem } from '@/core/api/records/team'
import { unbroken } from '@/core/format/lines'
import { capitalised } from '@/core/format/names'
import { colors } from '@/core/ui/theme'
import { wordsFor } from '@/core/wordsFor'
import type { PollResponse, TeamRole, TeamVisibility } from '@/rules'

export const ROLE_LABEL: Readonly<Record<TeamRole, string>> = {
  captain: 'Captain',
  vice_captain: 'Vice-captain',
  player: 'Player',
  substitute: 'Sub',
  guest: 'Guest',
}
export const roleLabel = wordsFor(ROLE_LABEL, capitalised)

/** Who finds a team, and sees its squad. In the order to offer. */
export const TEAM_VISIBILITY_OPTIONS: readonly {
  key: TeamVisibility
  label: string
  hint: string
}[] = [
  { key: 'public', label: 'Public', hint: 'Anyone can find your team and see the squad.' },
  {
    key: 'semi_open',
    label: 'Semi-open',
    hint: 'Anyone can find your team; only members see the squad.',
  },
  { key: 'private', label: 'Private', hint: 'Invite-only. Hidden from search.' },
]

/** How its matches went: "3W 1D 0L". */
export const recordText = ({ played, won, drawn, lost }: TeamDiscoveryItem['record']) =>
  played > 0 ? unbroken(`${won}W ${drawn}D ${lost}L`) : 'New team'

/** Whether somebody will play, in the order to offer. */
export const ANSWER: Readonly<Record<PollResponse, { label: string; color: string }>> = {
  available: { label: '✅ In', color: colors.success },
  maybe: { label: '🤔 Maybe', color: colors.warning },
  unavailable: { label: '❌ Out', color: colors.error },
}
