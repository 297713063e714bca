import { ErrorForPeople } from '@/core/errorForPeople'

import { askForExactPlace, askToLocate, currentPosition } from './location'

/**
 * Where somebody stands who has pressed for it, as exactly as the phone can tell. `refused` is for
 * people who keep that to themselves.
 */
export async function exactPosition(refused: string, timeoutMs: number) {
  if (!(await askToLocate())) throw new ErrorForPeople(refused)
  if (!(await askForExactPlace())) {
    throw new ErrorForPeople('This needs your precise location.')
  }
  return currentPosition({ isWanted: true, timeoutMs })
}
