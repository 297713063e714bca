import { StyleSheet, View } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'

/** What a form is for, above its fields. */
export const FormIntro = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.intro}>
    <Heading size="h1">{title}</Heading>
    <Prose style={styles.text}>{text}</Prose>
  </View>
)

const styles = StyleSheet.create({
  intro: { gap: space.sm, marginBottom: space.xl },
  text: { ...type.body, color: colors.muted },
})
