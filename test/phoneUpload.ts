import { File } from 'expo-file-system'

type Part = { headers: Record<string, string>; string?: string; uri?: string }

/** Writes a form out as the phone does, which reads the files that the form only names. */
async function writtenOut(form: FormData, boundary: string) {
  const pieces: BlobPart[] = []
  for (const { headers, string = '', uri } of (
    form as unknown as { getParts: () => Part[] }
  ).getParts()) {
    const head = Object.entries(headers).map(([name, value]) => `${name}: ${value}\r\n`)
    pieces.push(
      `--${boundary}\r\n${head.join('')}\r\n`,
      uri ? await new File(uri).bytes() : string,
      '\r\n',
    )
  }
  return new Blob([...pieces, `--${boundary}--\r\n`]).arrayBuffer()
}

/** As much of the phone's `XMLHttpRequest` as an upload needs. It goes where `fetch` goes. */
export class PhoneUpload {
  upload: { onprogress?: (event: { loaded: number; total: number }) => void } = {}
  onloadend?: () => void
  status = 0
  private address = ''

  open(_: 'POST', address: string) {
    this.address = address
  }

  async send(form: FormData) {
    const boundary = 'phone'
    const body = await writtenOut(form, boundary)
    const headers = { 'content-type': `multipart/form-data; boundary=${boundary}` }
    this.upload.onprogress?.({ loaded: body.byteLength / 2, total: body.byteLength })
    const reply = await fetch(this.address, { method: 'POST', headers, body }).catch(() => null)
    this.status = reply?.status ?? 0
    this.onloadend?.()
  }

  abort() {
    this.onloadend?.()
  }
}
