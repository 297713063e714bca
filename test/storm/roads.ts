import { ACTIVITIES } from './roads/activities'
import { AFTERWARDS } from './roads/afterwards'
import { PROMOTIONS } from './roads/promotions'
import { PURCHASES } from './roads/purchases'
import type { Road } from './roads/road'

/** Every way on which money moves. */
export const ROADS: readonly Road[] = [...PURCHASES, ...ACTIVITIES, ...AFTERWARDS, ...PROMOTIONS]
