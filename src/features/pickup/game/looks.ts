import { router } from 'expo-router'

import type { PickupPost } from '@/core/api/records/pickup'

export const isForTeam = ({ type }: PickupPost) => type === 'team_seeking_players'
export const isOpen = ({ status }: PickupPost) => status === 'active'

/** A fee is asked by M-Pesa where there is a booked pitch; else people pay there. */
export const isPaidByMpesa = ({ booking, feePerPlayer }: PickupPost) =>
  Boolean(booking && feePerPlayer)

/** Where the game is, at the end of a sentence. */
export const placeText = ({ booking, area }: PickupPost) =>
  booking ? ` at ${booking.listing.title}` : area ? `, ${area}` : ''

/** Back to the list that this came from; from elsewhere, it takes the place of this screen. */
export const browseGames = () => router.dismissTo('/pickup')

export const openPitch = ({ booking }: PickupPost) =>
  booking && router.push({ pathname: '/listing/[id]', params: { id: booking.listing.id } })
