import { FACES } from './faces'

// The browser fetches a face when the first text asks for it, and shows its own until then.
for (const [name, address] of Object.entries(FACES)) {
  document.fonts.add(new FontFace(name, `url("${address}")`, { display: 'swap' }))
}

export const useAppFonts = () => true
