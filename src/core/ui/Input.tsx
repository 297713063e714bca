import { use, type ComponentProps } from 'react'
import { TextInput } from 'react-native'

import { withoutMarks } from '@/core/directionMarks'

import { Locked } from './locked'

/**
 * What the fields of this kit are made of. Numbers copied from a chat bring marks along that nobody
 * sees: the server's replies have none, and what was sent is looked for among them.
 */
export function Input({ onChangeText, editable, ...input }: ComponentProps<typeof TextInput>) {
  const isLocked = use(Locked)
  return (
    <TextInput
      {...input}
      editable={isLocked ? false : editable}
      onChangeText={(text) => onChangeText?.(withoutMarks(text))}
    />
  )
}
