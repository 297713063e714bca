import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { isRefusal } from '@/core/api/refusal'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'

/** Codes are read aloud and copied: what stands between letters and digits doesn't count. */
const lengthOf = (typed: string) => typed.replace(/[^A-Za-z0-9]/g, '').length

type CodeCardProps = {
  title: string
  label: string
  placeholder: string
  button: string
  maxLength: number
  isWhole: (length: number) => boolean
  starting?: string
  /** Gets the code exactly as it was typed. */
  send: (code: string) => Promise<void>
}

/** A code that gives booking credit, and why it doesn't. */
export function CodeCard({
  title,
  label,
  placeholder,
  button,
  maxLength,
  isWhole,
  starting = '',
  send,
}: CodeCardProps) {
  const [code, setCode] = useState(starting)
  const { busy, error, failure, run } = useAction()
  const sendIt = () =>
    run(async () => {
      await send(code)
      setCode((now) => (now === code ? '' : now))
    })
  return (
    <Card>
      <Fields>
        <Heading>{title}</Heading>
        <Field
          label={label}
          placeholder={placeholder}
          value={code}
          onChangeText={setCode}
          error={error}
          isWrong={isRefusal(failure)}
          maxLength={maxLength}
          autoCapitalize="characters"
          autoCorrect={false}
        />
        <Button
          title={button}
          variant="secondary"
          loading={busy}
          disabled={!isWhole(lengthOf(code))}
          onPress={() => void sendIt()}
        />
      </Fields>
    </Card>
  )
}
