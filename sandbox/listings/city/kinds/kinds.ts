import type { ListingCategory } from '@/rules'

import type { Kind } from './kind'
import { SERVICES } from './services'
import { SPACES } from './spaces'
import { SPORTS } from './sports'
import { STAYS } from './stays'
import { VEHICLES } from './vehicles'
import { VENUES } from './venues'

export const KINDS: Record<ListingCategory, Kind> = {
  ...SPORTS,
  ...VEHICLES,
  ...SPACES,
  ...VENUES,
  ...STAYS,
  ...SERVICES,
}
