import { router } from 'expo-router'
import { Animated, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useAuth } from '@/core/session/AuthProvider'
import { Icon } from '@/core/ui/Icon'
import { LogoMark } from '@/core/ui/Logo'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { openPerson } from '@/entities/person/openHandle'
import type { Feed } from '@/entities/post/queries'

import type { useHidingHeader } from './hidingHeader'

export const TOP_ROW = 50
const TAB_ROW = 48
export const HEADER = TOP_ROW + TAB_ROW

const TABS: { key: Feed; label: string }[] = [
  { key: 'all', label: 'For you' },
  { key: 'following', label: 'Following' },
]

type HomeHeaderProps = {
  hiding: ReturnType<typeof useHidingHeader>
  tab: Feed
  onTab: (tab: Feed) => void
  onTop: () => void
}

/** Lies over the top of the feed. Its tabs stay when the rest goes. */
export function HomeHeader({ hiding, tab, onTab, onTop }: HomeHeaderProps) {
  const { top } = useSafeAreaInsets()
  return (
    <>
      <Animated.View style={[styles.header, { paddingTop: top }, hiding.moved]}>
        <Animated.View style={[styles.row, hiding.faded]}>
          <OwnPicture />
          <Pressable
            role="heading"
            aria-label="Community — back to the top"
            hitSlop={space.sm}
            onPress={onTop}
          >
            <LogoMark height={28} />
          </Pressable>
          <Pressable
            role="button"
            aria-label="Search people, teams, companies and tags"
            hitSlop={space.md}
            onPress={() => router.push('/find')}
            style={styles.side}
          >
            <Icon name="search" size={22} />
          </Pressable>
        </Animated.View>
        <View role="tablist" style={styles.tabs}>
          {TABS.map(({ key, label }) => (
            <Pressable
              key={key}
              role="tab"
              aria-selected={key === tab}
              onPress={() => (key === tab ? onTop() : onTab(key))}
              style={styles.tab}
            >
              <Text style={[styles.label, key === tab && styles.chosen]}>{label}</Text>
              {key === tab ? <View style={styles.bar} /> : null}
            </Pressable>
          ))}
        </View>
      </Animated.View>
      <View style={[styles.cover, { height: top }]} />
    </>
  )
}

function OwnPicture() {
  const { me } = useAuth()
  if (!me) return <View style={styles.side} />
  const { id, full_name, avatar_url, handle } = me
  return (
    <Pressable
      role="button"
      aria-label="Your profile"
      hitSlop={space.sm}
      onPress={() => (handle ? openPerson(handle) : router.push('/handle'))}
    >
      <Avatar id={id} name={full_name?.trim() || '?'} uri={avatar_url} size={SIDE} />
    </Pressable>
  )
}

const SIDE = 32

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.white,
  },
  /** The phone's own bar stays readable over what scrolls below it. */
  cover: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: colors.white },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: TOP_ROW,
    paddingHorizontal: space.lg,
  },
  side: { width: SIDE, alignItems: 'flex-end' },
  tabs: { flexDirection: 'row', height: TAB_ROW },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  label: { ...type.label, color: colors.muted },
  chosen: { fontFamily: font.bold, color: colors.ink },
  bar: {
    position: 'absolute',
    bottom: 0,
    width: 56,
    height: 4,
    borderRadius: 2,
    backgroundColor: colors.forest,
  },
})
