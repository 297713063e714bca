import { router } from 'expo-router'
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { MyTeams } from '@/core/api/records/team'
import { Caption } from '@/core/ui/Caption'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, space, type } from '@/core/ui/theme'
import { openTeam } from '@/entities/team/openTeam'
import { sportIcon } from '@/entities/team/sports'
import { TeamBadge } from '@/entities/team/TeamBadge'

/** The teams that somebody plays in, or wants to. */
export function TeamsStrip({ teams, requests }: Pick<MyTeams, 'teams' | 'requests'>) {
  if (teams.length + requests.length === 0) return null
  return (
    <View style={styles.section}>
      <Caption>YOUR TEAMS</Caption>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        contentContainerStyle={styles.tiles}
      >
        <Tile
          label="New team"
          name="New"
          ring={styles.dashed}
          onPress={() => router.push('/team/new')}
        >
          <Text style={styles.plus}>+</Text>
        </Tile>
        {teams.map(({ id, name, sport, memberCount }) => (
          <Tile
            key={id}
            label={`${name}, ${memberCount} players`}
            name={name}
            below={`${sportIcon(sport)} ${memberCount}`}
            ring={styles.own}
            onPress={() => openTeam(id)}
          >
            <TeamBadge name={name} size={52} />
          </Tile>
        ))}
        {requests.map(({ memberId, team: { id, name } }) => (
          <View key={memberId} style={styles.asked}>
            <Tile
              label={`${name}, request sent`}
              name={name}
              below="⏳ Sent"
              ring={styles.waiting}
              onPress={() => openTeam(id)}
            >
              <TeamBadge name={name} size={52} />
            </Tile>
          </View>
        ))}
      </ScrollView>
    </View>
  )
}

type TileProps = {
  label: string
  name: string
  below?: string
  ring: object
  onPress: () => void
  children: ReactNode
}

const Tile = ({ label, name, below, ring, onPress, children }: TileProps) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={onPress}
    style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
  >
    <View style={[styles.ring, ring]}>{children}</View>
    <Text numberOfLines={2} style={styles.name}>
      {name}
    </Text>
    {below ? <Text style={type.tiny}>{below}</Text> : null}
  </Pressable>
)

const styles = StyleSheet.create({
  section: { gap: space.sm },
  strip: { marginHorizontal: -space.lg },
  tiles: { gap: space.sm, paddingHorizontal: space.lg },
  tile: { alignItems: 'center', width: 68 },
  pressed: { opacity: 0.7 },
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 60,
    height: 60,
    borderWidth: 2,
    borderRadius: 30,
    marginBottom: space.xs,
  },
  own: { borderColor: colors.lime },
  dashed: {
    borderStyle: 'dashed',
    borderColor: colors.forestLight,
    backgroundColor: colors.forestTint,
  },
  waiting: { borderStyle: 'dashed', borderColor: colors.warning },
  asked: { opacity: 0.6 },
  plus: { ...type.h1, color: colors.forest },
  name: { ...type.tiny, fontFamily: font.semibold, color: colors.ink, textAlign: 'center' },
})
