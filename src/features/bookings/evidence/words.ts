import type { EvidencePhoto } from '@/core/api/records/dispute'

export const STAGE_LABEL: Record<EvidencePhoto['stage'], string> = {
  handover: 'Handover',
  during: 'During',
  return: 'Return',
  dispute: 'Dispute',
}

/** Whose photo it is. */
export const PHOTO_ROLE_LABEL: Record<EvidencePhoto['role'], string> = {
  renter: 'Renter',
  owner: 'Owner',
  ops: 'ZUVO',
}
