import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import type { Team } from '@/core/api/records/team'
import { haptics } from '@/core/device/haptics'
import { formatDate } from '@/core/format/dates'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'
import { useJoinRequest } from '@/entities/team/useJoinRequest'
import { useTeamInvite } from '@/entities/team/useTeamInvite'
import { TEAM_JOIN_NOTE_MAX } from '@/rules'

import { isFull } from '../squad/squad'

/** The way into a team, for whoever isn’t in it: as far as they have come on it. */
export function JoinTeamCard({ team }: { team: Team }) {
  const { id, name, myRequest, acceptsRequests } = team
  const { change, busy, error } = useChange('team', id)
  const form = `message ${id}` as const
  const [note, setNote] = useKeptText(form)
  const answerInvite = useTeamInvite()
  const { ask, withdraw } = useJoinRequest()
  const [hasAnswered, setHasAnswered] = useState(false)
  const run = (work: () => Promise<unknown>) =>
    void change(async () => {
      await work()
      haptics.success()
    })
  const join = (memberId: string) => {
    setHasAnswered(true)
    run(() => answerInvite(memberId, 'accept'))
  }

  const request = () =>
    run(async () => {
      await ask(id, note)
      await forgetForm(form)
    })

  if (myRequest?.status === 'invited') {
    const { memberId } = myRequest
    return (
      <Card style={[styles.card, styles.invited]}>
        <Caption color={colors.forest}>YOU’RE INVITED</Caption>
        <Text style={type.body}>{`The captain has already invited you to ${name}.`}</Text>
        <Button title="Join team" loading={busy} onPress={() => join(memberId)} />
        {/* Why somebody couldn’t ask is settled with the invitation. */}
        <ErrorText>{hasAnswered ? error : null}</ErrorText>
      </Card>
    )
  }
  if (myRequest) {
    const { requestedAt } = myRequest
    const asked = requestedAt ? ` · asked ${formatDate(requestedAt)}` : ''
    return (
      <Card style={styles.card}>
        <Caption color={colors.warning}>⏳ REQUEST SENT</Caption>
        <Text style={type.body}>
          {`Waiting for the captain to approve${asked}. We’ll notify you.`}
        </Text>
        <Button
          variant="secondary"
          title="Withdraw request"
          loading={busy}
          onPress={() => run(() => withdraw(id))}
        />
        <ErrorText>{error}</ErrorText>
      </Card>
    )
  }
  if (!acceptsRequests) return <ErrorText>{error}</ErrorText>
  return (
    <Card style={styles.card}>
      <Heading>{`Want to play for ${name}?`}</Heading>
      <Text style={type.bodyS}>
        {isFull(team)
          ? 'The squad is full right now — the captain can still approve you if a spot opens.'
          : 'Send a request and the captain will approve you.'}
      </Text>
      <Fields>
        <Field
          label="Note to the captain (optional)"
          placeholder="e.g. Left back, free Wednesday evenings"
          maxLength={TEAM_JOIN_NOTE_MAX}
          value={note}
          onChangeText={setNote}
        />
        <Button title="🙋 Ask to join" loading={busy} onPress={request} />
        <ErrorText>{error}</ErrorText>
      </Fields>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  invited: { backgroundColor: colors.forestTint },
})
