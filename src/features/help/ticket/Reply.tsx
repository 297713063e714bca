import { StyleSheet, View } from 'react-native'

import type { SupportTicket } from '@/core/api/records/support'
import { useKeptText } from '@/core/forms/useKeptText'
import { ErrorText } from '@/core/ui/ErrorText'
import { MessageField } from '@/core/ui/MessageField'
import { space } from '@/core/ui/theme'
import { without } from '@/core/ui/useWriting'
import { SendRow } from '@/entities/chat/SendRow'
import { SUPPORT_MESSAGE_MAX } from '@/rules'

import type { TicketChange } from './useTicketChange'

type ReplyProps = {
  ticket: SupportTicket
  change: TicketChange
  /** What went wrong last, here or with the messages above. */
  error?: string | null
  onFocus: () => void
}

/** Where people write to ZUVO. What they have begun is still there the next time. */
export function Reply({ ticket: { id, status }, change, error, onFocus }: ReplyProps) {
  const [text, setText] = useKeptText(`message ${id}`)
  const send = () => change.reply(text, () => setText((now) => without(text, now)))
  return (
    <>
      {error ? (
        <View style={styles.failed}>
          <ErrorText>{error}</ErrorText>
        </View>
      ) : null}
      <SendRow busy={change.busy} disabled={text.trim().length < 2} onSend={() => void send()}>
        <MessageField
          label="Reply"
          placeholder={status === 'resolved' ? 'Still need help? Reply to reopen' : 'Write a reply'}
          maxLength={SUPPORT_MESSAGE_MAX}
          value={text}
          onChangeText={setText}
          onFocus={onFocus}
        />
      </SendRow>
    </>
  )
}

const styles = StyleSheet.create({
  failed: { paddingHorizontal: space.lg, paddingTop: space.sm },
})
