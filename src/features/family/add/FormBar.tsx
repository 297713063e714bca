import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Missing } from '@/core/ui/Missing'

type FormBarProps = {
  title: string
  /** What is still to be typed before it can be sent. */
  missing: string | null
  busy: boolean
  error?: string
  onSend: () => Promise<void>
}

/** Sends a form, or says why that isn’t possible yet. */
export const FormBar = ({ title, missing, busy, error, onSend }: FormBarProps) => (
  <BottomBar>
    <ErrorText>{error}</ErrorText>
    <Missing>{missing}</Missing>
    <Button
      title={title}
      loading={busy}
      disabled={missing !== null}
      onPress={() => void onSend()}
    />
  </BottomBar>
)
