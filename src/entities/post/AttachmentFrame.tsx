import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'

type AttachmentFrameProps = {
  title: string
  subtitle: string
  photo: string | null | undefined
  /** Stands in for a photo. */
  icon: string
  /** When, for how much, and whether it can still be had. */
  facts: ReactNode
  /** What a press leads to, in a word; `on` where it can be had now. */
  cta: { text: string; on: boolean }
  /** It can't be had any more. */
  faded?: boolean
  /** What a screen reader says of all of it. */
  label: string
  onPress: () => void
  onPressIn?: () => void
}

/** Something that a post is about, below its words. */
export const AttachmentFrame = ({
  title,
  subtitle,
  photo,
  icon,
  facts,
  cta,
  faded = false,
  label,
  ...press
}: AttachmentFrameProps) => (
  <Pressable
    role="button"
    aria-label={label}
    {...press}
    style={({ pressed }) => [
      attachmentStyles.frame,
      faded && styles.faded,
      pressed && styles.pressed,
    ]}
  >
    {photo ? (
      <Picture path={photo} style={styles.photo} />
    ) : (
      <View style={[styles.photo, styles.noPhoto]}>
        <Text style={emoji(26)}>{icon}</Text>
      </View>
    )}
    <View style={attachmentStyles.texts}>
      <Text numberOfLines={2} style={type.title}>
        {title}
      </Text>
      <Text numberOfLines={1} style={type.caption}>
        {subtitle}
      </Text>
      {/* Never cut: half a price would be read as another one. */}
      <Text style={[type.caption, styles.facts]}>{facts}</Text>
      <Cta {...cta} />
    </View>
  </Pressable>
)

const Cta = ({ text, on }: AttachmentFrameProps['cta']) => (
  <Text style={[styles.cta, on && styles.on]}>{`${text} ›`}</Text>
)

/** For what stands in the same frame, and leads nowhere. */
export const attachmentStyles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    gap: space.md,
    marginTop: space.sm,
    padding: space.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  texts: { flex: 1 },
})

const styles = StyleSheet.create({
  faded: { opacity: 0.6 },
  pressed: { opacity: 0.85 },
  photo: { width: 84, height: 84, borderRadius: radius.sm },
  noPhoto: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forestTint,
  },
  facts: { color: colors.ink },
  cta: {
    ...type.tag,
    alignSelf: 'flex-start',
    marginTop: space.xs,
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.pill,
    overflow: 'hidden',
    backgroundColor: colors.page,
  },
  on: { color: colors.forest, backgroundColor: colors.lime },
})
