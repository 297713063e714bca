import { router } from 'expo-router'

import { useAuth } from '@/core/session/AuthProvider'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors } from '@/core/ui/theme'

type PostToWallProps = { kind: 'adventure' | 'listing'; id: string; title: string }

/** Starts a post about a place or an activity. The wall is for adults. */
export function PostToWall({ kind, id, title }: PostToWallProps) {
  const { me } = useAuth()
  if (!me || me.teen) return null
  return (
    <Pressable
      role="button"
      aria-label={`Post ${title} on the Wall`}
      hitSlop={10}
      onPress={() =>
        router.push({ pathname: '/post/new', params: { [kind]: id, attachTitle: title } })
      }
    >
      <Icon name="megaphone" size={26} color={colors.forest} />
    </Pressable>
  )
}
