import type { MyTeam } from '@/core/api/records/team'
import { useT } from '@/core/i18n/language'
import { Choices } from '@/core/ui/Choices'
import { Notice } from '@/core/ui/Notice'

type TeamChoiceProps = {
  /** Those that the person may book for. */
  teams: MyTeam[]
  /** The team in use. */
  teamId?: string
  onChange: (teamId?: string) => void
}

/** Whom a pitch is for; nothing for people without a team to lead. */
export function TeamChoice({ teams, teamId, onChange }: TeamChoiceProps) {
  const t = useT()
  if (teams.length === 0) return null
  return (
    <Choices
      label={t('Booking for')}
      values={[null, ...teams.map(({ id }) => id)]}
      labelOf={(id) => {
        const team = teams.find((one) => one.id === id)
        return team ? `👥 ${team.name}` : t('Just me')
      }}
      selected={teamId ?? null}
      onPick={(id) => onChange(id ?? undefined)}
      caption={teamId && t('Your squad gets an “Are you in?” poll for this game.')}
    />
  )
}

/** Where the team was settled before: two teams meet. */
export const ChallengeNote = ({ team }: { team?: MyTeam }) => (
  <Notice tone="forest" text={`⚔️ Booking for your challenge${team ? ` · ${team.name}` : ''}.`} />
)
