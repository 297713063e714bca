import { StyleSheet, Text, View } from 'react-native'

import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, type } from '@/core/ui/theme'

import { attachmentStyles } from './AttachmentFrame'

type AttachmentChipProps = { title: string; subtitle?: string; onRemove: () => void }

/** What will be attached to a post that is being written. */
export const AttachmentChip = ({ title, subtitle, onRemove }: AttachmentChipProps) => (
  <View style={[attachmentStyles.frame, styles.chip]}>
    <View style={styles.mark}>
      <Icon name="megaphone" color={colors.forest} />
    </View>
    <View style={attachmentStyles.texts}>
      <Text numberOfLines={1} style={type.title}>
        {title}
      </Text>
      {subtitle ? (
        <Text numberOfLines={1} style={type.caption}>
          {subtitle}
        </Text>
      ) : null}
    </View>
    <Pressable role="button" aria-label="Remove attachment" hitSlop={10} onPress={onRemove}>
      <Text style={styles.cross}>✕</Text>
    </Pressable>
  </View>
)

const styles = StyleSheet.create({
  chip: { alignItems: 'center' },
  mark: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.forestTint,
  },
  cross: { ...type.h2, color: colors.muted },
})
