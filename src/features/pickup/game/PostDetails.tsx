import { StyleSheet, Text, View } from 'react-native'

import type { PickupPost } from '@/core/api/records/pickup'
import { formatDate, formatTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, space, type } from '@/core/ui/theme'
import { openPerson } from '@/entities/person/openHandle'
import { Fact } from '@/entities/pickup/Fact'
import { SpotsBar } from '@/entities/pickup/SpotsBar'
import { isCalledOff, whenText } from '@/entities/pickup/words'
import { sportIcon } from '@/entities/team/sports'
import { TeamBadge } from '@/entities/team/TeamBadge'
import { formatKes } from '@/rules'

import { isForTeam, isOpen, isPaidByMpesa, openPitch } from './looks'

/** What everybody sees of a post. */
export function PostDetails({ p }: { p: PickupPost }) {
  const { team, poster, message, booking, expiresAt } = p
  const kind = isForTeam(p) ? 'NEEDS PLAYERS' : 'LOOKING FOR A TEAM'
  const title = (isForTeam(p) && team?.name) || poster.name
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        {isForTeam(p) && team ? (
          <TeamBadge name={team.name} size={DISC} />
        ) : (
          <View aria-hidden style={styles.disc}>
            <Text style={emoji(26)}>{sportIcon(p.sport)}</Text>
          </View>
        )}
        <View style={styles.who}>
          <Caption color={colors.forest}>
            {joined(kind, !isOpen(p) && p.status.toUpperCase())}
          </Caption>
          <Heading size="h2" numberOfLines={2}>
            {title}
          </Heading>
        </View>
      </View>
      <Poster poster={poster} />
      <Facts p={p} />
      {isForTeam(p) ? <SpotsBar filled={p.playersFilled} needed={p.playersNeeded} /> : null}
      {message ? <Text style={styles.message}>{`“${message}”`}</Text> : null}
      {booking && !isCalledOff(p) ? (
        <Button
          variant="secondary"
          title="📍 Pitch & directions"
          onPress={() => void openPitch(p)}
        />
      ) : null}
      {isOpen(p) ? (
        <Prose style={type.caption}>
          {`Closes ${formatDate(expiresAt)} ${formatTime(expiresAt)}`}
        </Prose>
      ) : null}
    </Card>
  )
}

function Poster({ poster: { name, handle, bandLabel } }: Pick<PickupPost, 'poster'>) {
  const text = joined(`Posted by ${name}${handle ? ` @${handle}` : ''}`, `⭐ ${bandLabel}`)
  return handle ? (
    <Pressable role="link" hitSlop={space.md} onPress={() => openPerson(handle)}>
      <Prose style={type.bodyS}>{text}</Prose>
    </Pressable>
  ) : (
    <Prose style={type.bodyS}>{text}</Prose>
  )
}

function Facts({ p }: { p: PickupPost }) {
  const { booking, area, format, positions, skillLevel, feePerPlayer } = p
  const where = booking?.listing.title ?? area
  const way = isPaidByMpesa(p) ? 'M-Pesa' : 'at the pitch'
  return (
    <View style={styles.facts}>
      <Fact icon="🕒" text={whenText(p)} />
      {where ? <Fact icon="📍" text={where} /> : null}
      {format ? <Fact icon={sportIcon(p.sport)} text={format} /> : null}
      {positions.length > 0 ? <Fact icon="🎽" text={positions.join(', ')} /> : null}
      {skillLevel ? <Fact icon="📈" text={skillLevel} /> : null}
      {feePerPlayer ? (
        <Fact icon="💳" text={`${formatKes(feePerPlayer)} / player · ${way}`} />
      ) : null}
    </View>
  )
}

const DISC = 52

const styles = StyleSheet.create({
  card: { gap: space.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  disc: {
    width: DISC,
    height: DISC,
    borderRadius: DISC / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forestTint,
  },
  who: { flex: 1 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  message: { ...type.body, fontStyle: 'italic' },
})
