import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'

type Chip = {
  id: string
  name: string
  avatar?: string | null
  text?: string | null
  after?: ReactNode
  onPress: () => void
}

/** Those who belong to a profile, in a row that scrolls sideways; nothing where there are none. */
export function Chips({ title, chips }: { title: string; chips: readonly Chip[] }) {
  if (chips.length === 0) return null
  return (
    <View style={styles.section}>
      <Heading>{title}</Heading>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.chips}
      >
        {chips.map(({ id, name, avatar, text, after, onPress }) => (
          <Pressable
            key={id}
            role="button"
            aria-label={text ? `${name}, ${text}` : name}
            onPress={onPress}
            style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
          >
            <Avatar id={id} name={name} uri={avatar} size={32} />
            <View style={styles.texts}>
              <Text numberOfLines={1} style={type.title}>
                {name}
              </Text>
              {text ? (
                <Text numberOfLines={1} style={type.caption}>
                  {text}
                </Text>
              ) : null}
            </View>
            {/* A pill stands at the top of its line by itself. */}
            {after ? <View>{after}</View> : null}
          </Pressable>
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  section: { gap: space.sm },
  chips: { gap: space.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 48,
    maxWidth: 280,
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
  },
  pressed: { backgroundColor: colors.page },
  texts: { flexShrink: 1, paddingRight: space.xs },
})
