type FormWriter = {
  convertFormDataAsync: (
    form: FormData,
  ) => Promise<{ body: Uint8Array<ArrayBuffer>; boundary: string }>
}

/**
 * A request as the phone sends it. Its `fetch` writes forms out in a way of its own, which takes
 * files that Node's refuses, and the other way round.
 */
export async function phoneRequest(input: RequestInfo | URL, init?: RequestInit): Promise<Request> {
  if (!(init?.body instanceof FormData)) return new Request(input, init)
  const { convertFormDataAsync } = jest.requireActual<FormWriter>(
    'expo/src/winter/fetch/convertFormData',
  )
  const { body, boundary } = await convertFormDataAsync(init.body)
  const headers = new Headers(init.headers)
  headers.set('content-type', `multipart/form-data; boundary=${boundary}`)
  return new Request(input, { ...init, body, headers })
}
