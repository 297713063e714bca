import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { serverNow } from '@/core/api/serverClock'
import { readAgain } from '@/core/cache/readAgain'
import { whenText } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { ask, isSure } from '@/core/ui/dialog'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { adventureQuery } from '@/entities/activity/queries'
import { ActionError } from '@/entities/person/ActionError'
import { TEEN_AGES } from '@/rules'

import { anotherDate, datesAhead, nameOfKind, payoutText } from './adventure'
import { EditEventSheet } from './EditEventSheet'

const DAYS_AHEAD = { one: 7, two: 14, four: 28 } as const

const askHowFar = () =>
  ask({
    title: 'Add a date',
    message: 'Same time of day, how far ahead?',
    buttons: [
      { key: 'one', label: 'In 1 week' },
      { key: 'two', label: 'In 2 weeks' },
      { key: 'four', label: 'In 4 weeks' },
      { key: 'cancel', label: 'Cancel', style: 'cancel' },
    ],
  })

const mayTeensCome = () =>
  isSure({
    title: 'Welcome under-18s?',
    message: `Teens aged ${TEEN_AGES} on a parent’s ZUVO Family account can join on their own (the parent pays). Your minimum age still applies. Only if it’s safe and supervised for them.`,
    yes: 'Welcome them',
    harmless: true,
  })

const mayEnd = (a: Adventure) =>
  isSure({
    title: `End this ${nameOfKind(a)}?`,
    message: [
      'Every upcoming date is cancelled and everyone refunded in full.',
      a.pass && 'Pass holders get their unused days back.',
      'This can’t be undone.',
    ]
      .filter(Boolean)
      .join(' '),
    yes: 'End it',
    no: 'Keep it',
  })

/** What the host can do about the activity as a whole. */
export function HostTools({ a }: { a: Adventure }) {
  const client = useQueryClient()
  const { run, change, busy, error, failure } = useChange('activity')
  /** The event as it was when its sheet opened. */
  const [edited, setEdited] = useState<Adventure>()
  const { status, minorsWelcome, contributionsOpen } = a
  const isEvent = a.kind === 'event'
  const hasEnded = status === 'ended'
  const path = at`/adventures/${a.id}`

  const patch = (changes: object) => change(() => api('PATCH', path, changes))
  const addDate = async () => {
    const answer = await askHowFar()
    if (!answer || answer === 'cancel') return
    const startAt = anotherDate(a, DAYS_AHEAD[answer]).toISOString()
    const isThere = datesAhead(a, serverNow()).some(
      (date) => Date.parse(date.startAt) === Date.parse(startAt),
    )
    if (isThere) return showToast(`You have this date already: ${whenText(startAt)}`)
    await change(
      () => api('POST', at`${path}/sessions`, { start_at: startAt }),
      () => showToast(`Added: ${whenText(startAt)}`),
    )
  }
  const changeTeens = async () => {
    if (minorsWelcome || (await mayTeensCome())) {
      await patch({ minors_welcome: !minorsWelcome })
    }
  }
  const end = async () => {
    if (await mayEnd(a)) await patch({ status: 'ended' })
  }
  // Somebody else's phone may have changed it since this page was loaded.
  const edit = () => run(async () => setEdited(await readAgain(client, adventureQuery(a.id))))

  const link = (title: string, onPress: () => unknown) => (
    <Button variant="text" title={title} disabled={busy} onPress={() => void onPress()} />
  )
  return (
    <View style={styles.tools}>
      <ActionError error={error} failure={failure} />
      {status === 'active' ? (
        <Button
          variant="secondary"
          title={`📣 Promote this ${a.kind}`}
          onPress={() =>
            router.push({ pathname: '/owner/promote/[id]', params: { id: a.id, activity: '1' } })
          }
        />
      ) : null}
      <Button
        variant="secondary"
        title="+ Add another date"
        loading={busy}
        onPress={() => void addDate()}
      />
      {isEvent && !hasEnded ? link('✏️ Edit event', edit) : null}
      {status === 'active'
        ? link('Pause — stop new joins', () => patch({ status: 'paused' }))
        : null}
      {status === 'paused'
        ? link('Resume — take new people', () => patch({ status: 'active' }))
        : null}
      {isEvent || hasEnded
        ? null
        : link(
            minorsWelcome
              ? '✓ Under-18s welcome without an adult — turn off'
              : 'Welcome under-18s without an adult',
            changeTeens,
          )}
      {isEvent && a.ticketing && !hasEnded
        ? link(
            contributionsOpen ? 'Stop taking contributions' : '🤝 Take contributions for a cause',
            () => patch({ contributions_open: !contributionsOpen }),
          )
        : null}
      {hasEnded ? null : link(`End this ${nameOfKind(a)}`, end)}
      <Prose style={styles.payout}>{payoutText(a)}</Prose>
      {isEvent ? <EditEventSheet a={edited} onClose={() => setEdited(undefined)} /> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  tools: { gap: space.sm },
  payout: { ...type.caption, textAlign: 'center' },
})
