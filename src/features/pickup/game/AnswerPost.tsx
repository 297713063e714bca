import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import type { PickupPost } from '@/core/api/records/pickup'
import type { MyTeam } from '@/core/api/records/team'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { openTeam } from '@/entities/team/openTeam'
import { myTeamsQuery } from '@/entities/team/queries'
import { canManageSquad, PICKUP_MESSAGE_MAX, formatKes } from '@/rules'

import { browseGames, isForTeam, isOpen, isPaidByMpesa } from './looks'
import type { PickupMoves } from './usePickupMoves'

type AnswerPostProps = { p: PickupPost; moves: PickupMoves }

/** For somebody who hasn’t answered yet. */
export function AnswerPost({ p, moves }: AnswerPostProps) {
  if (isOpen(p)) {
    return isForTeam(p) ? <AskToJoin p={p} moves={moves} /> : <Invite p={p} moves={moves} />
  }
  return (
    <>
      <Card>
        <Text style={type.body}>{`This post is ${p.status}.`}</Text>
      </Card>
      <Button variant="secondary" title="Browse other games" onPress={browseGames} />
    </>
  )
}

function AskToJoin({ p, moves }: AnswerPostProps) {
  const [message, setMessage] = useKeptText(`message ${p.id}`)
  const { data } = useQuery(myTeamsQuery)
  const own = data?.teams.find(({ id, myRole }) => id === p.team?.id && myRole !== 'guest')
  if (own) return <OwnTeam {...own} />
  const way = isPaidByMpesa(p) ? ' by M-Pesa' : ', paid at the pitch'
  const fee = p.feePerPlayer ? ` If accepted, the fee is ${formatKes(p.feePerPlayer)}${way}.` : ''
  return (
    <Card style={styles.card}>
      <Heading>Want in?</Heading>
      <Prose style={type.bodyS}>{`The captain sees your name, score band and stats.${fee}`}</Prose>
      <Field
        label="Message to the captain (optional)"
        placeholder="e.g. I keep goal, free Saturday"
        maxLength={PICKUP_MESSAGE_MAX}
        value={message}
        onChangeText={setMessage}
      />
      <Button
        title="🙋 Ask to join"
        loading={moves.busy}
        onPress={() => void moves.answer(message)}
      />
    </Card>
  )
}

/** Who is in the squad needs no place from outside it. */
const OwnTeam = ({ id, name }: Pick<MyTeam, 'id' | 'name'>) => (
  <Card style={styles.card}>
    <Heading>This is your team’s game</Heading>
    <Text style={type.bodyS}>You needn’t ask: say on your team’s page whether you’re in.</Text>
    <Button variant="secondary" title={`Open ${name}`} onPress={() => openTeam(id)} />
  </Card>
)

function Invite({ p, moves }: AnswerPostProps) {
  const teams = useQuery(myTeamsQuery)
  const [message, setMessage] = useKeptText(`message ${p.id}`)
  const [chosen, setChosen] = useState<string>()
  const invite = (teamId: string) => {
    setChosen(teamId)
    void moves.answer(message, teamId)
  }
  return (
    <LoadState query={teams}>
      {(mine) => {
        const inviting = mine.teams.filter(
          ({ myRole, sport }) => canManageSquad(myRole) && sport === p.sport,
        )
        if (inviting.length === 0) {
          return (
            <Card>
              <Text style={type.body}>
                {`Only a captain or vice-captain of a ${p.sport} team can invite this player.`}
              </Text>
            </Card>
          )
        }
        return (
          <Card style={styles.card}>
            <Heading>{`Invite ${p.poster.name} to play`}</Heading>
            <Field
              label="Message (optional)"
              placeholder="e.g. Play with us Saturday?"
              maxLength={PICKUP_MESSAGE_MAX}
              value={message}
              onChangeText={setMessage}
            />
            {inviting.map(({ id, name }) => (
              <Button
                key={id}
                title={`Invite to ${name}`}
                loading={moves.busy && chosen === id}
                disabled={moves.busy}
                onPress={() => invite(id)}
              />
            ))}
          </Card>
        )
      }}
    </LoadState>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
