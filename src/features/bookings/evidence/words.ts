import type { EvidencePhoto } from '@/core/api/records/dispute'
import { capitalised } from '@/core/format/names'
import { wordsFor } from '@/core/wordsFor'

export const stageLabel = wordsFor<EvidencePhoto['stage'], string>(
  { handover: 'Handover', during: 'During', return: 'Return', dispute: 'Dispute' },
  capitalised,
)

/** Whose photo it is. */
export const PHOTO_ROLE_LABEL: Record<EvidencePhoto['role'], string> = {
  renter: 'Renter',
  owner: 'Owner',
  ops: 'ZUVO',
}
