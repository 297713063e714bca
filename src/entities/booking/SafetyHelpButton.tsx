import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { openLink } from '@/core/device/links'
import { Button } from '@/core/ui/Button'
import { ask, tell } from '@/core/ui/dialog'
import { colors } from '@/core/ui/theme'

type SafetyHelpButtonProps = {
  bookingId: string
  /** Who asks, as ZUVO's team is told. */
  who: 'Guest' | 'Host' | 'Customer' | 'Provider'
}

/** For when somebody feels unsafe at another person's home: calls the police, or ZUVO's team. */
export function SafetyHelpButton({ bookingId, who }: SafetyHelpButtonProps) {
  const { run, busy } = useAction()

  const alertZuvo = () =>
    api('POST', at`/bookings/${bookingId}/safety`, {
      message: `${who} needs help`,
    }).then(
      () =>
        void tell(
          'ZUVO has been alerted',
          'Keep your phone with you — our team is calling you now.',
        ),
      (error: unknown) =>
        void tell(
          'Couldn’t reach ZUVO',
          `${errorMessage(error)} Call 999 or 112 if you’re in danger.`,
        ),
    )

  const help = async () => {
    const choice = await ask({
      title: 'Safety help',
      message:
        'ZUVO’s team is alerted right away and will call you. In danger now? Call 999 or 112 first.',
      buttons: [
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
        { key: 'call', label: 'Call 999' },
        { key: 'alert', label: 'Alert ZUVO', style: 'destructive' },
      ],
    })
    if (choice === 'call') await openLink('tel:999').catch(() => {})
    if (choice === 'alert') await run(alertZuvo)
  }

  return (
    <Button
      title="🆘 Safety help"
      variant="secondary"
      loading={busy}
      onPress={() => void help()}
      style={!busy && { borderColor: colors.error }}
    />
  )
}
