import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { JoinRequest, Team } from '@/core/api/records/team'
import { readAgain } from '@/core/cache/readAgain'
import { haptics } from '@/core/device/haptics'
import { formatDate } from '@/core/format/dates'
import { AnswerButtons, type Answer } from '@/core/ui/AnswerButtons'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { teamQuery } from '@/entities/team/queries'

import { isFull } from '../squad/squad'

/** Who would like to play for the team, for those who decide on it; nothing while there is nobody. */
export function JoinRequestsSection({ team }: { team: Team }) {
  const { id, requests } = team
  const { change, busy, error } = useChange('team', id)
  const client = useQueryClient()
  const sendOnce = useSendOnce()

  const decide = (requestId: string, answer: Answer) => {
    const decision = answer === 'accept' ? 'approve' : 'decline'
    return change(async () => {
      await sendOnce({
        what: { requestId, decision },
        send: () => api('POST', at`/teams/${id}/join-requests/${requestId}/${decision}`),
        find: async () => {
          const now = await readAgain(client, teamQuery(id))
          return now.requests.every((request) => request.id !== requestId)
        },
      })
      haptics.success()
    })
  }
  if (requests.length === 0) return <ErrorText>{error}</ErrorText>
  return (
    <View style={styles.section}>
      <Heading>{`Join requests · ${requests.length}`}</Heading>
      {isFull(team) ? (
        <Text style={type.caption}>
          Squad full — remove someone or cancel an invite to approve.
        </Text>
      ) : null}
      {requests.map((request) => (
        <Request
          key={request.id}
          request={request}
          isFull={isFull(team)}
          busy={busy}
          onAnswer={(answer) => decide(request.id, answer)}
        />
      ))}
      <ErrorText>{error}</ErrorText>
    </View>
  )
}

type RequestProps = {
  request: JoinRequest
  isFull: boolean
  busy: boolean
  onAnswer: (answer: Answer) => Promise<void>
}

function Request({ request, isFull, busy, onAnswer }: RequestProps) {
  const { name, band, note, requestedAt } = request
  return (
    <Card style={styles.card}>
      <View style={styles.who}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        {band ? <Text style={type.label}>{`⭐ ${band}`}</Text> : null}
      </View>
      {note ? <Text style={type.body}>{`“${note}”`}</Text> : null}
      <Prose style={type.caption}>{`Asked ${formatDate(requestedAt)}`}</Prose>
      <AnswerButtons yes="Approve" about={name} busy={busy} isFull={isFull} onAnswer={onAnswer} />
    </Card>
  )
}

const styles = StyleSheet.create({
  section: { gap: space.md },
  card: { gap: space.sm },
  who: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  name: { ...type.title, flex: 1 },
})
