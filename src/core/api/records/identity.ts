import type { KycIdType, KycPhotoSlot } from '@/rules'

/** Where somebody's ID check and driving licence stand: GET /kyc/status. */
export type KycStatus = {
  /** "manual": people at ZUVO look at photos. With any other, a partner's page does it all. */
  mode: string
  /** "verified", "pending" or "failed"; any other before the first check. */
  status: string
  /** A person at ZUVO is looking at it. */
  needsReview: boolean
  /** The open check waits for its photos. */
  awaitingPhotos: boolean
  /** Of the open check. */
  id?: string | null
  idType?: KycIdType
  /** What the selfie has to show: "Touch your left ear". */
  challenge?: string
  savedPhotos?: KycPhotoSlot[]
  /** Why the last check failed: a code. */
  failureReason?: string | null
  /** The same in a reviewer's words. */
  rejectMessage: string | null
  /** By when a reviewer will have answered. */
  reviewDueAt: string | null
  licenceStatus?: 'none' | 'pending' | 'verified' | 'rejected'
}
