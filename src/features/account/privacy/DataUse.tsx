import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { CurrentUser } from '@/core/api/records/user'
import { countOf, inDays } from '@/core/format/figures'
import { openLegal } from '@/core/legal'
import { DATA_COMMISSIONER, SUPPORT_EMAIL } from '@/core/settings'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Pressable } from '@/core/ui/Pressable'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import type { Settings } from '@/entities/person/useSettings'
import { DAY_MS, KYC_PHOTO_RETENTION_MS, RETENTION } from '@/rules'

import { hasNewTerms } from '../hasNewTerms'

const YEAR_MS = 365 * DAY_MS

const SHORTLY = [
  {
    title: 'What we collect',
    text: 'Your account details, your ID check, what you book and pay for (never your M-Pesa PIN or card numbers), and your location only while you use the app and when you check in.',
  },
  {
    title: 'Why',
    text: 'To run your bookings, payments and chats; to keep ZUVO safe (ID checks, fraud, the ZUVO Score); and to keep the records Kenyan tax law requires.',
  },
  {
    title: 'Who sees it',
    text: 'Other people see your name, @handle, score band and reviews — never your phone number. Trusted providers (hosting, M-Pesa, SMS, email) process it for ZUVO only. We never sell your data.',
  },
  {
    title: 'How long we keep it',
    text: `Your account while it’s open. Payment and tax records 7 years. ID photos ${inDays(KYC_PHOTO_RETENTION_MS)}. Check-in GPS ${inDays(RETENTION.gpsMs)}. Chat messages ${countOf(RETENTION.chatMs / YEAR_MS, 'year')}.`,
  },
  {
    title: 'Your rights',
    text: `Correct your details in Edit profile, delete your account below, or email ${SUPPORT_EMAIL} for a copy of your data. You can complain to the Data Protection Commissioner (${DATA_COMMISSIONER}).`,
  },
]

type DataUseProps = { me: CurrentUser; settings: Settings }

/** What ZUVO does with somebody’s data, in short and in full, and new terms to accept. */
export function DataUse({ me, settings: { acceptTerms, termsError, busy } }: DataUseProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <Card style={styles.card}>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        hitSlop={8}
        repeats
        onPress={() => setOpen(!isOpen)}
        style={styles.head}
      >
        <Text style={styles.title}>How ZUVO uses your data</Text>
        <Text style={type.link}>{isOpen ? 'Hide ▴' : 'Read ▾'}</Text>
      </Pressable>
      {isOpen ? (
        <>
          {SHORTLY.map(({ title, text }) => (
            <View key={title}>
              <Text style={type.label}>{title}</Text>
              <Text style={type.bodyS}>{text}</Text>
            </View>
          ))}
          <Text style={type.caption}>
            A short version — the Privacy Policy below is the full one.
          </Text>
        </>
      ) : null}
      {hasNewTerms(me) ? (
        <>
          <Text style={type.body}>
            We’ve updated our Terms and Privacy Policy. Please read and accept them.
          </Text>
          <ErrorText>{termsError}</ErrorText>
          <Button
            title="Accept the updated terms"
            loading={busy}
            onPress={() => void acceptTerms(me.legal_version ?? '')}
          />
        </>
      ) : null}
      <View style={styles.pages}>
        <TextLink title="Privacy Policy" onPress={() => void openLegal('privacy')} />
        <TextLink title="Terms of Service" onPress={() => void openLegal('terms')} />
      </View>
      <Text style={styles.last}>
        Want a copy of your data, or something corrected that you can’t edit yourself? Email{' '}
        {SUPPORT_EMAIL}.
      </Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  head: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: space.sm },
  title: { ...type.h3, flexShrink: 1 },
  last: {
    ...type.caption,
    paddingTop: space.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  pages: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.xl, rowGap: space.md },
})
