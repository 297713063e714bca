import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { AnswerStatus, PickupPost, PickupSummary } from '@/core/api/records/pickup'
import { joined } from '@/core/format/lines'
import { Badge } from '@/core/ui/Badge'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, space, type } from '@/core/ui/theme'
import { statusFor } from '@/core/wordsFor'
import { sportIcon } from '@/entities/team/sports'
import { TeamBadge } from '@/entities/team/TeamBadge'
import { formatKes } from '@/rules'

import { Fact } from './Fact'
import { SpotsBar } from './SpotsBar'
import { isCalledOff, whenText } from './words'

/** What became of somebody's own answer. */
const answerStatus = statusFor<AnswerStatus>({
  pending: { label: '⏳ Request sent', color: colors.warning },
  accepted: { label: '✅ You’re in', color: colors.success },
  declined: { label: 'Not this time', color: colors.muted },
  withdrawn: { label: 'Withdrawn', color: colors.muted },
})

export const openPickup = ({ id }: Pick<PickupSummary, 'id'>) =>
  router.push({ pathname: '/pickup/[id]', params: { id } })

type PickupCardProps = {
  p: PickupPost
  /** Tells its poster how many have answered since they looked. */
  showRequests?: boolean
}

/** A game that needs players, or a player who looks for a team, in a list of them. */
export function PickupCard({ p, showRequests = false }: PickupCardProps) {
  const { team, poster, status, myApplication, pendingApplications } = p
  const isTeam = p.type === 'team_seeking_players'
  const kind = isTeam ? 'GAME NEEDS PLAYERS' : 'PLAYER LOOKING FOR A TEAM'
  const isFaded = status !== 'active' && !myApplication
  return (
    <Card onPress={() => openPickup(p)} style={[styles.card, isFaded && styles.faded]}>
      <View style={styles.header}>
        {isTeam && team ? (
          <TeamBadge name={team.name} size={DISC} />
        ) : (
          <View aria-hidden style={styles.disc}>
            <Text style={emoji(22)}>{sportIcon(p.sport)}</Text>
          </View>
        )}
        <View style={styles.who}>
          <Prose style={[type.micro, styles.kind]}>
            {joined(kind, status !== 'active' && status.toUpperCase())}
          </Prose>
          <Text numberOfLines={2} style={type.title}>
            {(isTeam && team?.name) || poster.name}
          </Text>
          <Prose style={type.caption}>
            {joined(`⭐ ${poster.bandLabel}`, poster.handle && `@${poster.handle}`)}
          </Prose>
        </View>
        {showRequests && pendingApplications > 0 ? (
          <Badge look={{ color: colors.white, tint: colors.error }}>
            {`${pendingApplications} new`}
          </Badge>
        ) : null}
      </View>
      <Facts p={p} />
      {isTeam ? <SpotsBar filled={p.playersFilled} needed={p.playersNeeded} /> : null}
      {myApplication && !isCalledOff(p) ? (
        <Text style={[type.note, { color: answerStatus(myApplication).color }]}>
          {myApplication === 'accepted' && !isTeam
            ? `✅ ${poster.name} is in`
            : answerStatus(myApplication).label}
        </Text>
      ) : null}
    </Card>
  )
}

function Facts({ p }: { p: PickupPost }) {
  const where = p.booking?.listing.title ?? p.area
  return (
    <View style={styles.facts}>
      <Fact icon="🕒" text={whenText(p)} />
      {where ? <Fact icon="📍" text={where} /> : null}
      {p.positions.length > 0 ? <Fact icon="🎽" text={p.positions.join(', ')} /> : null}
      {p.feePerPlayer ? <Fact icon="💳" text={`${formatKes(p.feePerPlayer)} / player`} /> : null}
    </View>
  )
}

const DISC = 44

const styles = StyleSheet.create({
  card: { gap: space.md },
  faded: { opacity: 0.6 },
  header: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  disc: {
    width: DISC,
    height: DISC,
    borderRadius: DISC / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forestTint,
  },
  who: { flex: 1 },
  kind: { color: colors.forest },
  facts: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
