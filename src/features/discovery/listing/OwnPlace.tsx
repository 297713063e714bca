import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Notice } from '@/core/ui/Notice'

type OwnPlaceProps = {
  /** An emoji. */
  icon: string
  title: string
  text: string
  /** Leads to where the place is looked after. */
  button: string
  onPress: () => void
}

/** In place of the booking, for whoever looks at their own place. */
export function OwnPlace({ icon, title, text, button, onPress }: OwnPlaceProps) {
  const t = useT()
  return (
    <Notice tone="forest" title={`${icon} ${t(title)}`} text={t(text)}>
      <Button variant="secondary" title={t(button)} onPress={onPress} />
    </Notice>
  )
}
