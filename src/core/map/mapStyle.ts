import { colors } from '@/core/ui/theme'

import type { MapStyleRule } from './mapTypes'

/** The ground under the pins: pale, so that prices and people's choices stand out. */
export const ground = {
  land: '#F5F3EF',
  park: '#E0EBD8',
  water: '#CFE2EE',
  road: '#FFFFFF',
  highway: '#F3E4C6',
  label: colors.muted,
} as const

/** The look of every map that people browse. A later rule wins where two touch the same thing. */
export const cleanMapStyle: readonly MapStyleRule[] = [
  { elementType: 'geometry', stylers: [{ color: ground.land }] },
  { elementType: 'labels.text.fill', stylers: [{ color: ground.label }] },
  { elementType: 'labels.text.stroke', stylers: [{ color: colors.white }] },
  { featureType: 'poi', stylers: [{ visibility: 'off' }] },
  { featureType: 'poi.park', stylers: [{ visibility: 'on' }] },
  { featureType: 'poi.park', elementType: 'geometry', stylers: [{ color: ground.park }] },
  { featureType: 'poi.park', elementType: 'labels', stylers: [{ visibility: 'off' }] },
  { featureType: 'transit', stylers: [{ visibility: 'off' }] },
  { featureType: 'road', elementType: 'geometry', stylers: [{ color: ground.road }] },
  { featureType: 'road', elementType: 'labels.icon', stylers: [{ visibility: 'off' }] },
  { featureType: 'road.highway', elementType: 'geometry', stylers: [{ color: ground.highway }] },
  { featureType: 'road.arterial', elementType: 'labels', stylers: [{ visibility: 'simplified' }] },
  { featureType: 'water', elementType: 'geometry', stylers: [{ color: ground.water }] },
  { featureType: 'administrative.land_parcel', stylers: [{ visibility: 'off' }] },
]
