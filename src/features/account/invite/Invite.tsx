import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { ReferralSummary } from '@/core/api/records/referral'
import { copyText } from '@/core/device/clipboard'
import { formatDate } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { tell } from '@/core/ui/dialog'
import { Figure } from '@/core/ui/Figure'
import { Heading } from '@/core/ui/Heading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, radius, space, type } from '@/core/ui/theme'
import {
  formatKes,
  PROMO_CODE_MIN,
  REFERRAL_CLAIM_DAYS,
  REFERRAL_CODE_LENGTH,
  REFERRAL_MIN_BOOKING_CENTS,
  REFERRAL_MONTHLY_CAP,
} from '@/rules'

import { CodeCard } from './CodeCard'
import { referralsQuery } from './queries'
import { inviteText, shareInvite, shareOnWhatsApp } from './sharing'
import { useCodes } from './useCodes'

/** Invites friends, tells what that has earned, and takes codes that give booking credit. */
export function Invite() {
  const { code } = useLocalSearchParams<{ code?: string }>()
  const referrals = useQuery(referralsQuery)
  const { claim, redeem } = useCodes()
  const friendsCode = ({ canEnterCode, welcomeCents }: ReferralSummary) =>
    canEnterCode ? (
      <CodeCard
        key={code}
        title="Got a friend’s code?"
        label="Invite code"
        placeholder="e.g. R4T9WB"
        button={`Get ${formatKes(welcomeCents)} credit`}
        maxLength={8}
        isWhole={(length) => length === REFERRAL_CODE_LENGTH}
        starting={code}
        send={claim}
      />
    ) : null
  return (
    <Screen edges={[]} background={colors.page} onRefresh={referrals.refetch}>
      <LoadState query={referrals}>
        {(referral) => (
          <View style={styles.page}>
            <RefreshFailed query={referrals} />
            {/* Whoever comes by a friend’s link came for this. */}
            {code ? friendsCode(referral) : null}
            <InviteCard referral={referral} />
            <View style={styles.figures}>
              <Card style={styles.figure}>
                <Figure label="Joined" value={referral.invited} />
              </Card>
              <Card style={styles.figure}>
                <Figure label="Booked" value={referral.rewarded} />
              </Card>
              <Card style={styles.figure}>
                <Figure label="Earned" value={formatKes(referral.earnedCents)} />
              </Card>
            </View>
            {referral.creditCents ? <CreditCard {...referral} /> : null}
            <CodeCard
              title="Have a promo code?"
              label="Promo code"
              placeholder="e.g. WIKENDI250"
              button="Add credit"
              maxLength={24}
              isWhole={(length) => length >= PROMO_CODE_MIN}
              send={redeem}
            />
            {code ? null : friendsCode(referral)}
            <Prose style={type.caption}>
              {`How it works: your friend enters your code when they sign up (or within ${REFERRAL_CLAIM_DAYS} days, before their first booking). Their booking of ${formatKes(REFERRAL_MIN_BOOKING_CENTS)} or more earns your reward — up to ${REFERRAL_MONTHLY_CAP} friends a month. Credit comes off ZUVO’s fee only, never the owner’s price.`}
            </Prose>
          </View>
        )}
      </LoadState>
    </Screen>
  )
}

function InviteCard({ referral }: { referral: ReferralSummary }) {
  const { me } = useAuth()
  const t = useT()
  const { code, link, enabled, welcomeCents, rewardCents } = referral
  const message = inviteText({ referral, fullName: me?.full_name, t })

  const copy = async () => {
    const isCopied = await copyText(link).then(
      () => true,
      () => false,
    )
    await tell(isCopied ? 'Link copied' : 'Your invite link', link)
  }
  return (
    <Card style={styles.card}>
      <Heading size="h2">Invite friends to ZUVO</Heading>
      <Prose style={type.body}>
        {enabled
          ? `Your friend gets ${formatKes(welcomeCents)} off their first booking. You get ${formatKes(rewardCents)} once it’s paid.`
          : 'Share ZUVO with friends — rewards are paused right now.'}
      </Prose>
      <Pressable
        role="button"
        aria-label={`Your code ${code}. Tap to copy the link.`}
        onPress={() => void copy()}
        style={styles.code}
      >
        <Caption>YOUR CODE</Caption>
        <Text style={styles.letters}>{code}</Text>
        <Text style={type.caption}>Tap to copy the link</Text>
      </Pressable>
      <Button
        title="Share on WhatsApp"
        variant="mpesa"
        onPress={() => void shareOnWhatsApp(message, link)}
      />
      <Button
        title="More ways to share"
        variant="secondary"
        onPress={() => void shareInvite(message, link)}
      />
    </Card>
  )
}

const CreditCard = ({ creditCents, creditExpiresAt, creditExpiringCents }: ReferralSummary) => (
  <Card style={styles.card}>
    <Caption>YOUR BOOKING CREDIT</Caption>
    <Prose style={type.amount}>{formatKes(creditCents)}</Prose>
    <Text style={type.bodyS}>
      Comes off ZUVO’s fee on your next bookings automatically. It can’t be withdrawn.
    </Text>
    {creditExpiresAt && creditExpiringCents ? (
      <Prose style={type.label}>
        {formatKes(creditExpiringCents)} expires {formatDate(creditExpiresAt)} — book before then.
      </Prose>
    ) : null}
  </Card>
)

const styles = StyleSheet.create({
  page: { gap: space.lg },
  card: { gap: space.md },
  code: {
    alignItems: 'center',
    gap: space.xs,
    padding: space.lg,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  letters: { ...type.amount, letterSpacing: 6 },
  figures: { flexDirection: 'row', gap: space.md },
  figure: { flex: 1, padding: space.md },
})
