import { StyleSheet } from 'react-native'

import { Prose } from './Prose'
import { type } from './theme'

/** What has to be done before the button below it can be pressed. */
export const Missing = ({ children }: { children: string | false | null | undefined }) =>
  children ? (
    <Prose aria-live="polite" style={styles.missing}>
      {children}
    </Prose>
  ) : null

const styles = StyleSheet.create({ missing: { ...type.caption, textAlign: 'center' } })
