import * as ExpoLinking from 'expo-linking'
import { Linking, Platform } from 'react-native'

import { ErrorForPeople } from '@/core/errorForPeople'

/** Web pages, the dialler, mail, the app store and the chat app that invitations go to. */
const KNOWN_SCHEME = /^(https?|tel|mailto|market|whatsapp):/i
const WEB_PAGE = /^https?:\/\//i

/** Opens a link of the app's or the server's own outside the app. Fails when nothing opens it. */
export async function openLink(url: string): Promise<void> {
  if (!KNOWN_SCHEME.test(url)) throw new ErrorForPeople('This link can’t be opened.')
  await Linking.openURL(url)
}

/** Whether a text typed by another person is a link to follow: only web pages are. */
export const isWebPage = (text: string) => WEB_PAGE.test(text.trim())

/** Opens a link that another person typed. */
export async function openTypedLink(text: string): Promise<void> {
  if (!isWebPage(text)) throw new ErrorForPeople('This link can’t be opened.')
  await Linking.openURL(text.trim())
}

/** Whether the phone has an app for this link. A browser has none beyond itself. */
export const canOpen = async (url: string): Promise<boolean> =>
  Platform.OS === 'web' ? WEB_PAGE.test(url) : Linking.canOpenURL(url).catch(() => false)

/** The phone's page of settings for this app, where a refused permission can be given. */
export const openAppSettings = () => Linking.openSettings()

/** The link into this app at which a partner's ID check ends: zuvo://kyc-done */
export const idCheckDone = () => ExpoLinking.createURL('kyc-done')

type Spot = { lat: number; lng: number }

export const mapsLink = ({ lat, lng }: Spot) =>
  `https://www.google.com/maps/search/?api=1&query=${lat},${lng}`

export const directionsLink = ({ lat, lng }: Spot) =>
  `https://www.google.com/maps/dir/?api=1&destination=${lat},${lng}`
