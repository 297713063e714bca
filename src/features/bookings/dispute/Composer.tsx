import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, postOnce } from '@/core/api/client'
import type { Dispute, DisputeMessage } from '@/core/api/records/dispute'
import { readAgain } from '@/core/cache/readAgain'
import { useKeptText } from '@/core/forms/useKeptText'
import { PickedPhotos } from '@/core/photos/PickedPhotos'
import { useAuth } from '@/core/session/AuthProvider'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { MessageField } from '@/core/ui/MessageField'
import { space } from '@/core/ui/theme'
import { without } from '@/core/ui/useWriting'
import { EVIDENCE_MAX_PER_MESSAGE } from '@/rules'

import { useEvidencePicker } from '../evidence/useEvidencePicker'
import { disputePath, disputeQuery } from './queries'

type ComposerProps = {
  dispute: Dispute
  /** One of the two sides; else ZUVO. */
  isParty: boolean
}

/** Writes to all who are in the dispute. */
export function Composer({ dispute, isParty }: ComposerProps) {
  const { id, booking, messages } = dispute
  const { me } = useAuth()
  const client = useQueryClient()
  const picker = useEvidencePicker(booking.id, 'message', EVIDENCE_MAX_PER_MESSAGE)
  const action = useChange('booking', booking.id)
  // The phone may close the app behind its camera.
  const [text, setText] = useKeptText(`message ${id}`)
  const [isOpened, setOpened] = useState<boolean>()
  const isTrayOpen = isOpened ?? picker.items.length > 0
  const hasContent = text.trim() !== '' || picker.ids.length > 0

  const sendOnce = useSendOnce()

  const send = () =>
    action.change(async () => {
      const { ids } = picker
      const body = { body: text.trim(), photo_public_ids: ids.length > 0 ? ids : undefined }
      const known = new Set(messages.map((earlier) => earlier.id))
      const isIt = (said: DisputeMessage) =>
        said.authorId === me?.id &&
        !known.has(said.id) &&
        said.body.trim() === body.body &&
        (said.photos?.length ?? 0) === ids.length
      await sendOnce({
        what: body,
        send: (wish) => postOnce(at`${disputePath(id)}/messages`, body, wish),
        find: async () => (await readAgain(client, disputeQuery(id))).messages.some(isIt),
      })
      setText((now) => without(text, now))
      await picker.reset()
      setOpened(undefined)
    })

  return (
    <BottomBar>
      {isTrayOpen ? <PickedPhotos picker={picker} compact /> : null}
      <ErrorText>{action.error}</ErrorText>
      <View style={styles.row}>
        <Button
          variant="secondary"
          title="📷"
          aria-label="Attach photos"
          onPress={() => setOpened(!isTrayOpen)}
          style={styles.attach}
        />
        <MessageField
          maxLength={2000}
          placeholder={isParty ? 'Add details or evidence…' : 'Message both parties as ZUVO…'}
          value={text}
          onChangeText={setText}
        />
        <Button
          title="Send"
          loading={action.busy}
          disabled={!hasContent || picker.uploading}
          onPress={() => void send()}
          style={styles.send}
        />
      </View>
    </BottomBar>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: space.sm },
  attach: { paddingHorizontal: space.md },
  send: { paddingHorizontal: space.lg },
})
