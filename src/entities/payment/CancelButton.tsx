import { useMutation } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { useEffect } from 'react'

import type { useChange } from '@/core/actions/useChange'
import { errorMessage } from '@/core/api/errorMessage'
import { Button } from '@/core/ui/Button'
import { isSure, type Doubt } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'

type Question = Doubt & { message: string }

type CancelButtonProps<Terms> = {
  title: string
  /** Cancels, and shows what has come of it. */
  action: ReturnType<typeof useChange>
  /** What cancelling would give back at this moment. */
  readTerms: () => Promise<Terms>
  onRefused?: () => void
  /** What speaks for cancelling, in figures. Once one of them has fallen, people are asked again. */
  gains: (terms: Terms) => number[]
  question: (terms: Terms) => Question
  cancel: (terms: Terms) => Promise<unknown>
}

const isWorse = (now: readonly number[], agreed: readonly number[]) =>
  now.some((gain, index) => gain < (agreed[index] ?? 0))

const askedAgain = ({ message, ...question }: Question): Question => ({
  ...question,
  message: `This has changed since you were asked.\n\n${message}`,
})

/** Says what cancelling would give back, and cancels once that has been read, on these terms. */
export function CancelButton<Terms>(props: CancelButtonProps<Terms>) {
  const { title, action, readTerms, onRefused, gains, question, cancel } = props
  const terms = useMutation({ mutationFn: readTerms, onError: onRefused })
  // Whoever has gone on to another screen by then isn't asked about it: they may be paying there.
  const { reset } = terms
  const isInFront = useIsFocused()
  useEffect(() => {
    if (!isInFront) reset()
  }, [isInFront, reset])

  const confirm = async (read: Terms) => {
    if (!(await isSure(question(read)))) return
    await action.change(async () => {
      // The line for a refund may have passed while the question stood open.
      let agreed = read
      for (;;) {
        const now = await readTerms()
        if (!isWorse(gains(now), gains(agreed))) return cancel(now)
        if (!(await isSure(askedAgain(question(now))))) return undefined
        agreed = now
      }
    })
  }
  const press = () => {
    action.clearError()
    terms.mutate(undefined, { onSuccess: (read) => void confirm(read) })
  }
  return (
    <>
      <ErrorText>{terms.error ? errorMessage(terms.error) : action.error}</ErrorText>
      <Button
        variant="text"
        title={title}
        loading={terms.isPending || action.busy}
        onPress={press}
      />
    </>
  )
}
