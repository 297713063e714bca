import { StyleSheet, Text, View } from 'react-native'

import { colors, space, type } from '@/core/ui/theme'

/** What a form is for, above its fields. */
export const FormIntro = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.intro}>
    <Text role="heading" style={type.h1}>
      {title}
    </Text>
    <Text style={styles.text}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({
  intro: { gap: space.sm, marginBottom: space.xl },
  text: { ...type.body, color: colors.muted },
})
