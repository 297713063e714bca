import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import type { Slot } from '@/core/api/records/challenge'
import { inDays, inHours } from '@/core/format/figures'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptText } from '@/core/forms/useKeptText'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { TeamHandleField } from '@/entities/person/HandleField'
import {
  CHALLENGE_AREA_MAX,
  COST_SPLITS,
  DIRECT_CHALLENGE_TTL_MS,
  type LocationPreference,
  normalizeTeamHandle,
  OPEN_CHALLENGE_TTL_MS,
} from '@/rules'

import { COST_SPLIT_LABEL } from '../looks'
import { Message, Send, Times, Where } from './fields'
import { useSendChallenge } from './useSendChallenge'

type FirstChallengeProps = {
  /** For any team, not for one. */
  isOpen: boolean
  teamId?: string
  opponent?: string
}

/** Asks another team, or any, for a match. */
export function FirstChallenge({ isOpen, teamId, opponent: asked = '' }: FirstChallengeProps) {
  const whenInFront = useWhenInFront()
  const [opponent, setOpponent] = useState(asked)
  const [slots, setSlots] = useState<Slot[]>([])
  const [where, setWhere] = useState<LocationPreference>('neutral')
  const [costSplit, setCostSplit] = useState<(typeof COST_SPLITS)[number]>('fifty_fifty')
  const [area, setArea] = useState('')
  const formName = `challenge ${teamId} ${isOpen ? 'any' : asked}` as const
  const [message, setMessage] = useKeptText(formName)
  const { send, ...action } = useSendChallenge(formName)

  const submit = () =>
    send(
      {
        type: isOpen ? 'open' : 'direct',
        ...(isOpen ? {} : { opponent_handle: opponent, location_preference: where }),
        team_id: teamId,
        slots,
        cost_split: costSplit,
        preferred_area: area.trim() || undefined,
        message: message.trim() || undefined,
      },
      (id) => {
        void forgetForm(formName)
        whenInFront(() => router.replace({ pathname: '/challenge/[id]', params: { id } }))
      },
    )
  return (
    <BarPage>
      <BarContent locked={action.busy}>
        <Heading size="h1">{isOpen ? 'Open challenge' : 'Challenge a team'}</Heading>
        {isOpen ? (
          <Prose style={type.body}>
            {`Any team can ask to play you. You choose who. One open challenge at a time; it stays up for ${inDays(OPEN_CHALLENGE_TTL_MS)}.`}
          </Prose>
        ) : (
          <TeamHandleField
            label="Opponent"
            hint="Start typing their team name or @handle."
            excludeTeamId={teamId}
            value={opponent}
            onChange={setOpponent}
          />
        )}
        <Times slots={slots} onChange={setSlots} />
        {isOpen ? null : <Where value={where} onChange={setWhere} />}
        <Heading>Pitch cost</Heading>
        <Choices
          values={COST_SPLITS}
          labelOf={(key) => COST_SPLIT_LABEL[key] ?? key}
          selected={costSplit}
          onPick={setCostSplit}
        />
        <Field
          label="Area (optional)"
          placeholder="e.g. Kasarani"
          maxLength={CHALLENGE_AREA_MAX}
          value={area}
          onChangeText={setArea}
        />
        <Message value={message} onChange={setMessage} placeholder="e.g. Rematch from October?" />
      </BarContent>
      <Send
        title={isOpen ? 'Post open challenge' : 'Send challenge'}
        slots={slots}
        missing={!isOpen && !normalizeTeamHandle(opponent) && 'Pick your opponent.'}
        action={action}
        onPress={() => void submit()}
      >
        {isOpen ? null : (
          <Prose style={styles.until}>
            {`They have ${inHours(DIRECT_CHALLENGE_TTL_MS)} to accept, counter or decline.`}
          </Prose>
        )}
      </Send>
    </BarPage>
  )
}

const styles = StyleSheet.create({ until: { ...type.caption, textAlign: 'center' } })
