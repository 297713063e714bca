import { WEB_HOST } from '@/core/legal'
import { Field } from '@/core/ui/Field'
import { HANDLE_LENGTH } from '@/rules'

import type { Handle } from './useHandle'

/** Where the public page of something is, by its handle: "zuvo.example/t/red_lions". */
export const pageLink = (kind: 't' | 'l', handle: string) => `${WEB_HOST}/${kind}/${handle}`

type OwnHandleFieldProps = {
  handle: Handle
  onChange: (text: string) => void
  /** The kind of page that it leads to. */
  kind: Parameters<typeof pageLink>[0]
  placeholder?: string
  /** Why it can’t be changed now. */
  locked?: string
}

/** Takes the handle of something that is somebody’s own, and shows where it will lead. */
export function OwnHandleField({
  handle: { text, handle, isFree, isTaken },
  onChange,
  kind,
  placeholder,
  locked,
}: OwnHandleFieldProps) {
  const link = handle && `${pageLink(kind, handle)}${isFree ? ' ✓ available' : ''}`
  return (
    <Field
      label="Handle"
      placeholder={placeholder}
      autoCapitalize="none"
      autoCorrect={false}
      // One more than a handle has, for the "@" that people begin with.
      maxLength={HANDLE_LENGTH[1] + 1}
      editable={!locked}
      error={
        text !== '' && !handle
          ? `${HANDLE_LENGTH.join('–')} letters, numbers or _, starting with a letter.`
          : isTaken
            ? 'That handle is taken.'
            : undefined
      }
      hint={locked ? `🔒 ${locked}` : (link ?? undefined)}
      value={text}
      onChangeText={onChange}
    />
  )
}
