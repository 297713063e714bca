import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'

import { api } from '@/core/api/client'
import { LANGUAGES, setLang, useLang } from '@/core/i18n/language'
import { ask } from '@/core/ui/dialog'
import { NavRow } from '@/core/ui/NavRow'
import { Section } from '@/core/ui/Section'
import { formatKes } from '@/rules'

import { referralsQuery } from '../invite/queries'

async function chooseLanguage() {
  const lang = await ask({
    title: 'Language · Lugha',
    message: 'Booking, payment and sign-in screens are in Kiswahili; more screens are coming.',
    buttons: [...LANGUAGES, { key: 'cancel', label: 'Cancel', style: 'cancel' }],
  })
  if (lang === null || lang === 'cancel') return
  setLang(lang)
  // Only tells the person's next phone; here the language has already changed.
  api('PATCH', '/users/me', { preferred_language: lang }).catch(() => {})
}

/** What people look for last: friends, language, help and what ZUVO knows about them. */
export function MoreRows() {
  const lang = useLang()
  const { data: referral } = useQuery(referralsQuery)
  return (
    <Section title="More">
      <NavRow
        icon="share"
        title="Invite friends"
        sub={
          referral?.enabled
            ? `Your friend gets ${formatKes(referral.welcomeCents)} off — you get ${formatKes(referral.rewardCents)}`
            : 'Share ZUVO with friends'
        }
        onPress={() => router.push('/invite')}
      />
      <NavRow
        icon="globe"
        title="Language · Lugha"
        value={LANGUAGES.find(({ key }) => key === lang)?.label}
        onPress={() => void chooseLanguage()}
      />
      <NavRow
        icon="help"
        title="Get help"
        sub="Answers, chat, WhatsApp"
        onPress={() => router.push('/help')}
      />
      <NavRow icon="lock" title="Privacy & data" onPress={() => router.push('/privacy')} />
    </Section>
  )
}
