import { StyleSheet, Text } from 'react-native'

import { colors, font, radius, space, type } from '@/core/ui/theme'

/** Begins a day in a conversation. */
export const DaySeparator = ({ label }: { label: string }) => (
  <Text style={[styles.note, styles.day]}>{label}</Text>
)

/** What nobody in the conversation has written. */
export const SystemNote = ({ children }: { children: string }) => (
  <Text style={[styles.note, styles.system]}>{children}</Text>
)

const styles = StyleSheet.create({
  note: {
    alignSelf: 'center',
    overflow: 'hidden',
    backgroundColor: colors.white,
    textAlign: 'center',
  },
  day: {
    ...type.tiny,
    fontFamily: font.semibold,
    marginVertical: space.md,
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.pill,
  },
  system: {
    ...type.caption,
    maxWidth: '90%',
    marginTop: space.sm,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
    borderRadius: radius.md,
  },
})
