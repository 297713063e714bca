import { countOf } from '@/core/format'
import { PickedPhotos } from '@/core/photos/PickedPhotos'
import { uploadWallPhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { Button } from '@/core/ui/Button'

/** Sends real photos to the sandbox: cut its connection to see them fail. */
export function KitPicker() {
  const picker = usePhotoPicker({ form: 'kit', send: uploadWallPhoto, limit: 6 })
  const { length } = picker.ids
  return (
    <>
      <PickedPhotos picker={picker} />
      <Button
        title={`Add ${countOf(length, 'photo')}`}
        disabled={length === 0 || picker.uploading}
        onPress={() => void picker.reset()}
      />
    </>
  )
}
