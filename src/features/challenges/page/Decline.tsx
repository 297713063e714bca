import { useState } from 'react'

import { forgetForm } from '@/core/forms/keptForms'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { CHALLENGE_MESSAGE_MAX } from '@/rules'

import type { Moves } from '../useMove'

type DeclineProps = { challengeId: string; moves: Moves }

/** Says no, with a reason that the others don't read. */
export function Decline({ challengeId, moves }: DeclineProps) {
  const [isOpen, setOpen] = useState(false)
  const form = `reason ${challengeId}` as const
  const [reason, setReason] = useKeptText(form)
  if (!isOpen) return <Button variant="text" title="Decline" onPress={() => setOpen(true)} />

  const decline = () =>
    moves.make({
      name: 'decline',
      body: { reason: reason.trim() || undefined },
      isDone: ({ status }) => status === 'declined',
      after: () => {
        void forgetForm(form)
        setOpen(false)
      },
    })
  return (
    <Card>
      <Fields>
        <Field
          multiline
          autoFocus
          label="Reason (optional, private)"
          placeholder="Only your team and ZUVO see this"
          maxLength={CHALLENGE_MESSAGE_MAX}
          value={reason}
          onChangeText={setReason}
        />
        <Button
          variant="destructive"
          title="Decline challenge"
          loading={moves.busy}
          onPress={() => void decline()}
        />
        <Button variant="text" title="Not now" onPress={() => setOpen(false)} />
      </Fields>
    </Card>
  )
}
