import { ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native'

import { joined } from '@/core/format/lines'
import { initialOf } from '@/core/format/names'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { TeamBadge } from '@/entities/team/TeamBadge'

import { Avatar } from './Avatar'
import type { HandleSuggestion } from './useHandleSuggestions'

type SuggestionListProps = {
  items: readonly HandleSuggestion[]
  onPick: (item: HandleSuggestion) => void
  /** How many rows there are at most. */
  max?: number
  /** Its frame, where it lies within a page. */
  style?: StyleProp<ViewStyle>
}

/** People, teams and companies to pick from, under or above the field that they are typed in. */
export function SuggestionList({ items, onPick, max = 6, style }: SuggestionListProps) {
  if (items.length === 0) return null
  return (
    // The first tap picks, instead of only closing the keyboard.
    <ScrollView
      keyboardShouldPersistTaps="handled"
      nestedScrollEnabled
      style={[styles.list, style]}
    >
      {items.slice(0, max).map((item) => (
        <Pressable
          key={`${item.kind}:${item.id}`}
          role="button"
          aria-label={`${item.name}, @${item.handle}`}
          onPress={() => onPick(item)}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <SuggestionMark {...item} />
          <View style={styles.texts}>
            <Text numberOfLines={2} style={type.title}>
              {item.name}
            </Text>
            <Text numberOfLines={1} style={type.caption}>
              {captionOf(item)}
            </Text>
          </View>
        </Pressable>
      ))}
    </ScrollView>
  )
}

/** Somebody’s picture beside their name. */
export function SuggestionMark({ kind, id, name }: HandleSuggestion) {
  if (kind === 'team') return <TeamBadge name={name} size={32} />
  if (kind === 'company') return <CompanyBadge name={name} size={32} />
  return <Avatar id={id} name={initialOf(name)} size={32} />
}

const captionOf = ({ kind, handle, sub }: HandleSuggestion) =>
  joined(`@${handle}`, kind !== 'user' && kind, sub)

const styles = StyleSheet.create({
  list: {
    flexGrow: 0,
    maxHeight: 312,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    backgroundColor: colors.white,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 52,
    paddingHorizontal: space.lg,
    paddingVertical: space.xs,
  },
  pressed: { backgroundColor: colors.page },
  texts: { flex: 1 },
})
