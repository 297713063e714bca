import { useState } from 'react'

import type { League } from '@/core/api/records/league'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { HandleField } from '@/entities/person/HandleField'
import { normalizeTeamHandle } from '@/rules'

import { useLeagueChange } from '../useLeagueChange'

const SHORTEST = 3

export function InviteTeam({ league }: { league: League }) {
  const { id, sport, format, teams, invites, requests } = league
  const { post, busy, error } = useLeagueChange(id)
  const [typed, setTyped] = useState('')
  const isWhole = typed.trim().replace(/^@/, '').trim().length >= SHORTEST

  const invite = () =>
    post(
      '/invites',
      { team_handle: typed.trim() },
      {
        isDone: (now) => now.invites.some(({ handle }) => handle === normalizeTeamHandle(typed)),
        after: () => setTyped((now) => (now === typed ? '' : now)),
      },
    )
  return (
    <>
      <HandleField
        kind="team"
        label={`Team name or @handle (${format} ${sport})`}
        hint="Start typing — public teams show up as you type."
        filter={{ sport, format }}
        exclude={[...teams, ...invites, ...requests].map((team) => team.id)}
        value={typed}
        onChange={setTyped}
      />
      <ErrorText>{error}</ErrorText>
      <Button
        variant="secondary"
        title="Send invite"
        loading={busy}
        disabled={!isWhole}
        onPress={() => void invite()}
      />
    </>
  )
}
