import { useAuth } from '@/core/session/AuthProvider'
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
  const { toggle } = useSettings()
  const { value, onChange, ...state } = toggle(setting, me?.[setting] ?? false)
  return (
    <ToggleCard
      title={title}
      text={text}
      value={value !== inverted}
      onChange={(on) => onChange(on !== inverted)}
      {...state}
    />
  )
}
