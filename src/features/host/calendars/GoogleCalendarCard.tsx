import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at, needReply } from '@/core/api/client'
import type { GoogleCalendarState } from '@/core/api/records/calendar'
import { openLink } from '@/core/device/links'
import { timeAgo } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

import { googleAt, googleCalendarQuery } from './queries'

type Connection = NonNullable<GoogleCalendarState['connected']>

function HowItStands({ email, busy, syncedAt }: Connection) {
  const now = useNow(60_000)
  return (
    <Text style={type.bodyS}>
      {joined(
        email ? `Connected as ${email}` : 'Connected',
        `${countOf(busy, 'busy time')} blocked`,
        syncedAt && `checked ${timeAgo(syncedAt, now)}`,
      )}
    </Text>
  )
}

/** Keeps a place free while its host is busy. Isn't there where Google can't be connected. */
export function GoogleCalendarCard({ listingId }: { listingId: string }) {
  const google = useQuery(googleCalendarQuery(listingId))
  const { change, busy, error } = useChange('listing', listingId)
  const path = googleAt(listingId)

  const connect = async () => {
    const { url } = await needReply(api<{ url: string }>('POST', at`${path}/connect`))
    await openLink(url)
  }

  if (!google.data?.available) return null
  const { connected } = google.data
  const problem = error ? <ErrorText>{error}</ErrorText> : null
  return (
    <Card style={styles.card}>
      <Text style={type.title}>Google Calendar</Text>
      {connected ? (
        <>
          <HowItStands {...connected} />
          <ErrorText>{connected.error}</ErrorText>
          {problem}
          <Button
            title="Check now"
            variant="secondary"
            loading={busy}
            onPress={() => void change(() => api('POST', at`${path}/sync`))}
          />
          <Button
            title="Disconnect"
            variant="text"
            disabled={busy}
            onPress={() => void change(() => api('DELETE', path))}
          />
        </>
      ) : (
        <>
          <Text style={type.caption}>
            Sign in with Google: busy times in your calendar can’t be booked on ZUVO. ZUVO only sees
            when you’re busy, never what the events are.
          </Text>
          {problem}
          <Button
            title="Connect Google Calendar"
            loading={busy}
            onPress={() => void change(connect)}
          />
        </>
      )}
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
