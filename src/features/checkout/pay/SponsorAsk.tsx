import { queryOptions, useQuery } from '@tanstack/react-query'
import { StyleSheet } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at, needReply } from '@/core/api/client'
import type { BookingSponsors } from '@/core/api/records/split'
import { shareText } from '@/core/device/share'
import { formatTime } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Meter } from '@/core/ui/Meter'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

const POLL_MS = 8_000

const pathOf = (bookingId: string) => at`/bookings/${bookingId}`

const sponsorsQuery = (bookingId: string) =>
  queryOptions({
    queryKey: ['booking-sponsors', bookingId],
    queryFn: () => needReply(api<BookingSponsors>('GET', at`${pathOf(bookingId)}/sponsors`)),
    refetchInterval: ({ state }) => (state.data?.link ? POLL_MS : false),
  })

type SponsorAskProps = { bookingId: string; placeTitle?: string }

/** Lets whoever booked for a team ask others, who need no app, for a part of the price. */
export function SponsorAsk({ bookingId, placeTitle }: SponsorAskProps) {
  const t = useT()
  const { data } = useQuery(sponsorsQuery(bookingId))
  const { change, busy, error } = useChange('booking', bookingId)
  if (!data) return null
  const { sponsoredCents, leftCents, totalCents, sponsors, link, holdExpiresAt } = data

  const share = async (url: string) => {
    const at = placeTitle ? ` at ${placeTitle}` : ''
    const message = t(
      'Help us pay for our game{at} 🙌 Chip in any amount by M-Pesa — no app needed: {url}',
      { at, url },
    )
    await shareText({ message }).catch(() => {})
  }
  const path = `${pathOf(bookingId)}/sponsor-link`
  const open = () => {
    let opened: BookingSponsors['link']
    return change(
      async () => {
        opened = (await api<Pick<BookingSponsors, 'link'>>('POST', path, {}))?.link ?? null
      },
      () => opened && void share(opened.url),
    )
  }
  const stop = () => change(() => api('DELETE', path))

  return (
    <Card style={styles.card}>
      <Heading>{t('Ask someone to pay 🙌')}</Heading>
      {sponsoredCents > 0 ? (
        <>
          <Prose style={type.body}>
            {t('{paid} paid by sponsors · {left} left', {
              paid: formatKes(sponsoredCents),
              left: formatKes(leftCents),
            })}
          </Prose>
          <Meter
            value={sponsoredCents}
            of={totalCents}
            color={colors.brandGreen}
            ground={colors.page}
          />
          {sponsors.map(({ name, amountCents }, index) => (
            <Prose key={index} style={type.bodyS}>{`• ${name} — ${formatKes(amountCents)}`}</Prose>
          ))}
        </>
      ) : (
        <Prose style={type.bodyS}>
          {t(
            'A parent, a supporter or a local business can chip in any amount by M-Pesa — no app needed. You pay whatever is left.',
          )}
        </Prose>
      )}
      <ErrorText>{error}</ErrorText>
      {link ? (
        <>
          {holdExpiresAt ? (
            <Prose style={type.caption}>
              {t(
                'Slot held until {time} while the link is open. If it isn’t fully paid by then, sponsors get their money back.',
                { time: formatTime(holdExpiresAt) },
              )}
            </Prose>
          ) : null}
          <Button
            variant="secondary"
            title={t('Share the link again')}
            loading={busy}
            onPress={() => void share(link.url)}
          />
          <Button
            variant="text"
            title={t('Stop taking sponsor payments')}
            disabled={busy}
            onPress={() => void stop()}
          />
        </>
      ) : leftCents > 0 ? (
        <Button
          variant="secondary"
          title={t('Get a sponsor link')}
          loading={busy}
          onPress={() => void open()}
        />
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
})
