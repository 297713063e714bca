import type { Team } from '@/core/api/records/team'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { OwnHandleField } from '@/entities/handle/OwnHandleField'
import type { Handle } from '@/entities/handle/useHandle'
import { TEAM_VISIBILITY_OPTIONS } from '@/entities/team/looks'
import { sportName } from '@/entities/team/sports'
import {
  SPORT_FORMATS,
  TEAM_AREA_MAX,
  TEAM_NAME_LENGTH,
  TEAM_SPORTS,
  type TeamSport,
} from '@/rules'

import type { TeamForm } from './teamForm'

type TeamFieldsProps = {
  form: TeamForm
  change: (part: Partial<TeamForm>) => void
  handle: Handle
  /** The team as it is, unless it is a new one. */
  team?: Team
}

/** Where the server tells whether a team can have a handle. */
export const HANDLE_CHECK = '/teams/handle-available'

/** The same questions for a new team and for one that changes. */
export function TeamFields({ form, change, handle, team }: TeamFieldsProps) {
  const { sport: sportLock, format: formatLock, handle: handleLock } = team?.editLocks ?? {}
  const pickSport = (sport: TeamSport) =>
    change({ sport, format: team?.sport === sport ? team.format : SPORT_FORMATS[sport][0] })
  const visibility = TEAM_VISIBILITY_OPTIONS.find(({ key }) => key === form.visibility)

  return (
    <>
      <Fields>
        <Field
          label="Team name"
          placeholder={team ? undefined : 'e.g. Kilimani Comets FC'}
          autoFocus={!team}
          maxLength={TEAM_NAME_LENGTH[1]}
          value={form.name}
          onChangeText={(name) => change({ name })}
        />
        <OwnHandleField
          kind="t"
          handle={handle}
          placeholder={team ? undefined : 'kilimani_comets_fc'}
          locked={handleLock?.reason}
          onChange={(text) => change({ handle: text })}
        />
      </Fields>
      <Choices
        label="Sport"
        values={TEAM_SPORTS}
        labelOf={sportName}
        selected={form.sport}
        isOff={(sport) => Boolean(sportLock) && sport !== team?.sport}
        caption={sportLock ? `🔒 ${sportLock.reason}` : undefined}
        onPick={pickSport}
      />
      <Choices
        label="Format"
        values={SPORT_FORMATS[form.sport]}
        labelOf={(format) => format}
        selected={form.format}
        isOff={(format) => Boolean(formatLock) && format !== team?.format}
        caption={formatLock && !sportLock ? `🔒 ${formatLock.reason}` : undefined}
        onPick={(format) => change({ format })}
      />
      <Field
        label="Home area (optional)"
        placeholder="e.g. Kilimani"
        maxLength={TEAM_AREA_MAX}
        value={form.homeArea}
        onChangeText={(homeArea) => change({ homeArea })}
      />
      <Choices
        label="Who can see your team?"
        values={TEAM_VISIBILITY_OPTIONS.map(({ key }) => key)}
        labelOf={(key) => TEAM_VISIBILITY_OPTIONS.find((one) => one.key === key)?.label ?? key}
        selected={form.visibility}
        caption={visibility?.hint}
        onPick={(key) => change({ visibility: key })}
      />
    </>
  )
}
