import { useState } from 'react'
import { Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api } from '@/core/api/client'
import type { FreeAgentCard } from '@/core/api/records/pickup'
import { useFirstReply } from '@/core/cache/useFirstReply'
import { forgetForm } from '@/core/forms/keptForms'
import { useRecentEdits } from '@/core/forms/useKeptEdits'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { LoadState } from '@/core/ui/LoadState'
import { type } from '@/core/ui/theme'
import { PLAYED_SPORTS, sportName } from '@/entities/team/sports'
import { PLAYER_AVAILABILITY_MAX, PLAYER_BIO_MAX, PLAYER_MAX_SPORTS } from '@/rules'

import { Level, Positions, toggled } from '../player'
import { ownCardQuery } from '../queries'
import { cardBody, cardForm, positionsOf, type CardForm } from './cardForm'

/** What a player tells captains of themselves, and whether these find it. */
export function FreeAgentScreen() {
  const card = useFirstReply(ownCardQuery)
  return <LoadState query={card}>{(known) => <PlayerForm card={known} />}</LoadState>
}

const VISIBLE = 'Visible to teams'
const HIDDEN = 'Hidden'

function PlayerForm({ card }: { card: FreeAgentCard | null }) {
  const whenInFront = useWhenInFront()
  const { change, busy, error } = useChange('pickup')
  const [start] = useState(() => cardForm(card))
  const [form, setForm] = useState(start)
  const isChanged = form !== start
  useRecentEdits('player', isChanged ? form : null, setForm)
  const edit = (part: Partial<CardForm>) => setForm((now) => ({ ...now, ...part }))
  const save = () =>
    change(
      async () => {
        await api('PUT', '/free-agent', cardBody(form))
        await forgetForm('player')
      },
      () => whenInFront(() => safeBack('/teams')),
    )
  return (
    <BarPage>
      <BarContent locked={busy}>
        <Text style={type.body}>
          Captains looking for players can find you. They see your first name, initial and score
          band — never your number.
        </Text>
        <Choices
          values={[VISIBLE, HIDDEN]}
          labelOf={String}
          selected={form.discoverable ? VISIBLE : HIDDEN}
          onPick={(choice) => edit({ discoverable: choice === VISIBLE })}
        />
        <Choices
          label="Sports"
          values={PLAYED_SPORTS}
          labelOf={sportName}
          selected={form.sports}
          onPick={(sport) => {
            const sports = toggled(form.sports, sport, PLAYER_MAX_SPORTS)
            if (sports.length > 0) edit({ sports })
          }}
        />
        <Positions
          label="Positions"
          offered={positionsOf(form.sports)}
          chosen={form.positions}
          onChange={(positions) => edit({ positions })}
        />
        <Level value={form.skillLevel} onChange={(skillLevel) => edit({ skillLevel })} />
        <Field
          label="Areas you play in"
          placeholder="e.g. Westlands, Kasarani"
          value={form.areas}
          onChangeText={(areas) => edit({ areas })}
        />
        <Field
          label="When you’re free"
          placeholder="e.g. Weekday evenings, weekends"
          maxLength={PLAYER_AVAILABILITY_MAX}
          value={form.availability}
          onChangeText={(availability) => edit({ availability })}
        />
        <Field
          multiline
          label="About you (optional)"
          maxLength={PLAYER_BIO_MAX}
          value={form.bio}
          onChangeText={(bio) => edit({ bio })}
        />
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        {isChanged ? <Text style={type.caption}>Not saved yet.</Text> : null}
        <Button title="Save profile" loading={busy} onPress={() => void save()} />
      </BottomBar>
    </BarPage>
  )
}
