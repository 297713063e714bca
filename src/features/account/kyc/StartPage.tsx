import { ActivityIndicator, StyleSheet, View } from 'react-native'

import type { KycStatus } from '@/core/api/records/identity'
import { safeBack } from '@/core/nav/returnTrips'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

import { bannerFor, isManual, replyText, TERMS } from './kycText'
import { StartForm } from './StartForm'

type StartPageProps = {
  status: KycStatus
  from?: string
  /** The partner’s page was opened in this visit. */
  isWithPartner: boolean
  onPartner: (isOpen: boolean) => void
}

/** Before the ID is checked: what it takes, or how far the check is. */
export function StartPage({ status, from, isWithPartner, onPartner }: StartPageProps) {
  const banner = bannerFor(from)
  const isPending = status.status === 'pending'
  return (
    <View style={styles.page}>
      {banner ? (
        <Notice tone="red" title={`${banner.icon} ${banner.title}`} text={banner.body} />
      ) : null}
      <View style={styles.card}>
        <Heading size="h1">Verify your identity</Heading>
        <Prose style={type.body}>{TERMS[isManual(status) ? 'manual' : 'partner'].lead}</Prose>
      </View>
      {isPending && status.needsReview ? (
        <Card style={styles.card}>
          <Heading>🔎 Our team is checking your ID</Heading>
          <ReplyDue at={status.reviewDueAt} />
        </Card>
      ) : isPending && isWithPartner ? (
        <Card style={[styles.card, styles.centred]}>
          <ActivityIndicator color={colors.forest} />
          <Heading>Checking your ID…</Heading>
          <Prose style={styles.centredText}>
            This usually takes 1–3 minutes. You can leave this screen — we&apos;ll update your
            profile.
          </Prose>
        </Card>
      ) : (
        <StartForm status={status} onPartner={onPartner} />
      )}
      {isPending && (status.needsReview || isWithPartner) ? (
        <Button title="Done" onPress={() => safeBack('/me')} />
      ) : null}
    </View>
  )
}

const ReplyDue = ({ at }: { at: string | null }) => (
  <Prose style={type.body}>{replyText(at, useNow(60_000))}</Prose>
)

const styles = StyleSheet.create({
  page: { gap: space.lg },
  card: { gap: space.sm },
  centred: { alignItems: 'center' },
  centredText: { ...type.body, textAlign: 'center' },
})
