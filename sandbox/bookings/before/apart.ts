import { kept } from '../../kept'
import type { StoredBooking } from '../records'

/**
 * What companies have booked before the start, by id. It is over, and nothing becomes of it any more,
 * so it stays apart from the world's own.
 */
export const apartOf = kept(() => new Map<string, StoredBooking>())
