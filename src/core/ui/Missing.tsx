import { StyleSheet, Text } from 'react-native'

import { type } from './theme'

/** What has to be done before the button below it can be pressed. */
export const Missing = ({ children }: { children: string | false | null | undefined }) =>
  children ? (
    <Text aria-live="polite" style={styles.missing}>
      {children}
    </Text>
  ) : null

const styles = StyleSheet.create({ missing: { ...type.caption, textAlign: 'center' } })
