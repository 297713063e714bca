import { api, needReply } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'

import { keepForm, keptForm, type FormName } from './keptForms'

type Creation<Body> = {
  form: FormName
  path: string
  /** Looks among what the person has for what was sent. */
  find: (sent: Body) => Promise<string | undefined>
}

/** `from` is what it was made of: an earlier body, if that had got through after all. */
type Created<Body> = { id: string; from: Body }

const isSame = (a: object, b: object) => JSON.stringify(a) === JSON.stringify(b)

async function create<Body extends object>(
  { form, path, find }: Creation<Body>,
  body: Body,
): Promise<Created<Body>> {
  const done = (from: Body) =>
    keepForm(form, { typed: undefined, sent: { body: from, isMade: true } })

  const { sent } = await keptForm(form)
  const last = sent?.body as Body | undefined
  const isAgain = last !== undefined && isSame(last, body)
  const earlier = last && (isAgain || !sent?.isMade) ? await find(last) : undefined
  if (last && earlier) {
    await done(last)
    return { id: earlier, from: isAgain ? body : last }
  }

  await keepForm(form, { sent: { body, isMade: false } })
  try {
    const { id } = await needReply(api<{ id: string }>('POST', path, body))
    await done(body)
    return { id, from: body }
  } catch (failure) {
    if (isRefusal(failure)) await keepForm(form, { sent: undefined })
    throw failure
  }
}

/** By form. One that was left while it was sent can be opened and sent again meanwhile. */
const running = new Map<FormName, Promise<unknown>>()

/** Makes what a long form describes, and makes it once, whatever becomes of the answers. */
export function createOnce<Body extends object>(creation: Creation<Body>, body: Body) {
  const before = running.get(creation.form) ?? Promise.resolve()
  const created = before.catch(() => {}).then(() => create(creation, body))
  running.set(creation.form, created)
  return created
}
