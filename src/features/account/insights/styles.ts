import { StyleSheet } from 'react-native'

import { space } from '@/core/ui/theme'

export const styles = StyleSheet.create({
  card: { gap: space.md },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
  end: { flexShrink: 1 },
})
