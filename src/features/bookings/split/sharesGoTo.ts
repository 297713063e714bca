import type { Booking } from '@/core/api/records/booking'

/** Who has the money back that teammates pay: whoever gave it. */
export const sharesGoTo = ({ familyPayer }: Pick<Booking, 'familyPayer'>) =>
  familyPayer ?? 'your ZUVO wallet'
