import type { ComponentProps } from 'react'

import { OTP } from '@/rules'

import { Field } from './Field'

type CodeFieldProps = ComponentProps<typeof Field> & {
  value: string
  onChangeText: (code: string) => void
}

/**
 * Takes a code of so many characters. Blanks that are pasted with it don't count: a `maxLength`
 * would cut off its end for them.
 */
export const CodeField = ({
  length,
  onChangeText,
  ...field
}: CodeFieldProps & { length: number }) => (
  <Field
    autoCapitalize="characters"
    autoCorrect={false}
    {...field}
    onChangeText={(text) => onChangeText(text.replace(/\s/g, '').slice(0, length))}
  />
)

export const isWholeCode = (code: string) => code.length === OTP.length

type OneTimeCodeFieldProps = CodeFieldProps & {
  /** Lets the phone offer the code from the text message. */
  fromSms?: boolean
}

/** Takes a one-time code, also when it is pasted as "123-456". */
export const OneTimeCodeField = ({
  onChangeText,
  fromSms = false,
  ...field
}: OneTimeCodeFieldProps) => (
  <Field
    {...field}
    onChangeText={(text) => onChangeText(text.replace(/\D/g, '').slice(0, OTP.length))}
    keyboardType="number-pad"
    autoComplete={fromSms ? 'sms-otp' : 'one-time-code'}
  />
)
