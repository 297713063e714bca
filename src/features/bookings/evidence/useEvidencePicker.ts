import { moveShots, useShots } from '@/core/photos/shots'
import { uploadEvidencePhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { EVIDENCE_MAX_PER_BATCH } from '@/rules'

/** What photos are sent with. */
type Form = 'photos' | 'report' | 'message'

const nameOf = (bookingId: string, form: Form) => `evidence-${form}:${bookingId}`

/** Those that are taken and not sent with it yet. */
export const useEvidenceShots = (bookingId: string, form: Form) => useShots(nameOf(bookingId, form))

/** Photos of a report that was sent without them go with the next message. */
export const passOnPhotos = (bookingId: string, sent: readonly string[] = []) =>
  moveShots(nameOf(bookingId, 'report'), nameOf(bookingId, 'message'), (id) => !sent.includes(id))

/** Takes photos that prove something about a booking. */
export const useEvidencePicker = (bookingId: string, form: Form, limit = EVIDENCE_MAX_PER_BATCH) =>
  usePhotoPicker({
    form: nameOf(bookingId, form),
    send: (image) => uploadEvidencePhoto(bookingId, image),
    limit,
    noCamera: 'Camera access is needed to take evidence photos.',
  })
