import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { errorMessage } from '@/core/api/errorMessage'
import type { TeamDiscoveryItem } from '@/core/api/records/team'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { possessive } from '@/core/format/names'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { tell } from '@/core/ui/dialog'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { recordText } from '@/entities/team/looks'
import { openTeam } from '@/entities/team/openTeam'
import { TeamBadge } from '@/entities/team/TeamBadge'
import { useJoinRequest } from '@/entities/team/useJoinRequest'

/** A team with the way into it. */
export function FoundTeam({ team }: { team: TeamDiscoveryItem }) {
  const { id, name, handle, format, homeArea, members, record, bandLabel, captain } = team
  const open = () => openTeam(id)
  return (
    <Card style={styles.card}>
      <Pressable role="button" onPress={open} style={styles.head}>
        <TeamBadge name={name} size={44} />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={type.title}>
            {name}
          </Text>
          <Prose style={type.caption}>{joined(`@${handle}`, format, homeArea)}</Prose>
          <Prose style={type.caption}>
            {joined(
              countOf(members, 'player'),
              recordText(record),
              `⭐ ${bandLabel}`,
              captain && `capt. ${captain}`,
            )}
          </Prose>
        </View>
      </Pressable>
      <WayIn team={team} open={open} />
    </Card>
  )
}

function WayIn({ team, open }: { team: TeamDiscoveryItem; open: () => void }) {
  const { id, name, myStatus, full } = team
  const { change, busy } = useChange('team', id)
  const requests = useJoinRequest()
  const request = (what: 'ask' | 'withdraw', failed: string, done?: () => void) =>
    void change(
      () =>
        requests[what](id).catch((failure: unknown) => {
          void tell(failed, errorMessage(failure))
          throw failure
        }),
      done,
    )
  const ask = () =>
    request('ask', 'Couldn’t send', () => {
      const next = `${possessive(name)} captain gets a notification. You’ll hear back when they decide.`
      void tell('Request sent ✅', next)
    })

  if (myStatus === 'member') {
    return <Button variant="secondary" title="Your team ›" onPress={open} />
  }
  if (myStatus === 'requested') {
    return (
      <View style={styles.requested}>
        <Caption color={colors.warning}>⏳ REQUESTED — waiting for the captain</Caption>
        <Button
          variant="text"
          title="Cancel"
          disabled={busy}
          onPress={() => request('withdraw', 'Couldn’t cancel')}
        />
      </View>
    )
  }
  if (myStatus === 'invited') return <Button title="You’re invited — open" onPress={open} />
  if (full) return <Text style={type.caption}>Squad full</Text>
  return <Button title="🙋 Ask to join" loading={busy} onPress={ask} />
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
  requested: { gap: space.xs },
})
