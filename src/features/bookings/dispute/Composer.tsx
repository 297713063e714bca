import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { at, postOnce } from '@/core/api/client'
import type { Dispute, DisputeMessage } from '@/core/api/records/dispute'
import { readAgain } from '@/core/cache/readAgain'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { PickedPhotos } from '@/core/photos/PickedPhotos'
import { useAuth } from '@/core/session/AuthProvider'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { MessageField } from '@/core/ui/MessageField'
import { space, type } from '@/core/ui/theme'
import { without } from '@/core/ui/useWriting'
import { useSending, type Sent } from '@/entities/chat/useSending'
import { EVIDENCE_MAX_PER_MESSAGE } from '@/rules'

import { useEvidencePicker } from '../evidence/useEvidencePicker'
import { disputePath, disputeQuery } from './queries'

type Written = { text: string; photoIds: readonly string[] }
type Draft = { text: string; sent?: Sent<Written> }
const NOTHING_TYPED: Draft = { text: '' }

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
  const [{ text, sent }, change] = useKeptForm(`message ${id}`, NOTHING_TYPED)
  const [isOpened, setOpened] = useState<boolean>()
  const isTrayOpen = isOpened ?? picker.items.length > 0
  const hasContent = text.trim() !== '' || picker.ids.length > 0

  const post = useSending<DisputeMessage, Written>({
    form: `message ${id}`,
    messages,
    writtenAt: ({ createdAt }) => createdAt,
    says: ({ authorId, body, photos = [] }, written) =>
      authorId === me?.id &&
      body.trim() === written.text.trim() &&
      photos.length === written.photoIds.length,
    readAgain: async () => (await readAgain(client, disputeQuery(id))).messages,
    sent,
    onSend: (next) => change({ sent: next }),
    onArrived: (written) => {
      change((now) => ({ text: without(written.text, now.text) }))
      void picker.reset(written.photoIds)
      setOpened(undefined)
    },
    clearError: action.clearError,
  })

  const send = () =>
    action.change(async () => {
      const ids = picker.ids.slice(0, EVIDENCE_MAX_PER_MESSAGE)
      const body = { body: text.trim(), photo_public_ids: ids.length > 0 ? ids : undefined }
      await post({ text, photoIds: ids }, (wish) =>
        postOnce(at`${disputePath(id)}/messages`, body, wish),
      )
    })

  return (
    <BottomBar>
      {isTrayOpen ? <PickedPhotos picker={picker} compact /> : null}
      {picker.items.length > EVIDENCE_MAX_PER_MESSAGE ? (
        <Text style={type.note}>
          {`A message takes ${EVIDENCE_MAX_PER_MESSAGE} photos. The others stay here for the next one.`}
        </Text>
      ) : null}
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
          onChangeText={(typed) => change({ text: typed })}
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
