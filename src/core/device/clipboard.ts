import * as Clipboard from 'expo-clipboard'

/** Fails where the text didn't get there, so that no screen says "Copied" of it. */
export async function copyText(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new Error('Could not copy.')
}
