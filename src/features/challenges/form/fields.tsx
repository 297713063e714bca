import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Challenge, Slot } from '@/core/api/records/challenge'
import { goneText } from '@/core/forms/chosenTime'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { space } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import {
  CHALLENGE_MESSAGE_MAX,
  LOCATION_PREFERENCES,
  SLOT_MIN_LEAD_MS,
  type LocationPreference,
} from '@/rules'

import { whereText } from '../looks'
import { SlotPicker } from '../SlotPicker'

/* What all forms of a challenge ask for. */

const Part = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.part}>
    <Heading>{title}</Heading>
    {children}
  </View>
)

export const Times = (picker: ComponentProps<typeof SlotPicker>) => (
  <Part title="When can you play?">
    <SlotPicker {...picker} />
  </Part>
)

type WhereProps = {
  /** The one that is answered. */
  challenge?: Challenge
  value: LocationPreference
  onChange: (value: LocationPreference) => void
}

export const Where = ({ challenge, value, onChange }: WhereProps) => (
  <Part title="Where">
    <Choices
      values={LOCATION_PREFERENCES}
      labelOf={(key) => whereText(key, challenge)}
      selected={value}
      onPick={onChange}
    />
  </Part>
)

type MessageProps = { value: string; onChange: (text: string) => void; placeholder: string }

export const Message = ({ value, onChange, placeholder }: MessageProps) => (
  <Field
    multiline
    label="Message (optional)"
    placeholder={placeholder}
    maxLength={CHALLENGE_MESSAGE_MAX}
    value={value}
    onChangeText={onChange}
  />
)

type SendProps = {
  title: string
  slots: readonly Slot[]
  /** What else is missing. */
  missing?: string | false
  action: { busy: boolean; error: string | undefined }
  onPress: () => void
  children?: ReactNode
}

/** The first of them that has come too close since it was added, or that there is none. */
function missingTimes(slots: readonly Slot[], now: number) {
  const gone = slots.map(({ start }) => goneText(new Date(start), now, SLOT_MIN_LEAD_MS))
  return slots.length === 0 ? 'Add at least one time option.' : gone.find(Boolean)
}

export const Send = ({ title, slots, missing, action, onPress, children }: SendProps) => {
  const now = useNow(60_000)
  const lacks = missing || missingTimes(slots, now)
  return (
    <BottomBar>
      <ErrorText>{action.error}</ErrorText>
      <Missing>{lacks}</Missing>
      <Button title={title} loading={action.busy} disabled={Boolean(lacks)} onPress={onPress} />
      {children}
    </BottomBar>
  )
}

const styles = StyleSheet.create({ part: { gap: space.md } })
