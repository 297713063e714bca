import { router } from 'expo-router'
import { useState } from 'react'
import { ScrollView, StyleSheet, Text } from 'react-native'

import type { MyTeam } from '@/core/api/records/team'
import { Icon, type IconName } from '@/core/ui/Icon'
import { OptionSheet } from '@/core/ui/OptionSheet'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

const openChallenges = (teamId: string) =>
  router.push({ pathname: '/challenges', params: { teamId } })

/** The short ways to a game. */
export function QuickActions({ teams }: { teams: readonly MyTeam[] }) {
  const [isChoosing, setChoosing] = useState(false)
  const [only, another] = teams
  const find = (tab: 'games' | 'players') => router.push({ pathname: '/pickup', params: { tab } })
  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        contentContainerStyle={styles.actions}
      >
        <Action icon="ball" label="Find a game" onPress={() => find('games')} />
        <Action icon="users" label="Find players" onPress={() => find('players')} />
        <Action icon="trophy" label="Leagues" onPress={() => router.push('/leagues')} />
        {only ? (
          <Action
            icon="flag"
            label="Challenges"
            onPress={() => (another ? setChoosing(true) : openChallenges(only.id))}
          />
        ) : (
          <Action icon="plus" label="Start a team" onPress={() => router.push('/team/new')} />
        )}
      </ScrollView>
      <OptionSheet
        visible={isChoosing}
        title="Challenges for which team?"
        options={teams.map(({ id, name }) => ({ key: id, label: name }))}
        onClose={() => setChoosing(false)}
        onPick={openChallenges}
      />
    </>
  )
}

type ActionProps = { icon: IconName; label: string; onPress: () => void }

const Action = ({ icon, label, onPress }: ActionProps) => (
  <Pressable
    role="button"
    onPress={onPress}
    style={({ pressed }) => [styles.action, pressed && styles.pressed]}
  >
    <Icon name={icon} size={17} color={colors.forest} />
    <Text numberOfLines={1} style={type.label}>
      {label}
    </Text>
  </Pressable>
)

const styles = StyleSheet.create({
  /** To the edges of the page, past what stands above and below. */
  strip: { marginHorizontal: -space.lg },
  actions: { gap: space.sm, paddingHorizontal: space.lg },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 44,
    paddingHorizontal: space.lg,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.page },
})
