import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { KycStatus } from '@/core/api/records/identity'
import { countOf, inDays, inHours } from '@/core/format/figures'
import { PhotosFailed } from '@/core/photos/PickedPhotos'
import { ShotRow } from '@/core/photos/ShotRow'
import { uploadKycPhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import {
  KYC_PHOTO_RETENTION_MS,
  KYC_PHOTO_SLOTS,
  SUPPORT_HOURS,
  SUPPORT_REPLY_TARGET_MS,
} from '@/rules'

import { slotText } from './kycText'
import { kycStatusQuery } from './queries'
import { useIdentityAgain } from './useIdentityAgain'

/** The three photos that people at ZUVO compare. */
export function Capture({ status }: { status: KycStatus }) {
  const { idType = 'NATIONAL_ID', challenge = 'Touch your left ear', savedPhotos = [] } = status
  const path = at`/kyc/${status.id ?? ''}`
  const client = useQueryClient()
  const readAgain = useIdentityAgain()
  const sending = useAction()
  const givingUp = useAction()
  const picker = usePhotoPicker({
    form: `kyc:${status.id}`,
    send: async (image, slot) => {
      const public_id = await uploadKycPhoto(status.id ?? '', image)
      // Only keeps it for a later visit. It is named once more when all are sent.
      await api('POST', at`${path}/photo`, { slot, public_id }).catch(() => {})
      return public_id
    },
    noCamera: 'Allow camera access to take the photos.',
  })

  const photos = KYC_PHOTO_SLOTS.map((slot) => {
    const shot = picker.items.find((item) => item.slot === slot)
    return { slot, shot, isSaved: !shot && savedPhotos.includes(slot) }
  })
  const savedCount = photos.filter(({ isSaved }) => isSaved).length
  const toTake = photos.filter(({ shot, isSaved }) => !shot && !isSaved).length
  const isComplete = photos.every(({ shot, isSaved }) => isSaved || shot?.state === 'sent')

  /** Ends the photos, one way or the other. */
  const finish = (step: 'submit' | 'cancel', body?: object) => async () => {
    try {
      await api('POST', at`${path}/${step}`, body)
      // Said by ourselves too: were the next answer lost, the photos would seem to be gone.
      client.setQueryData(kycStatusQuery.queryKey, {
        ...status,
        awaitingPhotos: false,
        needsReview: step === 'submit',
      })
      await picker.reset()
    } finally {
      // Also after a failure: only the answer may have been lost.
      await readAgain()
    }
  }
  const taken = Object.fromEntries(
    photos.flatMap(({ slot, shot }) => (shot ? [[slot, shot.publicId]] : [])),
  )

  const error = sending.error ?? givingUp.error
  return (
    <View style={styles.page}>
      <Heading size="h1">Three photos</Heading>
      {savedCount > 0 ? <Notice tone="green" text={welcomeBack(savedCount)} /> : null}
      <Text style={type.body}>
        Use good light and hold the phone steady. Only ZUVO’s review team sees these.
      </Text>
      <Notice
        tone="forest"
        caption="FOR YOUR SELFIE"
        title={`🤳 ${challenge}`}
        text="while holding your ID next to your face."
      />
      {photos.map(({ slot, shot, isSaved }) => (
        <ShotRow
          key={slot}
          {...slotText(slot, { idType, challenge })}
          icon={slot === 'selfie' ? '🤳' : undefined}
          shot={shot}
          isSaved={isSaved}
          onPress={() =>
            void picker.add('camera', { slot, facing: slot === 'selfie' ? 'front' : 'back' })
          }
        />
      ))}
      <PhotosFailed picker={picker} />
      <ErrorText>{error}</ErrorText>
      <Missing>{toTake > 0 && `${countOf(toTake, 'photo')} still to take.`}</Missing>
      <Button
        title="Send for review"
        disabled={!isComplete || givingUp.busy}
        loading={sending.busy}
        onPress={() => void sending.run(finish('submit', taken))}
      />
      <Button
        variant="text"
        title="Start again"
        disabled={sending.busy}
        loading={givingUp.busy}
        onPress={() => void givingUp.run(finish('cancel'))}
      />
      <Prose style={type.caption}>
        {`We reply within ${inHours(SUPPORT_REPLY_TARGET_MS)}, ${SUPPORT_HOURS}. Photos are deleted ${inDays(KYC_PHOTO_RETENTION_MS)} after the check.`}
      </Prose>
    </View>
  )
}

const welcomeBack = (count: number) =>
  count === 3
    ? `Welcome back — all ${KYC_PHOTO_SLOTS.length} photos are saved. Send them when you’re ready.`
    : `Welcome back — ${count} of ${KYC_PHOTO_SLOTS.length} photos ${count === 1 ? 'is' : 'are'} saved. Take the rest, then send.`

const styles = StyleSheet.create({
  page: { gap: space.lg },
})
