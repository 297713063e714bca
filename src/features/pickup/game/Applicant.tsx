import { StyleSheet, Text, View } from 'react-native'

import type { PickupApplication } from '@/core/api/records/pickup'
import { joined } from '@/core/format/lines'
import { AnswerButtons } from '@/core/ui/AnswerButtons'
import { Card } from '@/core/ui/Card'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { openPerson } from '@/entities/person/openHandle'
import { openTeam } from '@/entities/team/openTeam'
import { TeamBadge } from '@/entities/team/TeamBadge'

import { statsText } from '../player'
import type { PickupMoves } from './usePickupMoves'

export const nameOf = ({ player, team }: PickupApplication) => player?.name ?? team?.name

type ApplicantProps = {
  answer: PickupApplication
  moves: PickupMoves
  /** Left out where there is nothing left to decide. */
  onAccept?: () => Promise<void>
}

/** A player who would like to join, or a team that would like to have one. */
export function Applicant({ answer, moves, onAccept }: ApplicantProps) {
  const { id, status, message, player } = answer
  const name = nameOf(answer) ?? 'Player'
  const stats = player && statsText(player.stats)
  return (
    <Card style={styles.card}>
      <Who answer={answer} name={name} />
      {stats ? <Text style={type.bodyS}>{stats}</Text> : null}
      {message ? <Text style={styles.message}>{`“${message}”`}</Text> : null}
      {status === 'pending' && onAccept ? (
        <AnswerButtons
          yes="Accept"
          about={name}
          busy={moves.busy}
          onAnswer={(given) => (given === 'accept' ? onAccept() : moves.decide(id, given))}
        />
      ) : null}
    </Card>
  )
}

function Who({ answer, name }: { answer: PickupApplication; name: string }) {
  const { id, player, team, status } = answer
  const handle = player?.handle ?? team?.handle
  const open = team ? () => openTeam(team.id) : handle ? () => openPerson(handle) : undefined
  const about = joined(handle && `@${handle}`, player ? `⭐ ${player.bandLabel}` : team && 'team')
  return (
    <Pressable role={open ? 'link' : undefined} disabled={!open} onPress={open} style={styles.who}>
      {team ? (
        <TeamBadge name={team.name} size={DISC} />
      ) : (
        <Avatar id={id} name={name} size={DISC} />
      )}
      <View style={styles.texts}>
        <Text numberOfLines={2} style={type.title}>
          {name}
        </Text>
        {about ? <Text style={type.caption}>{about}</Text> : null}
      </View>
      {status === 'accepted' ? <Text style={styles.in}>✓ In</Text> : null}
    </Pressable>
  )
}

const DISC = 40

const styles = StyleSheet.create({
  card: { gap: space.sm },
  who: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 44 },
  texts: { flex: 1 },
  in: { ...type.label, color: colors.success },
  message: { ...type.body, fontStyle: 'italic' },
})
