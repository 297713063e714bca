import { StyleSheet, Text, View } from 'react-native'

import type { Poll } from '@/core/api/records/team'
import { whenText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { statusFor } from '@/core/wordsFor'
import { AnswerChips } from '@/entities/team/AnswerChips'
import { ANSWER } from '@/entities/team/looks'
import { minimumPlayers, type PollResponse } from '@/rules'

const answerLook = statusFor(ANSWER)

type PollCardProps = {
  poll: Poll
  /** The team’s, which says how many have to come. */
  format: string
  isExpanded: boolean
  onToggle: () => void
  onAnswer: (response: PollResponse) => void
}

/** One game: how many will come, who they are, and what the person says. */
export function PollCard({ poll, format, isExpanded, onToggle, onAnswer }: PollCardProps) {
  const { title, eventAt, booking, open, myResponse, tally } = poll
  return (
    <Card style={styles.card}>
      <Heading size="title">{title}</Heading>
      <Prose style={type.caption}>{joined(whenText(eventAt), booking?.bookingRef)}</Prose>
      <Tally tally={tally} isExpanded={isExpanded} onToggle={onToggle} />
      {open || tally.enough ? <Enough tally={tally} format={format} /> : null}
      {isExpanded ? <Responses responses={poll.responses} /> : null}
      {open ? (
        <AnswerChips value={myResponse} onPick={onAnswer} />
      ) : (
        <Text style={type.caption}>Poll closed</Text>
      )}
    </Card>
  )
}

type TallyProps = Pick<PollCardProps, 'isExpanded' | 'onToggle'> & Pick<Poll, 'tally'>

const Tally = ({ tally, isExpanded, onToggle }: TallyProps) => (
  <Pressable
    role="button"
    aria-expanded={isExpanded}
    repeats
    onPress={onToggle}
    style={({ pressed }) => [styles.tally, pressed && styles.pressed]}
  >
    <Text style={[type.link, { color: colors.success }]}>{`${tally.available} in`}</Text>
    <Text style={[type.link, { color: colors.warning }]}>{`${tally.maybe} maybe`}</Text>
    <Text style={[type.link, { color: colors.error }]}>{`${tally.unavailable} out`}</Text>
    <Text style={[type.link, { color: colors.muted }]}>{`${tally.noResponse} no reply`}</Text>
    <Text style={styles.who}>{isExpanded ? 'Hide ›' : 'See who ›'}</Text>
  </Pressable>
)

function Enough({
  tally: { enough, available },
  format,
}: Pick<Poll, 'tally'> & { format: string }) {
  if (enough === null) return null
  const missing = Math.max(0, (minimumPlayers(format) ?? available) - available)
  return enough ? (
    <Text style={[type.label, { color: colors.success }]}>{`✓ Enough for ${format}`}</Text>
  ) : (
    <Text style={[type.label, { color: colors.warning }]}>
      {`Need ${missing} more for ${format}`}
    </Text>
  )
}

function Responses({ responses }: Pick<Poll, 'responses'>) {
  if (responses.length === 0) return <Text style={type.bodyS}>No replies yet.</Text>
  return (
    <View style={styles.responses}>
      {responses.map(({ memberId, name, jerseyNumber, response }) => (
        <Text key={memberId} style={type.label}>
          {`${answerLook(response).label}  ${jerseyNumber === null ? '' : `#${jerseyNumber} `}${name}`}
        </Text>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  tally: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: space.md,
    minHeight: 44,
  },
  pressed: { opacity: 0.7 },
  who: { ...type.link, marginLeft: 'auto' },
  responses: { gap: space.xs },
})
