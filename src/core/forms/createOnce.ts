import { api, needReply } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'

import { forgetForm, keepForm, keptForm, type FormName } from './keptForms'

type Creation<Body> = {
  form: FormName
  path: string
  /** Looks among what the person has for what was sent. */
  find: (sent: Body) => Promise<string | undefined>
}

/** `from` is what it was made of: an earlier body, if that had got through after all. */
type Created<Body> = { id: string; from: Body }

const isSame = (a: object, b: object) => JSON.stringify(a) === JSON.stringify(b)

/** Makes what a long form describes, and makes it once, whatever becomes of the answers. */
export async function createOnce<Body extends object>(
  { form, path, find }: Creation<Body>,
  body: Body,
): Promise<Created<Body>> {
  const sent = (await keptForm(form)).sent as Body | undefined
  const earlier = sent && (await find(sent))
  if (earlier) {
    await forgetForm(form)
    return { id: earlier, from: isSame(sent, body) ? body : sent }
  }
  await keepForm(form, { sent: body })
  try {
    const { id } = await needReply(api<{ id: string }>('POST', path, body))
    await forgetForm(form)
    return { id, from: body }
  } catch (failure) {
    if (isRefusal(failure)) await keepForm(form, { sent: undefined })
    throw failure
  }
}
