import { useQuery, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import type { GoogleCalendarState } from '@/core/api/records/calendar'
import { refresh } from '@/core/cache/refresh'
import { openLink } from '@/core/device/links'
import { timeAgo } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'

import { googleAt, googleCalendarQuery } from './queries'

type Connection = NonNullable<GoogleCalendarState['connected']>

const howItStands = ({ email, busy, syncedAt }: Connection) =>
  [
    email ? `Connected as ${email}` : 'Connected',
    `${busy} busy ${busy === 1 ? 'time' : 'times'} blocked`,
    syncedAt && `checked ${timeAgo(syncedAt)}`,
  ]
    .filter(Boolean)
    .join(' · ')

/** Keeps a place free while its host is busy. Isn't there where Google can't be connected. */
export function GoogleCalendarCard({ listingId }: { listingId: string }) {
  const client = useQueryClient()
  const google = useQuery(googleCalendarQuery(listingId))
  const { run, busy, error } = useAction()
  const path = googleAt(listingId)

  const change = (work: () => Promise<unknown>) => () =>
    void run(async () => {
      await work()
      await refresh(client, 'listing', listingId)
    })
  const connect = change(async () => {
    const { url } = await needReply(api<{ url: string }>('POST', `${path}/connect`))
    await openLink(url)
  })

  if (!google.data?.available) return null
  const { connected } = google.data
  return (
    <Card style={styles.card}>
      <Text style={type.title}>Google Calendar</Text>
      {connected ? (
        <>
          <Text style={type.bodyS}>{howItStands(connected)}</Text>
          {connected.error ? <ErrorText>{connected.error}</ErrorText> : null}
          <Button
            title="Check now"
            variant="secondary"
            loading={busy}
            onPress={change(() => api('POST', `${path}/sync`))}
          />
          <Button
            title="Disconnect"
            variant="text"
            disabled={busy}
            onPress={change(() => api('DELETE', path))}
          />
        </>
      ) : (
        <>
          <Text style={type.caption}>
            Sign in with Google: busy times in your calendar can’t be booked on ZUVO. ZUVO only sees
            when you’re busy, never what the events are.
          </Text>
          <Button title="Connect Google Calendar" loading={busy} onPress={connect} />
        </>
      )}
      {error ? <ErrorText>{error}</ErrorText> : null}
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
