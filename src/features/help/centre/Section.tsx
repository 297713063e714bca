import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { space, type } from '@/core/ui/theme'

type SectionProps = { title: string; action?: ReactNode; children: ReactNode }

export const Section = ({ title, action, children }: SectionProps) => (
  <View style={styles.section}>
    <View style={styles.head}>
      <Heading style={styles.title}>{title}</Heading>
      {action}
    </View>
    {children}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: space.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  title: {
    ...type.capitals,
    flex: 1,
    textTransform: 'uppercase',
  },
})
