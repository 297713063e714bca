import { countOf } from '@/core/format/figures'
import { PickedPhotos } from '@/core/photos/PickedPhotos'
import { ShotRow } from '@/core/photos/ShotRow'
import { uploadWallPhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { Button } from '@/core/ui/Button'
import { showToast } from '@/core/ui/toast'

/** Sends real photos to the sandbox: cut its connection to see them fail. */
export function KitPicker() {
  const picker = usePhotoPicker({ form: 'kit', send: uploadWallPhoto, limit: 6 })
  const { length } = picker.ids
  const take = () => showToast('The camera opens')
  return (
    <>
      <ShotRow title="Front of your ID" onPress={take} />
      <ShotRow title="Back of your ID" isSaved onPress={take} />
      <PickedPhotos picker={picker} />
      <Button
        title={`Add ${countOf(length, 'photo')}`}
        disabled={length === 0 || picker.uploading}
        onPress={() => void picker.reset()}
      />
    </>
  )
}
