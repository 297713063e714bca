import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text } from 'react-native'

import type { KycStatus } from '@/core/api/records/identity'
import { readAgain } from '@/core/cache/readAgain'
import { PhotosFailed } from '@/core/photos/PickedPhotos'
import { uploadLicencePhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { space, type } from '@/core/ui/theme'

import { kycStatusQuery } from './queries'
import { useIdentityAgain } from './useIdentityAgain'

type Status = NonNullable<KycStatus['licenceStatus']>

/** The driving licence: one photo of it, and what ZUVO says to it. */
export const Licence = ({ status }: { status: Status }) => (
  <Card style={styles.card}>
    <Heading>🚗 Driving licence</Heading>
    {status === 'verified' ? (
      <Text style={type.body}>✅ Approved — you can rent cars.</Text>
    ) : status === 'pending' ? (
      <Text style={type.body}>⏳ Being checked — we’ll notify you shortly.</Text>
    ) : (
      <LicencePhoto isRejected={status === 'rejected'} />
    )}
  </Card>
)

function LicencePhoto({ isRejected }: { isRejected: boolean }) {
  const client = useQueryClient()
  const readIdentityAgain = useIdentityAgain()
  const picker = usePhotoPicker({
    form: 'licence',
    send: async (image) => {
      try {
        await uploadLicencePhoto(image)
      } catch (failure) {
        // It may be there, and only the answer lost.
        const now = await readAgain(client, kycStatusQuery).catch(() => null)
        if (now?.licenceStatus !== 'pending') throw failure
      }
      await readIdentityAgain()
    },
    noCamera: 'Allow camera access to take the photo.',
  })
  return (
    <>
      <Text style={type.body}>
        {isRejected
          ? 'We couldn’t accept your licence photo — please take it again, the whole card in focus.'
          : 'Needed before your first car rental. One photo of the front of your licence.'}
      </Text>
      <PhotosFailed picker={picker} />
      <Button
        variant="secondary"
        title={isRejected ? 'Retake licence photo' : 'Add driving licence'}
        loading={picker.uploading}
        onPress={() => void picker.add('camera', { slot: 'front' })}
      />
    </>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
