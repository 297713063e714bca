import type { Review } from '@/core/api/records/listing'
import { formatDate } from '@/core/format/dates'

export const tagsText = ({ tags }: Review) => tags.join(' · ')

export const quoted = (comment: string) => `“${comment}”`

/** "Asha · Tue, 12 Jan" */
export const byline = ({ reviewer, publishedAt }: Review) =>
  `${reviewer || 'Renter'} · ${publishedAt ? formatDate(publishedAt) : ''}`
