import { StyleSheet, Text, View } from 'react-native'

import { Icon, type IconName } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { SUPPORT_TOPIC_LABEL, SUPPORT_TOPICS, type SupportTopic } from '@/rules'

import { Section } from './Section'

const ICON: Record<SupportTopic, IconName> = {
  payments: 'wallet',
  bookings: 'calendar',
  refunds: 'repost',
  stays: 'gate',
  services: 'tool',
  events: 'mountain',
  business: 'building',
  account: 'user',
  safety: 'shield',
  owners: 'list',
  other: 'chat',
}

type TopicsProps = { chosen?: SupportTopic; onChoose: (topic?: SupportTopic) => void }

/** All topics, or the one that was chosen. */
export function Topics({ chosen, onChoose }: TopicsProps) {
  if (chosen) {
    return (
      <Pressable
        role="button"
        aria-label="All topics"
        hitSlop={6}
        onPress={() => onChoose(undefined)}
        style={styles.pill}
      >
        <Icon name={ICON[chosen]} size={16} color={colors.white} />
        <Text style={styles.chosen}>{`${SUPPORT_TOPIC_LABEL[chosen]}  ✕`}</Text>
      </Pressable>
    )
  }
  return (
    <Section title="Browse by topic">
      <View style={styles.tiles}>
        {SUPPORT_TOPICS.map((topic) => (
          <Pressable
            key={topic}
            role="button"
            aria-label={SUPPORT_TOPIC_LABEL[topic]}
            onPress={() => onChoose(topic)}
            style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
          >
            <Icon name={ICON[topic]} color={topic === 'safety' ? colors.error : colors.forest} />
            <Prose numberOfLines={2} style={styles.label}>
              {SUPPORT_TOPIC_LABEL[topic]}
            </Prose>
          </Pressable>
        ))}
      </View>
    </Section>
  )
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: space.sm,
    minHeight: 36,
    paddingHorizontal: space.md,
    borderRadius: radius.pill,
    backgroundColor: colors.forest,
  },
  chosen: { ...type.label, fontFamily: font.semibold, color: colors.white },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    flexGrow: 1,
    flexBasis: '45%',
    minHeight: 56,
    padding: space.md,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.forestTint },
  label: { ...type.label, flex: 1, fontFamily: font.semibold, color: colors.ink },
})
