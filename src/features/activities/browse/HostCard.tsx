/*
 * Draws a card in the words and colours of one kind of activity, and opens the form for hosting
 * that kind when pressed. Its label joins title and caption, so a screen reader speaks these and
 * not the icon or the arrow.
 */
import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { activity, emoji, radius, space, type } from '@/core/ui/theme'
import { openHostForm } from '@/entities/activity/hostForm'
import type { AdventureKind } from '@/rules'

/**
 * The caption is both shown and read out, so a change here reaches both. Each kind needs an entry,
 * or the Record doesn't compile.
 */
const WORDS: Record<AdventureKind, { icon: string; title: string; caption: string }> = {
  adventure: {
    icon: '🧭',
    title: 'Host an adventure',
    caption: 'Hikes, run clubs, camping trips — free or paid, one-off or weekly.',
  },
  event: {
    icon: '🎉',
    title: 'List an event',
    caption:
      'Concerts, parties, fundraisers, conferences — ticket tiers like Regular, VIP, Gold, and contributions for a cause.',
  },
  class: {
    icon: '🧘',
    title: 'Host a class',
    caption: 'Bootcamps, yoga, swimming lessons, dance — weekly, with a monthly pass if you like.',
  },
}

/** The way to an activity of one's own. */
export function HostCard({ mode }: { mode: AdventureKind }) {
  const { icon, title, caption } = WORDS[mode]
  // The tint fills the card and the stronger colour is left to the arrow.
  const { color, tint } = activity[mode]
  return (
    <Pressable
      accessibilityRole="button"
      aria-label={`${title}. ${caption}`}
      onPress={() => openHostForm(mode)}
      style={({ pressed }) => [styles.card, { backgroundColor: tint }, pressed && styles.pressed]}
    >
      <Text style={emoji(26)}>{icon}</Text>
      <View style={styles.texts}>
        <Text style={type.title}>{title}</Text>
        <Text style={type.caption}>{caption}</Text>
      </View>
      <Text style={[type.h3, { color }]}>›</Text>
    </Pressable>
  )
}

/**
 * The texts take the width between icon and arrow, so a long caption wraps instead of pushing the
 * arrow out.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderRadius: radius.lg,
  },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, gap: 2 },
})
