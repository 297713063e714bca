import { formatTime } from '@/core/format/dates'
import { Notice } from '@/core/ui/Notice'

type WaitsForApprovalProps = {
  /** "Your time" */
  what: string
  /** How long it is held. */
  until: string | null
}

/** In place of the way to pay, while a company or a relative was asked to. */
export const WaitsForApproval = ({ what, until }: WaitsForApprovalProps) => (
  <Notice
    tone="amber"
    title="⏳ Waiting for approval"
    text={`${what} is held until ${formatTime(until ?? '')}. Once they say yes it’s paid automatically, and you’ll get a notification.`}
  />
)
