import { loadAsync } from 'expo-font'

import { FACES } from './faces'

void loadAsync(FACES).catch(() => {})

/** A browser shows its own face until ours is there, so nothing has to wait. */
export const useAppFonts = () => true
