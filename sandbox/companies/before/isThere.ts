import { kept } from '../../kept'

/** Which parts of Mwamba Freight’s past there are: they are made when somebody first looks. */
export const isThere = kept(() => ({ halfYear: false, requests: false }))
