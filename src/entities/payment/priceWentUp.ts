import { ErrorForPeople } from '@/core/errorForPeople'

/** For whoever would pay more than they have read. */
export const priceWentUp = () =>
  new ErrorForPeople(
    'The price has gone up since you opened this. Check it, then press the button again.',
  )
