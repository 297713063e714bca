import type { SupportStatus, SupportTopic } from '@/rules'

/** An answer of the help centre. */
export type HelpArticle = { id: string; question: string; answer: string; topic: SupportTopic }

/** How ZUVO can be reached. What is missing isn't offered. */
export type SupportContact = {
  whatsapp?: string | null
  phone?: string | null
  email?: string | null
  /** "Every day, 7 am – 10 pm" */
  hours?: string | null
  replyWithinHours?: number | null
}

/** "staff" for ZUVO's people, "system" for a line that nobody wrote; else the person's own. */
type Role = string

export type SupportMessage = {
  id: string
  role: Role
  /** Whoever reads it wrote it. */
  mine: boolean
  body: string
  at: string
}

/** What somebody has asked ZUVO, with all that was said since. */
export type SupportTicket = {
  id: string
  /** "HLP-2027-00007" */
  ref: string
  subject: string
  topicLabel: string
  /** "open" waits for ZUVO, "pending" for the person. */
  status: SupportStatus
  /** By then a person has replied, as long as it waits for ZUVO. */
  replyDueAt?: string | null
  booking?: { id: string; ref: string; title: string } | null
  messages: SupportMessage[]
}

/** An item of GET /support/tickets. */
export type SupportTicketItem = Pick<SupportTicket, 'id' | 'ref' | 'subject' | 'status'> & {
  last?: { role: Role; body: string } | null
  updatedAt: string
}
