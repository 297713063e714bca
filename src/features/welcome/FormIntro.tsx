import { StyleSheet, Text, View } from 'react-native'

import { withWholeWords } from '@/core/format'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'

/** What a form is for, above its fields. */
export const FormIntro = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.intro}>
    <Heading size="h1">{title}</Heading>
    <Text style={styles.text}>{withWholeWords(text)}</Text>
  </View>
)

const styles = StyleSheet.create({
  intro: { gap: space.sm, marginBottom: space.xl },
  text: { ...type.body, color: colors.muted },
})
