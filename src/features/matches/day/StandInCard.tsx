import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { api, at } from '@/core/api/client'
import type { Match, MatchPlayer } from '@/core/api/records/match'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { tell } from '@/core/ui/dialog'
import { FieldRow } from '@/core/ui/FieldRow'
import { Heading } from '@/core/ui/Heading'
import { Notice } from '@/core/ui/Notice'
import { font, space, type } from '@/core/ui/theme'
import { canManageSquad } from '@/rules'

import { PlayerPicker } from '../PlayerPicker'
import { useSteps, type Step } from '../useSteps'

type StandIn = { name: string; handle: string } | null | undefined

/** Lets a captain have somebody else run the match for their side, and tells that person. */
export function StandInCard({ match }: { match: Match }) {
  if (match.iAmStandIn) {
    return (
      <Notice
        tone="forest"
        caption="📋 YOU’RE STAND-IN CAPTAIN"
        text="For this match you can check players in, kick off, log goals, cards and subs, and enter the result."
      />
    )
  }
  return match.canAppointStandIn ? <Appointment match={match} /> : null
}

function Appointment({ match: { id, mySide, standIns, squads } }: { match: Match }) {
  const side = mySide ?? 'home'
  const standIn = standIns?.[side]
  const [isPicking, setIsPicking] = useState(false)
  const steps = useSteps(id)
  const busy = steps.isRunning('stand-in')

  const save = async (step: Step) => {
    const problem = await steps.run('stand-in', step, () => setIsPicking(false))
    if (problem) await tell('Couldn’t update stand-in', problem)
  }
  const appoint = ({ memberId, handle }: MatchPlayer) =>
    save({
      send: () => api('POST', at`/matches/${id}/stand-in`, { member_id: memberId }),
      isDone: (match) => match.standIns?.[side]?.handle === handle,
    })
  const remove = () =>
    save({
      send: () => api('DELETE', at`/matches/${id}/stand-in`),
      isDone: (match) => !match.standIns?.[side],
    })

  // Captains run it anyway, and whoever has no account can't.
  const candidates = squads[side].filter(({ role, handle }) => handle && !canManageSquad(role))
  return (
    <Card style={styles.card}>
      {isPicking && !standIn ? (
        <Picking
          candidates={candidates}
          busy={busy}
          onAppoint={(player) => void appoint(player)}
          onCancel={() => setIsPicking(false)}
        />
      ) : (
        <>
          <Heading>Stand-in captain</Heading>
          {standIn ? <Appointed standIn={standIn} /> : <Offer hasNobody={!candidates.length} />}
          {standIn ? (
            <Button
              variant="secondary"
              title="Remove stand-in"
              loading={busy}
              onPress={() => void remove()}
            />
          ) : (
            <Button
              variant="secondary"
              title="Appoint a stand-in"
              disabled={candidates.length === 0}
              onPress={() => setIsPicking(true)}
            />
          )}
        </>
      )}
    </Card>
  )
}

const Appointed = ({ standIn }: { standIn: NonNullable<StandIn> }) => (
  <Text style={type.body}>
    <Text style={styles.name}>
      {[standIn.name, standIn.handle && `@${standIn.handle}`].filter(Boolean).join(' ')}
    </Text>
    {' is running match day for this game — check-ins, events and the result.'}
  </Text>
)

const Offer = ({ hasNobody }: { hasNobody: boolean }) => (
  <>
    <Text style={type.bodyS}>
      Can’t make it, or want someone else on stats? Let a squad member run match day for this game.
    </Text>
    {hasNobody ? <Text style={type.caption}>Add players to your squad first.</Text> : null}
  </>
)

type PickingProps = {
  candidates: MatchPlayer[]
  busy: boolean
  onAppoint: (player: MatchPlayer) => void
  onCancel: () => void
}

function Picking({ candidates, busy, onAppoint, onCancel }: PickingProps) {
  const [picked, setPicked] = useState<string | null>(null)
  const player = candidates.find(({ memberId }) => memberId === picked)
  return (
    <>
      <PlayerPicker
        title="Who keeps the stats?"
        hint="They can log events and enter the result for this match only. You can remove them any time."
        players={candidates}
        selected={picked}
        onSelect={setPicked}
      />
      <FieldRow>
        <Button variant="secondary" title="Cancel" onPress={onCancel} />
        <Button
          title="Make stand-in"
          style={styles.narrow}
          disabled={!player}
          loading={busy}
          onPress={() => player && onAppoint(player)}
        />
      </FieldRow>
    </>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  name: { fontFamily: font.semibold },
  narrow: { paddingHorizontal: space.sm },
})
