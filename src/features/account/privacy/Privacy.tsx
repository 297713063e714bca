import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { analyticsAvailable } from '@/core/analytics'
import type { CurrentUser } from '@/core/api/records/user'
import { useAuth } from '@/core/session/AuthProvider'
import { MeMissing } from '@/core/session/MeMissing'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { ToggleRow } from '@/core/ui/Toggle'
import { useSettings } from '@/entities/person/useSettings'
import { EMAIL_CATEGORY_HELP, EMAIL_CATEGORY_LABEL } from '@/rules'

import { AnalyticsSwitch } from './AnalyticsSwitch'
import { BlockedList } from './BlockedList'
import { DataUse } from './DataUse'

/** The mails that somebody may go without. Nobody is asked about reports that they don't get. */
const mailsFor = ({ is_owner, company_money }: CurrentUser) => [
  'activity' as const,
  ...(is_owner ? (['owner_reports'] as const) : []),
  ...(company_money ? (['company_reports'] as const) : []),
]

/** What ZUVO and others may know of somebody, and send them. */
export function Privacy() {
  const { me } = useAuth()
  const settings = useSettings()
  if (!me) return <MeMissing />
  return (
    <Screen edges={[]} background={colors.page}>
      <View style={styles.cards}>
        <Card style={styles.switches}>
          <ToggleRow
            title="Offers and news"
            text="Occasional SMS, email and push about deals and new things on ZUVO, including offers from places you’ve saved (at most one a week). Booking and account messages always come."
            {...settings.toggle('marketing_opt_in', me.marketing_opt_in ?? false)}
          />
          <ToggleRow
            title="Browse profiles privately"
            text="People whose profile you open see “someone browsing privately”. While it’s on, you see how many viewed you, not who."
            {...settings.toggle('browse_privately', me.browse_privately ?? false)}
          />
          {analyticsAvailable ? <AnalyticsSwitch /> : null}
        </Card>
        {me.teen ? null : <BlockedList />}
        <Card style={styles.switches}>
          <Caption>EMAIL</Caption>
          {mailsFor(me).map((mail) => (
            <ToggleRow
              key={mail}
              title={EMAIL_CATEGORY_LABEL[mail]}
              text={EMAIL_CATEGORY_HELP[mail]}
              {...settings.toggle(`email_${mail}`, me.email_prefs?.[mail] ?? true)}
            />
          ))}
          <Text style={type.caption}>
            Sign-in codes, security notices, receipts and tax invoices always go to{' '}
            {me.email || 'your email'}.
          </Text>
        </Card>
        <Button title="Your devices" variant="secondary" onPress={() => router.push('/devices')} />
        <DataUse me={me} settings={settings} />
        <Button
          title="Delete my account"
          variant="destructive"
          onPress={() => router.push('/delete-account')}
        />
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  cards: { gap: space.lg },
  switches: { gap: space.xl },
})
