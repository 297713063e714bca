import { uploadEvidencePhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { EVIDENCE_MAX_PER_BATCH } from '@/rules'

/** Takes photos that prove something about a booking. `form` names what they are sent with. */
export const useEvidencePicker = (
  bookingId: string,
  form: 'photos' | 'report' | 'message',
  limit = EVIDENCE_MAX_PER_BATCH,
) =>
  usePhotoPicker({
    form: `evidence-${form}:${bookingId}`,
    send: (image) => uploadEvidencePhoto(bookingId, image),
    limit,
    refused: { camera: 'Camera access is needed to take evidence photos.' },
  })
