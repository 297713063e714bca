import { Text } from 'react-native'

import { openBrowser } from '@/core/device/browser'
import { colors, font, type } from '@/core/ui/theme'
import { WEB_ORIGIN } from '@/rules'

/** Where ZUVO's public web pages live. */
export const WEB_URL = WEB_ORIGIN
/** The same as people read it. */
export const WEB_HOST = WEB_ORIGIN.replace(/^https?:\/\//, '')

type LegalPage = 'terms' | 'privacy'

export async function openLegal(page: LegalPage): Promise<void> {
  await openBrowser(`${WEB_URL}/${page}`).catch(() => {})
}

/** Stands under every form that opens an account or signs in. */
export const LegalNotice = () => (
  <Text style={[type.caption, { textAlign: 'center' }]}>
    By continuing you agree to ZUVO’s <LegalLink page="terms">Terms of Service</LegalLink> and{' '}
    <LegalLink page="privacy">Privacy Policy</LegalLink>.
  </Text>
)

/** Part of a sentence. */
export const LegalLink = ({ page, children }: { page: LegalPage; children: string }) => (
  <Text
    role="link"
    onPress={() => void openLegal(page)}
    style={{ fontFamily: font.semibold, color: colors.forestLight }}
  >
    {children}
  </Text>
)
