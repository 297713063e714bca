import type { TextStyle } from 'react-native'

import { colors, font } from './theme'

/** The words on cards of places and activities, by role. */
export const cardText = {
  title: { fontFamily: font.semibold, fontSize: 15, lineHeight: 21, color: colors.ink },
  rowTitle: { fontFamily: font.semibold, fontSize: 14, lineHeight: 19, color: colors.ink },
  meta: { fontFamily: font.body, fontSize: 13, lineHeight: 18, color: colors.muted },
  price: { fontFamily: font.bold, fontSize: 14, lineHeight: 20, color: colors.ink },
  rowPrice: { fontFamily: font.bold, fontSize: 13, lineHeight: 18, color: colors.ink },
  small: { fontFamily: font.body, fontSize: 11.5, lineHeight: 15, color: colors.muted },
} as const satisfies Record<string, TextStyle>
