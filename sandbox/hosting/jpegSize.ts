const START_OF_FRAME = 0xc0
const NO_FRAMES = [0xc4, 0xc8, 0xcc]

/** Width and height as a JPEG tells them in its frame header; null when it is no JPEG. */
export function jpegSize(bytes: Uint8Array): { width: number; height: number } | null {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  if (bytes.length < 4 || view.getUint16(0) !== 0xffd8) return null
  let at = 2
  while (at + 9 < bytes.length && bytes[at] === 0xff) {
    const marker = view.getUint8(at + 1)
    const isFrame = marker >= START_OF_FRAME && marker <= 0xcf && !NO_FRAMES.includes(marker)
    if (isFrame) return { height: view.getUint16(at + 5), width: view.getUint16(at + 7) }
    at += 2 + view.getUint16(at + 2)
  }
  return null
}
