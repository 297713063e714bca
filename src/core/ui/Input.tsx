import type { ComponentProps } from 'react'
import { TextInput } from 'react-native'

import { withoutMarks } from '@/core/directionMarks'

/**
 * What the fields of this kit are made of. Numbers copied from a chat bring marks along that nobody
 * sees: the server's replies have none, and what was sent is looked for among them.
 */
export const Input = ({ onChangeText, ...input }: ComponentProps<typeof TextInput>) => (
  <TextInput {...input} onChangeText={(text) => onChangeText?.(withoutMarks(text))} />
)
