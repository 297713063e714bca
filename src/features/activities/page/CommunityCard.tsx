import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, space, type } from '@/core/ui/theme'
import { ADVENTURE_COLOR, ADVENTURE_TINT, typeIcon } from '@/entities/activity/looks'
import { openTeam } from '@/entities/team/openTeam'
import { communitiesIn, myTeamsQuery } from '@/entities/team/queries'
import { useJoinRequest } from '@/entities/team/useJoinRequest'

type Community = NonNullable<Adventure['community']>

/** The club or crew behind an activity, in which people who join can become regulars. */
export function CommunityCard({ a }: { a: Adventure }) {
  const [picking, setPicking] = useState(false)
  const { change, busy, error } = useChange('activity')
  const { ask } = useJoinRequest()
  const { community, isHost } = a
  if (!community && !isHost) return <ErrorText>{error}</ErrorText>

  const link = (teamId: string | null) =>
    change(
      () => api('PATCH', at`/adventures/${a.id}`, { team_id: teamId }),
      () => setPicking(false),
    )

  return (
    <Card style={styles.card}>
      <Heading>{community ? '👥 Community' : '👥 Your community'}</Heading>
      {community ? (
        <Pressable role="button" onPress={() => openTeam(community.id)} style={styles.team}>
          <View aria-hidden style={styles.badge}>
            <Text style={emoji(22)}>{typeIcon(a.type)}</Text>
          </View>
          <View style={styles.words}>
            <Text style={type.title}>{community.name}</Text>
            <Prose style={type.note}>
              {`@${community.handle} · ${countOf(community.members, 'member')}`}
            </Prose>
          </View>
          <Text aria-hidden style={styles.chevron}>
            ›
          </Text>
        </Pressable>
      ) : (
        <Text style={type.bodyS}>
          Link your club or crew so people who join can become regulars.
        </Text>
      )}
      {/* Why somebody couldn’t ask is settled with an invitation. */}
      <ErrorText>{community?.myStatus === 'invited' ? null : error}</ErrorText>
      {community && !isHost ? (
        <Membership
          community={community}
          busy={busy}
          onAsk={() => void change(() => ask(community.id))}
        />
      ) : null}
      {isHost && picking ? (
        <TeamPicker linkedId={community?.id} busy={busy} onPick={(id) => void link(id)} />
      ) : null}
      {isHost && !picking ? (
        <Button
          variant="secondary"
          title={community ? 'Change community' : 'Link a community'}
          onPress={() => setPicking(true)}
        />
      ) : null}
    </Card>
  )
}

type MembershipProps = { community: Community; busy: boolean; onAsk: () => void }

function Membership({ community, busy, onAsk }: MembershipProps) {
  switch (community.myStatus) {
    case 'member':
      return <Text style={styles.member}>✓ You’re a member</Text>
    case 'requested':
      return <Text style={type.bodyS}>⏳ Request sent — the host will answer.</Text>
    case 'invited':
      return <Button title="You’re invited — open" onPress={() => router.push('/teams')} />
    default:
      return community.acceptsRequests ? (
        <Button title={`Ask to join ${community.name}`} loading={busy} onPress={onAsk} />
      ) : null
  }
}

type TeamPickerProps = {
  linkedId?: string
  busy: boolean
  onPick: (teamId: string | null) => void
}

/** The host's own teams that others may see. */
function TeamPicker({ linkedId, busy, onPick }: TeamPickerProps) {
  const teams = useQuery(myTeamsQuery)
  return (
    <LoadState query={teams}>
      {(all) => {
        const own = communitiesIn(all)
        return (
          <View style={styles.card}>
            {own.length === 0 ? (
              <Text style={type.bodyS}>You don’t run a public or semi-open team yet.</Text>
            ) : null}
            <View style={styles.chips}>
              {own.map(({ id, name }) => (
                <Chip
                  key={id}
                  label={name}
                  selected={id === linkedId}
                  disabled={busy}
                  onPress={() => onPick(id)}
                />
              ))}
            </View>
            <Button
              variant="text"
              title="+ Create a community"
              onPress={() =>
                router.push({ pathname: '/team/new', params: { sport: 'other', format: 'other' } })
              }
            />
            {linkedId ? (
              <Button variant="text" title="Unlink" disabled={busy} onPress={() => onPick(null)} />
            ) : null}
          </View>
        )
      }}
    </LoadState>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  team: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  badge: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ADVENTURE_TINT,
  },
  words: { flex: 1 },
  chevron: { ...type.h3, color: ADVENTURE_COLOR },
  member: { ...type.title, color: colors.good },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
