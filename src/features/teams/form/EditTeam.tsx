import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'

import type { Team } from '@/core/api/records/team'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { useHandle } from '@/entities/handle/useHandle'
import { teamQuery } from '@/entities/team/queries'

import { HANDLE_CHECK, TeamFields } from './TeamFields'
import { isNamed, missingIn } from './teamForm'
import { useEditTeam } from './useEditTeam'

/** Lets those who manage a team change what it says of itself. */
export function EditTeam() {
  const { teamId } = useLocalSearchParams<{ teamId: string }>()
  const team = useQuery(teamQuery(teamId))
  return <LoadState query={team}>{(loaded) => <EditForm team={loaded} />}</LoadState>
}

function EditForm({ team }: { team: Team }) {
  const { form, edit, save, hasChanges, busy, error } = useEditTeam(team)
  const handle = useHandle({ typed: form.handle, checkedAt: HANDLE_CHECK, own: team.handle })
  const whenInFront = useWhenInFront()
  return (
    <BarPage>
      <BarContent locked={busy}>
        <TeamFields form={form} change={edit} handle={handle} team={team} />
      </BarContent>
      <BottomBar>
        {hasChanges ? <ErrorText>{error}</ErrorText> : null}
        <Missing>
          {error && !hasChanges ? 'Your changes are saved.' : missingIn(form, handle.text)}
        </Missing>
        <Button
          title="Save changes"
          loading={busy}
          disabled={!hasChanges || !isNamed(form) || !handle.handle || handle.isTaken}
          onPress={() => void save(() => whenInFront(() => safeBack('/teams')))}
        />
      </BottomBar>
    </BarPage>
  )
}
