import { ActivityIndicator, StyleSheet, View } from 'react-native'

import { colors, space } from './theme'

export function Loading() {
  return (
    <View style={styles.loading}>
      <ActivityIndicator aria-label="Loading" color={colors.forest} />
    </View>
  )
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.xxxl },
})
