import { Switch } from 'react-native'

import { colors } from './theme'

/** Which colour the thumb of a switch that is on by a property of their own. */
const IN_BROWSERS = { activeThumbColor: colors.white }

type ToggleProps = {
  /** What a screen reader calls it. */
  label: string
  value: boolean
  onChange: (value: boolean) => void
}

/** Something that is on or off, at once. */
export const Toggle = ({ label, value, onChange }: ToggleProps) => (
  <Switch
    accessibilityLabel={label}
    value={value}
    onValueChange={onChange}
    trackColor={{ true: colors.brandGreen, false: colors.border }}
    thumbColor={colors.white}
    {...IN_BROWSERS}
  />
)
