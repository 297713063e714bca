import { router, type Href } from 'expo-router'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, font, radius, space, type } from '@/core/ui/theme'

const COVER = 84

type CardFrameProps = {
  cover: string | null
  /** Stands for a missing cover. */
  icon: string
  caption: string
  title: string
  /** What a screen reader says after the title. */
  when: string
  /** Where the card leads; a match may have no page. */
  to?: Href
  /** What there is to tell of it. */
  children: ReactNode
  actions: { title: string; to: Href; isMain?: boolean }[]
}

/** Something that somebody has behind them, and what can still come of it. */
export function CardFrame(props: CardFrameProps) {
  const { cover, icon, caption, title, when, to, children, actions } = props
  return (
    <Card style={styles.card}>
      <Pressable
        role={to && 'button'}
        aria-label={`${title}, ${when}`}
        disabled={!to}
        onPress={() => to && router.push(to)}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        {cover ? (
          <Picture path={cover} style={styles.cover} />
        ) : (
          <View style={[styles.cover, styles.icon]}>
            <Text style={emoji(34)}>{icon}</Text>
          </View>
        )}
        <View style={styles.texts}>
          <Prose style={styles.caption}>{caption}</Prose>
          <Prose numberOfLines={2} style={type.title}>
            {title}
          </Prose>
          {children}
        </View>
      </Pressable>
      {actions.length > 0 ? (
        <View style={styles.actions}>
          {actions.map(({ title: action, to: target, isMain }) => (
            <Button
              key={action}
              variant={isMain ? 'secondary' : 'text'}
              title={action}
              aria-label={`${action}: ${title}`}
              style={isMain ? styles.action : styles.plainAction}
              onPress={() => router.push(target)}
            />
          ))}
        </View>
      ) : null}
    </Card>
  )
}

/** "You rated ★★★★" */
export const ratingText = (stars: number) => `You rated ${'★'.repeat(stars)}`

const styles = StyleSheet.create({
  card: { gap: space.sm, marginHorizontal: space.lg, padding: space.md },
  row: { flexDirection: 'row', gap: space.md },
  pressed: { opacity: 0.7 },
  cover: { width: COVER, height: COVER, borderRadius: radius.md },
  icon: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.forestTint },
  texts: { flex: 1, gap: 2 },
  caption: { ...type.caption, fontFamily: font.semibold },
  actions: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.xl },
  action: { minHeight: 44, paddingHorizontal: space.md },
  // In line with the cover.
  plainAction: { minHeight: 44, paddingHorizontal: 0 },
})
