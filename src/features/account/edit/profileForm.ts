import type { CurrentUser } from '@/core/api/records/user'
import { handleIn, normalizeEmail, PERSON_NAME_LENGTH } from '@/rules'

export type ProfileForm = {
  name: string
  handle: string
  about: string
  /** The company that they are seen with. */
  companyId: string | null
  role: string
  email: string
}

export const formOf = (me: CurrentUser): ProfileForm => ({
  name: me.full_name ?? '',
  handle: me.handle ?? '',
  about: me.bio ?? '',
  companyId: me.work?.company.id ?? null,
  role: me.job_title ?? '',
  email: me.email ?? '',
})

/** In one line. */
export const collapsed = (text: string) => text.replace(/\s+/g, ' ').trim()

export const hasNewHandle = ({ handle }: CurrentUser, typed: string) =>
  handleIn(typed) !== (handle ?? '')

/** The address that is to be added; there is no changing it here. */
export const newEmailIn = (me: CurrentUser, { email }: ProfileForm) =>
  me.email ? null : normalizeEmail(email)

/** What differs from the record, as the server takes it. */
export function changesTo(me: CurrentUser, form: ProfileForm, password: string) {
  const now = formOf(me)
  const name = form.name.trim()
  const [about, role] = [collapsed(form.about), collapsed(form.role)]
  const email = newEmailIn(me, form)
  const hasNewWork = form.companyId !== now.companyId || role !== now.role
  return {
    ...(name !== now.name && { full_name: name }),
    ...(hasNewHandle(me, form.handle) && { handle: form.handle.trim() }),
    ...(email && { email, current_password: password }),
    ...(about !== now.about && { bio: about }),
    ...(hasNewWork && { work_company_id: form.companyId, job_title: role }),
  }
}

/** What has to be done before it can be sent. Whether the handle is free is another question. */
export function missingIn(me: CurrentUser, form: ProfileForm, password: string): string | null {
  if (form.name.trim().length < PERSON_NAME_LENGTH[0]) return 'Type your name.'
  if (me.email || form.email.trim() === '') return null
  if (!newEmailIn(me, form)) return 'Enter a valid email.'
  return password === '' ? 'Type your password for the new email.' : null
}
