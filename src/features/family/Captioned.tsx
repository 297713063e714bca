import type { ComponentProps } from 'react'
import { View } from 'react-native'

import { Caption } from '@/core/ui/Caption'
import { Choices } from '@/core/ui/Choices'
import { space } from '@/core/ui/theme'

/** Choices below a caption, as a card names its parts. */
export const Captioned = <Value extends string>({
  caption,
  ...choices
}: ComponentProps<typeof Choices<Value>> & { caption: string }) => (
  <View style={{ gap: space.sm }}>
    <Caption>{caption}</Caption>
    <Choices {...choices} />
  </View>
)
