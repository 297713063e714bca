/** In time for a slow screen reader, and gone before somebody finds it below the page. */
const STANDS_MS = 5_000

let region: HTMLElement | undefined

/** Screen readers follow what is added to a region, once they know of it. */
function openRegion() {
  const opened = document.createElement('div')
  opened.ariaLive = 'polite'
  opened.style.cssText =
    'position: absolute; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)'
  document.body.append(opened)
  return opened
}

export function announce(text: string) {
  const isKnown = region !== undefined
  const standing = (region ??= openRegion())
  const line = document.createElement('p')
  line.textContent = text
  setTimeout(() => standing.append(line), isKnown ? 0 : 100)
  setTimeout(() => line.remove(), STANDS_MS)
}
