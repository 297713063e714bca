import { StyleSheet } from 'react-native'

import { Live } from './Live'
import { Prose } from './Prose'
import { type } from './theme'

/** What has to be done before the button below it can be pressed. */
export const Missing = ({ children }: { children: string | false | null | undefined }) =>
  children ? (
    <Live>
      <Prose style={styles.missing}>{children}</Prose>
    </Live>
  ) : null

const styles = StyleSheet.create({ missing: { ...type.caption, textAlign: 'center' } })
