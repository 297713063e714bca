import { needReply, postOnce } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'

import { keepForm, keptForm, type FormName } from './keptForms'

type Creation<Body, Own> = {
  form: FormName
  path: string
  /** What the person has of this kind, but for what has come to its end. */
  own: () => Promise<readonly Own[]>
  /** Whether that is what was sent. */
  isIt: (one: Own, sent: Body) => boolean
  /**
   * Makes what has come of an earlier body into what is wanted now, as far as that can be done.
   * Gives whether nothing of the earlier one is left. Without it, what was made stays as it is.
   */
  correct?: (id: string, earlier: Body) => Promise<boolean>
}

/**
 * `from` is what it was made of: an earlier body, if that had got through after all and can't be
 * corrected. What was typed since is then still in the form.
 */
type Created<Body> = { id: string; from: Body }

const isSame = (a: object, b: object) => JSON.stringify(a) === JSON.stringify(b)

async function create<Body extends object, Own extends { id: string }>(
  { form, path, own, isIt, correct }: Creation<Body, Own>,
  body: Body,
): Promise<Created<Body>> {
  const find = async (wanted: Body) => (await own()).find((one) => isIt(one, wanted))?.id
  const done = async (id: string) => {
    await keepForm(form, { typed: undefined, sent: { body, isMade: true } })
    return { id, from: body }
  }

  const { sent } = await keptForm(form)
  const last = sent?.body as Body | undefined
  const isAgain = last !== undefined && isSame(last, body)
  const earlier = sent?.id ?? (last && (isAgain || !sent?.isMade) ? await find(last) : undefined)
  if (last && earlier) {
    // Once a correction is on its way, nobody knows by what it could be found, or what it says.
    if (isAgain && !sent?.id) return done(earlier)
    if (correct) await keepForm(form, { sent: { body: last, isMade: false, id: earlier } })
    if (await correct?.(earlier, last)) return done(earlier)
    await keepForm(form, { sent: { body: last, isMade: true } })
    return { id: earlier, from: last }
  }

  await keepForm(form, { sent: { body, isMade: false } })
  try {
    const making = postOnce<{ id: string }>(path, body, {
      place: form,
      what: body,
      // Somebody has withdrawn or ended it since.
      isOver: async (made: Own) => (await own()).every((one) => one.id !== made.id),
    })
    const { id } = await needReply(making)
    return await done(id)
  } catch (failure) {
    if (isRefusal(failure)) await keepForm(form, { sent: undefined })
    throw failure
  }
}

/** By form. One that was left while it was sent can be opened and sent again meanwhile. */
const running = new Map<FormName, Promise<unknown>>()

/** Makes what a long form describes, and makes it once, whatever becomes of the answers. */
export function createOnce<Body extends object, Own extends { id: string }>(
  creation: Creation<Body, Own>,
  body: Body,
) {
  const before = running.get(creation.form) ?? Promise.resolve()
  const created = before.catch(() => {}).then(() => create(creation, body))
  running.set(creation.form, created)
  return created
}
