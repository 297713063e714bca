import { StyleSheet, Switch, View } from 'react-native'

import { Card } from './Card'
import { ErrorText } from './ErrorText'
import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { colors, space, type } from './theme'

/** Which colour the thumb of a switch that is on by a property of their own. */
const IN_BROWSERS = { activeThumbColor: colors.white }

type ToggleProps = {
  /** What a screen reader calls it. */
  label: string
  value: boolean
  disabled?: boolean
  onChange: (value: boolean) => void
}

/** Something that is on or off, at once. */
export const Toggle = ({ label, value, disabled = false, onChange }: ToggleProps) => (
  <Switch
    accessibilityLabel={label}
    value={value}
    disabled={disabled}
    onValueChange={onChange}
    trackColor={{ true: colors.brandGreen, false: colors.border }}
    thumbColor={colors.white}
    {...IN_BROWSERS}
  />
)

type ToggleRowProps = Omit<ToggleProps, 'label'> & {
  title: string
  text: string
  label?: string
  /** Why it couldn’t be turned. */
  error?: string
}

/** The same with what it means. A press on the words counts, too: the switch alone is small. */
export const ToggleRow = ({
  title,
  text,
  label = title,
  value,
  disabled,
  error,
  onChange,
}: ToggleRowProps) => (
  <View style={styles.row}>
    <Pressable
      accessible={false}
      repeats
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={styles.words}
    >
      <Prose style={type.h3}>{title}</Prose>
      <Prose style={type.bodyS}>{text}</Prose>
      <ErrorText>{error}</ErrorText>
    </Pressable>
    <Toggle label={label} value={value} disabled={disabled} onChange={onChange} />
  </View>
)

export const ToggleCard = (row: ToggleRowProps) => (
  <Card>
    <ToggleRow {...row} />
  </Card>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  words: { flex: 1, gap: space.xs },
})
