import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Enquiry, EnquiryListItem } from '@/core/api/records/enquiry'

export type EnquirySide = 'renter' | 'owner'

/** What the person has asked for, or is asked for as an owner: everywhere, or at one place. */
export const enquiriesQuery = (side: EnquirySide, listingId?: string) =>
  queryOptions({
    queryKey: ['enquiries', side, listingId ?? 'all'],
    queryFn: () =>
      api<EnquiryListItem[]>('GET', at`/enquiries${{ role: side, listing: listingId }}`),
  })

export const enquiryQuery = (id: string) =>
  queryOptions({
    queryKey: ['enquiry', id],
    queryFn: () => needReply(api<Enquiry>('GET', at`/enquiries/${id}`)),
  })

/** It is the owner's turn: no quote yet, or one that the renter wants changed. */
export const waitsForOwner = ({
  status,
  changesRequested,
}: Pick<EnquiryListItem, 'status' | 'changesRequested'>) =>
  status === 'pending' || (status === 'quoted' && Boolean(changesRequested))
