import { ErrorText } from '@/core/ui/ErrorText'

import { PAYMENT_FAILURE } from './attempt'

/** Why the last prompt brought no money, while another one can be sent. */
export const PaymentFailed = ({ code }: { code?: string }) =>
  code ? (
    <ErrorText>{`${PAYMENT_FAILURE[code]?.title ?? 'Payment didn’t go through'} — try again.`}</ErrorText>
  ) : null
