import { StyleSheet, View } from 'react-native'

import type { SupportTicket } from '@/core/api/records/support'
import { ErrorText } from '@/core/ui/ErrorText'
import { MessageField } from '@/core/ui/MessageField'
import { space } from '@/core/ui/theme'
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

/** Where people write to ZUVO. */
export function Reply({ ticket: { status }, change, error, onFocus }: ReplyProps) {
  const { text, setText, reply, busy } = change
  return (
    <>
      {error ? (
        <View style={styles.failed}>
          <ErrorText>{error}</ErrorText>
        </View>
      ) : null}
      <SendRow busy={busy} disabled={text.trim().length < 2} onSend={() => void reply()}>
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
