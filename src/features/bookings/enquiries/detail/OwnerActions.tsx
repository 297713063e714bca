/*
 * Picks the owner's controls from the status of the enquiry and the revising flag. A pending
 * enquiry shows the quote form at once; a quoted one shows a button that asks the parent to turn
 * revising on, which then brings up the same form. The parent owns that flag, while the action
 * passed in carries out the calls and supplies the busy state and the error. An open enquiry can
 * also be declined, through a step that first reveals a field for the reason.
 */
import { useRef, useState, type ReactNode } from 'react'
import { View } from 'react-native'

import type { Enquiry } from '@/core/api/records/enquiry'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Locked } from '@/core/ui/locked'

import { isOpen } from '../enquiryText'
import { QuoteForm } from './quote/QuoteForm'
import type { EnquiryCall } from './useEnquiryCall'
import { ViewBooking } from './ViewBooking'

type OwnerActionsProps = {
  e: Enquiry
  action: EnquiryCall
  /** The owner changes a quote that was sent. */
  revising: boolean
  /**
   * Called with true by the revise button, and with false on cancel or once a quote has been
   * taken.
   */
  onRevise: (revising: boolean) => void
  /** The form for it has opened, at this height of the page. */
  onFormOpen: (y: number) => void
}

/** Where the owner names a price, changes it, or says no. */
export function OwnerActions(props: OwnerActionsProps) {
  const { e, action, revising, onRevise, onFormOpen } = props
  const { status } = e
  // Revising counts only while the enquiry is open, so a flag left on doesn't keep the form up
  // after it closes. The form shows the error itself; without a form the error gets its own line.
  const isForm = isOpen(e) && (status === 'pending' || revising)

  return (
    <Locked value={action.busy}>
      {isForm ? (
        // The button that opens it may stand far above.
        <Appearing onAppear={revising ? onFormOpen : undefined}>
          <QuoteForm
            e={e}
            busy={action.busy}
            error={action.error}
            onSubmit={(quote) => action.call('quote', quote, { onTaken: () => onRevise(false) })}
            onCancel={revising ? () => onRevise(false) : undefined}
          />
        </Appearing>
      ) : null}
      {!isForm && action.error ? <ErrorText>{action.error}</ErrorText> : null}
      {status === 'quoted' && !revising ? (
        <Button variant="secondary" title="Revise quote" onPress={() => onRevise(true)} />
      ) : null}
      {isOpen(e) ? <Decline e={e} action={action} /> : null}
      <ViewBooking e={e} />
    </Locked>
  )
}

type AppearingProps = { children: ReactNode; onAppear?: (y: number) => void }

/** Tells once where its content has come up. */
function Appearing({ children, onAppear }: AppearingProps) {
  // A ref, because changing it needs no new render. Layout events come again whenever the size or
  // position changes, for instance as quote lines are added, and without this the parent would be
  // told each time.
  const isTold = useRef(false)
  return (
    <View
      onLayout={({ nativeEvent }) => {
        if (!isTold.current) onAppear?.(nativeEvent.layout.y)
        isTold.current = true
      }}
    >
      {children}
    </View>
  )
}

function Decline({ e, action: { call } }: Pick<OwnerActionsProps, 'e' | 'action'>) {
  const [declining, setDeclining] = useState(false)
  // The enquiry's id is part of the key, so a reason typed for one enquiry doesn't turn up under
  // another. On sending it is trimmed, and a blank one goes out as undefined, not as an empty
  // string.
  const [reason, setReason] = useKeptText(`reason ${e.id}`)
  if (!declining) {
    return (
      <Button variant="text" title="Can’t host this event" onPress={() => setDeclining(true)} />
    )
  }
  return (
    <Card>
      <Fields>
        <Field
          label="Reason (optional, private)"
          maxLength={280}
          value={reason}
          onChangeText={setReason}
        />
        <Button
          variant="destructive"
          title="Decline enquiry"
          onPress={() => call('decline', { reason: reason.trim() || undefined })}
        />
      </Fields>
    </Card>
  )
}
