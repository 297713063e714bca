import { View } from 'react-native'

import { useAuth } from '@/core/session/AuthProvider'
import { ErrorText } from '@/core/ui/ErrorText'
import { ToggleCard } from '@/core/ui/Toggle'
import { useSettings } from '@/entities/person/useSettings'

type SettingSwitchProps = {
  title: string
  text: string
  setting: 'browse_privately' | 'hide_from_connections'
  /** The switch says the opposite of what is kept. */
  inverted?: boolean
}

/** Something that a person decides about how others see them. */
export function SettingSwitch({ title, text, setting, inverted = false }: SettingSwitchProps) {
  const { me } = useAuth()
  const { toggle, error } = useSettings()
  const { value, disabled, onChange } = toggle(setting, me?.[setting] ?? false)
  return (
    <View>
      <ToggleCard
        title={title}
        text={text}
        value={value !== inverted}
        disabled={disabled}
        onChange={(on) => onChange(on !== inverted)}
      />
      <ErrorText>{error}</ErrorText>
    </View>
  )
}
