import * as Clipboard from 'expo-clipboard'

import { ErrorForPeople } from '@/core/errorForPeople'

/** Fails where the text didn't get there, so that no screen says "Copied" of it. */
export async function copyText(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new ErrorForPeople('Couldn’t copy.')
}
