import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { useAuth } from '@/core/session/AuthProvider'
import { ErrorText } from '@/core/ui/ErrorText'
import { ToggleCard } from '@/core/ui/Toggle'

type SettingSwitchProps = {
  title: string
  text: string
  setting: 'browse_privately' | 'hide_from_connections'
  /** The switch says the opposite of what is kept. */
  inverted?: boolean
}

/** Something that a person decides about how others see them. */
export function SettingSwitch({ title, text, setting, inverted = false }: SettingSwitchProps) {
  const client = useQueryClient()
  const { me, refresh: readMe } = useAuth()
  const { run, error } = useAction()
  /** What was pressed, until it is saved or can’t be. */
  const [wanted, setWanted] = useState<boolean>()
  const isOn = (me?.[setting] ?? false) !== inverted

  const change = (on: boolean) =>
    run(async () => {
      setWanted(on)
      try {
        await api('PATCH', '/users/me', { [setting]: on !== inverted })
        await readMe()
      } finally {
        setWanted(undefined)
      }
      await refresh(client, 'person')
    })
  return (
    <View>
      <ToggleCard
        title={title}
        text={text}
        value={wanted ?? isOn}
        onChange={(on) => void change(on)}
      />
      <ErrorText>{error}</ErrorText>
    </View>
  )
}
