import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { Text } from 'react-native'

import type { Match } from '@/core/api/records/match'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { opponentOf } from '@/entities/match/looks'
import { matchQuery } from '@/entities/match/queries'

import { EVENTS } from '../events'
import { PlayerPicker } from '../PlayerPicker'
import { useSteps } from '../useSteps'
import { needsFirst, playersOf, WORDS, type Draft } from './draft'
import { useLogEvent } from './useLogEvent'

/** Writes one thing that has happened into a match's log: for a goal, with one more tap. */
export function LogEvent() {
  const { id, type: kind } = useLocalSearchParams<{ id: string; type: string }>()
  const match = useQuery(matchQuery(id))
  const title = EVENTS.find((event) => event.type === kind)?.title ?? 'Event'
  return (
    <>
      <Stack.Screen options={{ title }} />
      <LoadState query={match}>{(data) => <Form match={data} title={title} />}</LoadState>
    </>
  )
}

const DAYS_OUT = [3, 7, 14, 28, 56]
const daysLabel = (days: number) => (days < 14 ? `${days} days` : `${days / 7} weeks`)

function Form({ match, title }: { match: Match; title: string }) {
  const { type: kind, minute = '' } = useLocalSearchParams<{ type: string; minute?: string }>()
  const [draft, setDraft] = useState<Draft>({
    type: kind,
    side: match.mySide ?? 'home',
    player: null,
    related: null,
    minute,
    daysOut: 7,
  })
  const edit = (change: Partial<Draft>) => setDraft({ ...draft, ...change })
  const steps = useSteps(match.id)
  const log = useLogEvent(match)
  const whenInFront = useWhenInFront()
  const save = () =>
    steps.run('save', { send: () => log(draft) }, () => {
      showToast(`${title} saved`)
      whenInFront(() => safeBack('/teams'))
    })

  const { side } = draft
  const isTaggable = side === 'home' || match.away !== null
  const isRequired = isTaggable && needsFirst(kind)
  const isMissing =
    isRequired && (draft.player === null || (kind === 'sub' && draft.related === null))
  return (
    <BarPage>
      <BarContent locked={steps.isRunning('save')}>
        <Choices
          label={kind === 'own_goal' ? 'Whose player scored the own goal?' : 'Which team?'}
          values={['home', 'away'] as const}
          labelOf={(one) => (one === 'home' ? match.home.name : opponentOf(match))}
          selected={side}
          onPick={(one) => edit({ side: one, player: null, related: null })}
        />
        {isTaggable ? (
          <Players match={match} draft={draft} isRequired={isRequired} edit={edit} />
        ) : (
          <Text style={type.bodyS}>
            {`${opponentOf(match)} isn’t on ZUVO, so their players can’t be tagged.`}
          </Text>
        )}
        {kind === 'injury' ? (
          <Choices
            label="Expected time out"
            values={DAYS_OUT}
            labelOf={daysLabel}
            selected={draft.daysOut}
            onPick={(daysOut) => edit({ daysOut })}
          />
        ) : null}
        <Field
          label="Minute"
          keyboardType="number-pad"
          maxLength={3}
          value={draft.minute}
          onChangeText={(text) => edit({ minute: text.replaceAll(/\D/g, '') })}
        />
      </BarContent>
      <BottomBar>
        <ErrorText>{steps.error}</ErrorText>
        <Missing>
          {isMissing && (kind === 'sub' ? 'Pick who comes on and who goes off.' : 'Pick a player.')}
        </Missing>
        <Button
          title={`Save ${title.toLowerCase()}`}
          disabled={isMissing}
          loading={steps.isRunning('save')}
          onPress={() => void save()}
        />
      </BottomBar>
    </BarPage>
  )
}

type PlayersProps = {
  match: Match
  draft: Draft
  isRequired: boolean
  edit: (change: Partial<Draft>) => void
}

function Players({ match, draft, isRequired, edit }: PlayersProps) {
  const { type: kind, player, related } = draft
  const players = playersOf(match, draft.side)
  const words = WORDS[kind]
  return (
    <>
      <PlayerPicker
        title={words?.first ?? 'Which player?'}
        hint={
          isRequired
            ? 'Tap the player to tag them.'
            : 'Tag the player — it counts towards their stats and MVP.'
        }
        players={players}
        selected={player}
        onSelect={(picked) =>
          edit({ player: picked, related: picked === related ? null : related })
        }
        none={isRequired ? undefined : 'Not listed / don’t know'}
      />
      {words?.second ? (
        <PlayerPicker
          title={words.second}
          players={players.filter(({ memberId }) => memberId !== player)}
          selected={related}
          onSelect={(picked) => edit({ related: picked })}
          none={kind === 'goal' ? 'No assist' : undefined}
        />
      ) : null}
    </>
  )
}
