import { StyleSheet, View, type ViewProps } from 'react-native'

import { space } from './theme'

/** Fields below each other, and what belongs to them, as far apart as everywhere. */
export const Fields = ({ style, ...fields }: ViewProps) => (
  <View {...fields} style={[styles.fields, style]} />
)

const styles = StyleSheet.create({ fields: { gap: space.lg } })
