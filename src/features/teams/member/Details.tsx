import { useState } from 'react'

import type { TeamMember } from '@/core/api/records/team'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Locked } from '@/core/ui/locked'
import { POSITIONS } from '@/entities/team/sports'
import { TEAM_POSITION_MAX } from '@/rules'

import type { MemberChanges } from './useMember'

type DetailsProps = {
  member: TeamMember
  sport: string
  changes: MemberChanges
  onSaved: () => void
}

/** The shirt that somebody wears, and where they play. */
export function Details({ member, sport, changes, onSaved }: DetailsProps) {
  // Null until they are touched: then they show what others change, too.
  const [typedShirt, setShirt] = useState<string | null>(null)
  const [typedPosition, setPosition] = useState<string | null>(null)
  const shirt = typedShirt ?? String(member.jerseyNumber ?? '')
  const position = typedPosition ?? member.position ?? ''
  const isWrong = shirt !== '' && !/^\d{1,2}$/.test(shirt)
  const positions = POSITIONS[sport] ?? []

  const save = () => {
    const jerseyNumber = shirt === '' ? null : Number(shirt)
    const where = position.trim() || null
    const body = { jersey_number: jerseyNumber, position: where }
    void changes.update(body, { jerseyNumber, position: where }, onSaved)
  }
  return (
    <Fields>
      <Locked value={changes.busy}>
        <Field
          label="Jersey number"
          placeholder="e.g. 10"
          keyboardType="number-pad"
          maxLength={2}
          error={isWrong ? '0–99' : undefined}
          value={shirt}
          onChangeText={setShirt}
        />
        {positions.length > 0 ? (
          <Choices
            label="Position"
            values={positions}
            labelOf={(one) => one}
            selected={position}
            onPick={(one) => setPosition(one === position ? '' : one)}
          />
        ) : null}
        <Field
          label="Or type a position"
          placeholder="e.g. Left back"
          maxLength={TEAM_POSITION_MAX}
          value={position}
          onChangeText={setPosition}
        />
      </Locked>
      <Button title="Save" loading={changes.busy} disabled={isWrong} onPress={save} />
    </Fields>
  )
}
