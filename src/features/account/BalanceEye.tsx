import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'

import { useBalanceVisible } from './balance'

type BalanceEyeProps = { color: string; style?: StyleProp<ViewStyle> }

/** Shows or hides every balance in the app. */
export function BalanceEye({ color, style }: BalanceEyeProps) {
  const [visible, toggle] = useBalanceVisible()
  return (
    <Pressable
      role="button"
      aria-label={visible ? 'Hide balance' : 'Show balance'}
      repeats
      onPress={toggle}
      style={[styles.eye, style]}
    >
      <Icon name={visible ? 'eyeOff' : 'eye'} size={22} color={color} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  eye: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
})
