import { html } from 'hono/html'
import { create } from 'qrcode'

/** A QR code that a phone can scan from the screen. */
export function qrPicture(text: string) {
  const { size, data } = create(text).modules
  const dark = Array.from(data, (isDark, index) =>
    isDark ? `M${index % size} ${Math.floor(index / size)}h1v1h-1z` : '',
  )
  return html`<svg
    class="qr"
    viewBox="-2 -2 ${size + 4} ${size + 4}"
    role="img"
    aria-label="QR code"
  >
    <path d="${dark.join('')}" />
  </svg>`
}
