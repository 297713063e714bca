import { isRefusal } from '@/core/api/refusal'
import { ErrorForPeople } from '@/core/errorForPeople'

/** The phone can't make a picture of the file: it is damaged, or gone. */
export class UnreadablePhoto extends ErrorForPeople {
  constructor() {
    super('This photo can’t be read. Take it away, or choose another.')
  }
}

const OF_THE_PICTURE = ['PHOTO_TOO_SMALL', 'PHOTO_TOO_LARGE', 'PHOTO_FORMAT']

/** Whether a picture can't be sent, however often somebody tries. */
export const isUnusable = (failure: unknown): boolean =>
  failure instanceof UnreadablePhoto || OF_THE_PICTURE.some((code) => isRefusal(failure, code))
