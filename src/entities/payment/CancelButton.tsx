import { useMutation } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { useEffect } from 'react'

import type { useChange } from '@/core/actions/useChange'
import { errorMessage } from '@/core/api/errorMessage'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'

type CancelButtonProps<Terms> = {
  title: string
  /** Cancels, and shows what has come of it. */
  action: ReturnType<typeof useChange>
  /** What cancelling would give back at this moment. */
  readTerms: () => Promise<Terms>
  onRefused?: () => void
  question: (terms: Terms) => Parameters<typeof isSure>[0]
  cancel: (terms: Terms) => Promise<unknown>
}

/** Says what cancelling would give back, and cancels once that has been read. */
export function CancelButton<Terms>(props: CancelButtonProps<Terms>) {
  const { title, action, readTerms, onRefused, question, cancel } = props
  const terms = useMutation({ mutationFn: readTerms, onError: onRefused })
  // Whoever has gone on to another screen by then isn't asked about it: they may be paying there.
  const { reset } = terms
  const isInFront = useIsFocused()
  useEffect(() => {
    if (!isInFront) reset()
  }, [isInFront, reset])

  const confirm = async (read: Terms) => {
    if (await isSure(question(read))) await action.change(() => cancel(read))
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
