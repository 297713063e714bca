import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, postOnce } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Booking, BookingStatus } from '@/core/api/records/booking'
import type { EvidencePhoto } from '@/core/api/records/dispute'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { countOf } from '@/core/format/figures'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { PickedPhotos } from '@/core/photos/PickedPhotos'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { tell } from '@/core/ui/dialog'
import { Field } from '@/core/ui/Field'
import { space, type } from '@/core/ui/theme'
import { without } from '@/core/ui/useWriting'
import { evidenceQuery } from '@/entities/booking/queries'
import { EVIDENCE_STAGES, type EvidenceStage } from '@/rules'

import { PhotoStrip } from './PhotoStrip'
import { useEvidencePicker, useEvidenceShots } from './useEvidencePicker'
import { stageLabel } from './words'

const WITH_PHOTOS: readonly BookingStatus[] = ['confirmed', 'active', 'completed', 'disputed']

type EvidenceSectionProps = {
  booking: Booking
  /** Anyone but its renter. */
  isOwner: boolean
  nowMs: number
}

/** What both sides photograph at the start and the end, in case something is said later. */
export function EvidenceSection(props: EvidenceSectionProps) {
  return WITH_PHOTOS.includes(props.booking.status) ? <Photos {...props} /> : null
}

const NOTHING_TYPED = { note: '' }

function Photos({ booking, isOwner, nowMs }: EvidenceSectionProps) {
  const { data = [] } = useQuery(evidenceQuery(booking.id))
  const [chosen, setStage] = useState<EvidenceStage | null>(null)
  const [{ note }, change] = useKeptForm(`photos ${booking.id}`, NOTHING_TYPED)
  // Photos that wait to be added show, also after the phone has closed the app behind its camera.
  const areWaiting = useEvidenceShots(booking.id, 'photos').length > 0
  const stage = chosen ?? (areWaiting ? stageNow(booking, nowMs) : null)
  const shown = data.filter((photo) => photo.stage !== 'dispute')
  return (
    <Card style={styles.card}>
      <Caption>📸 HANDOVER & RETURN PHOTOS</Caption>
      {shown.length === 0 && !stage ? (
        <Text style={type.bodyS}>
          {`${
            isOwner
              ? 'Snap the space or item at handover and return.'
              : 'Snap anything you notice at the start and when you finish.'
          } Photos are time-stamped and shared with ${
            isOwner ? 'the renter' : 'the owner'
          } and ZUVO — they settle disputes quickly.`}
        </Text>
      ) : null}
      {EVIDENCE_STAGES.map((one) => {
        const photos = shown.filter((photo) => photo.stage === one)
        return photos.length > 0 ? (
          <View key={one} style={styles.group}>
            <Text style={type.label}>{`${stageLabel(one)} · ${photos.length}`}</Text>
            <PhotoStrip photos={photos} />
          </View>
        ) : null
      })}
      {stage ? (
        <AddPhotos
          bookingId={booking.id}
          ownRole={isOwner ? 'owner' : 'renter'}
          stage={stage}
          onStage={setStage}
          note={note}
          onNote={(text) => change({ note: text })}
          onSent={() => change((now) => ({ note: without(note, now.note) }))}
          onClose={() => setStage(null)}
        />
      ) : (
        <Button
          variant="secondary"
          title="+ Add photos"
          onPress={() => setStage(stageNow(booking, nowMs))}
        />
      )}
    </Card>
  )
}

function stageNow({ status, startDatetime }: Booking, nowMs: number): EvidenceStage {
  if (status === 'confirmed' || Date.parse(startDatetime) > nowMs) return 'handover'
  return status === 'active' ? 'during' : 'return'
}

type AddPhotosProps = {
  bookingId: string
  ownRole: EvidencePhoto['role']
  stage: EvidenceStage
  onStage: (stage: EvidenceStage) => void
  note: string
  onNote: (note: string) => void
  onSent: () => void
  onClose: () => void
}

function AddPhotos(props: AddPhotosProps) {
  const { bookingId, ownRole, stage, onStage, note, onNote, onSent, onClose } = props
  const { me } = useAuth()
  const client = useQueryClient()
  const picker = useEvidencePicker(bookingId, 'photos')
  const { run, busy } = useAction()
  const sendOnce = useSendOnce(`photos ${bookingId}`)
  const { data: earlier } = useQuery(evidenceQuery(bookingId))
  const { length: count } = picker.ids

  const close = async () => {
    await picker.reset()
    onClose()
  }
  const send = async () => {
    const body = { public_ids: picker.ids, stage, caption: note.trim() || undefined }
    // Where the earlier ones couldn't be loaded, nobody can tell.
    const isNew = (photo: EvidencePhoto) =>
      earlier?.every(({ id }) => id !== photo.id) &&
      photo.role === ownRole &&
      photo.by === me?.full_name &&
      photo.stage === stage &&
      (photo.caption ?? '') === note.trim()
    await sendOnce({
      what: body,
      send: (wish) => postOnce(at`/bookings/${bookingId}/photos`, body, wish),
      find: async () => {
        const now = await readAgain(client, evidenceQuery(bookingId))
        return now.filter(isNew).length >= count
      },
    })
    haptics.success()
    onSent()
    void refresh(client, 'booking', bookingId)
    await close()
  }
  const save = () =>
    run(() => send().catch((error) => tell('Couldn’t add photos', errorMessage(error))))

  return (
    <View style={styles.card}>
      <Choices
        values={EVIDENCE_STAGES}
        labelOf={(one) => stageLabel(one)}
        selected={stage}
        onPick={onStage}
      />
      <PickedPhotos picker={picker} />
      <Field
        label="Note (optional)"
        placeholder="e.g. Net already torn on the left goal"
        maxLength={200}
        value={note}
        onChangeText={onNote}
      />
      <View style={styles.buttons}>
        <Button
          variant="secondary"
          title="Cancel"
          onPress={() => void close()}
          style={styles.half}
        />
        <Button
          title={count > 0 ? `Add ${countOf(count, 'photo')}` : 'Add photos'}
          loading={busy}
          disabled={count === 0 || picker.uploading}
          onPress={() => void save()}
          style={styles.half}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  group: { gap: space.xs },
  buttons: { flexDirection: 'row', gap: space.md },
  half: { flex: 1 },
})
