import { Text } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { space, type } from '@/core/ui/theme'

type RemoveButtonProps = {
  /** What a screen reader says: from where, or who. */
  label: string
  onPress: () => void
}

/** Takes somebody off a list, at the end of their row. */
export const RemoveButton = ({ label, onPress }: RemoveButtonProps) => (
  <Pressable role="button" aria-label={label} hitSlop={TO_TOUCH} onPress={onPress}>
    <Text style={type.note}>Remove</Text>
  </Pressable>
)

/** Makes 44 points of its line, and leaves what stands beside it alone. */
const TO_TOUCH = { top: 13, bottom: 13, left: space.sm, right: space.lg }
