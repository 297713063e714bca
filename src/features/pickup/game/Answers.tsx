import { StyleSheet, Text, View } from 'react-native'

import type { PickupApplication, PickupPost } from '@/core/api/records/pickup'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { space, type } from '@/core/ui/theme'
import { ChatButton } from '@/entities/chat/ChatButton'
import { openTeam } from '@/entities/team/openTeam'
import { formatKes } from '@/rules'

import { Applicant, nameOf } from './Applicant'
import { isForTeam, isOpen, isPaidByMpesa } from './looks'
import type { PickupMoves } from './usePickupMoves'

type AnswersProps = { p: PickupPost; moves: PickupMoves }

/** Who has answered, for whoever has posted it: to take them in, or to turn them down. */
export function Answers({ p, moves }: AnswersProps) {
  const { applications = [] } = p
  const pending = applications.filter(({ status }) => status === 'pending')
  const accepted = applications.filter(({ status }) => status === 'accepted')
  const title = isForTeam(p) ? 'Requests' : 'Teams that want you'

  const accept = async (answer: PickupApplication) => {
    if (await isSure({ ...acceptQuestion(p, answer), yes: 'Accept', harmless: true })) {
      await moves.decide(answer.id, 'accept')
    }
  }
  const close = async () => {
    const question = {
      title: 'Close this post?',
      message: 'People can no longer ask to join.',
    }
    if (await isSure({ ...question, no: 'Keep', yes: 'Close' })) await moves.close()
  }
  return (
    <>
      <View style={styles.list}>
        <Heading>{pending.length > 0 ? `${title} · ${pending.length}` : title}</Heading>
        {pending.map((answer) => (
          <Applicant
            key={answer.id}
            answer={answer}
            moves={moves}
            onAccept={isOpen(p) ? () => accept(answer) : undefined}
          />
        ))}
        {pending.length === 0 ? (
          <Card>
            <Text style={type.bodyS}>
              {isOpen(p)
                ? 'No requests yet — we’ll notify you the moment someone responds. Sharing on the wall helps.'
                : 'No pending requests.'}
            </Text>
          </Card>
        ) : null}
      </View>
      {accepted.length > 0 ? <Accepted p={p} accepted={accepted} moves={moves} /> : null}
      {isOpen(p) ? (
        <Button
          variant="text"
          title="Close this post"
          disabled={moves.busy}
          onPress={() => void close()}
        />
      ) : null}
    </>
  )
}

function acceptQuestion(p: PickupPost, answer: PickupApplication) {
  const name = nameOf(answer) ?? 'them'
  if (!isForTeam(p)) {
    return {
      title: `Play for ${name}?`,
      message: 'You’ll join their squad as a guest for games and the team chat.',
    }
  }
  const fee = isPaidByMpesa(p)
    ? ` They’ll get an M-Pesa prompt for ${formatKes(p.feePerPlayer ?? 0)}.`
    : ''
  return {
    title: `Add ${name} to ${p.team?.name ?? 'the team'}?`,
    message: `They join your squad as a guest and can use the team chat.${fee}`,
  }
}

type AcceptedProps = AnswersProps & { accepted: PickupApplication[] }

function Accepted({ p, accepted, moves }: AcceptedProps) {
  const joined = accepted[0]?.joinedTeam
  return (
    <View style={styles.list}>
      <Heading>{isForTeam(p) ? `In the squad · ${accepted.length}` : 'You joined'}</Heading>
      {accepted.map((answer) => (
        <Applicant key={answer.id} answer={answer} moves={moves} />
      ))}
      {isForTeam(p) && p.team ? (
        <ChatButton kind="team_general" id={p.team.id} title="Message the squad" />
      ) : null}
      {!isForTeam(p) && joined ? (
        <Button
          variant="secondary"
          title={`Open ${joined.name}`}
          onPress={() => openTeam(joined.id)}
        />
      ) : null}
      {isPaidByMpesa(p) ? (
        <Text style={type.caption}>
          Fees arrive in your wallet as players pay. Track them on the booking’s split.
        </Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({ list: { gap: space.md } })
