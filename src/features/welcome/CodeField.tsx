import type { ComponentProps } from 'react'

import { Field } from '@/core/ui/Field'
import { OTP } from '@/rules'

type CodeFieldProps = ComponentProps<typeof Field> & {
  value: string
  onChangeText: (code: string) => void
  /** Lets the phone offer the code from the text message. */
  fromSms?: boolean
}

export const isWholeCode = (code: string) => code.length === OTP.length

/** Takes a one-time code, also when it is pasted as "123 456". */
export const CodeField = ({ onChangeText, fromSms = false, ...field }: CodeFieldProps) => (
  <Field
    {...field}
    onChangeText={(text) => onChangeText(text.replace(/\D/g, '').slice(0, OTP.length))}
    keyboardType="number-pad"
    autoComplete={fromSms ? 'sms-otp' : 'one-time-code'}
  />
)
