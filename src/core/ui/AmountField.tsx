import { useState, type ComponentProps } from 'react'

import { readAmount } from '@/core/format/money'

import { Field } from './Field'

type AmountFieldProps = Omit<ComponentProps<typeof Field>, 'keyboardType'> & { value: string }

/** "1," and "1,5" on the way to "1,500" aren't wrong yet. */
const HALF_TYPED = /\d[,\s]\d{0,2}$/

/**
 * For every amount that people type. The form keeps the text, and reads it with `readAmount`: while
 * that is undefined, this field says why and nothing can be sent.
 */
export function AmountField({ value, error, onFocus, onBlur, ...field }: AmountFieldProps) {
  const [typing, setTyping] = useState(false)
  const isWrong = readAmount(value) === undefined && !(typing && HALF_TYPED.test(value))
  return (
    <Field
      {...field}
      value={value}
      keyboardType="number-pad"
      error={isWrong ? 'Enter a whole number of shillings.' : error}
      onFocus={(event) => {
        setTyping(true)
        onFocus?.(event)
      }}
      onBlur={(event) => {
        setTyping(false)
        onBlur?.(event)
      }}
    />
  )
}
