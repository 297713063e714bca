import {
  normalizeEmail,
  normalizePhone,
  PASSWORD_MIN,
  type PasswordProblem,
  passwordProblem,
  PERSON_NAME_LENGTH,
} from '@/rules'

/** Who wants an account, as typed or as the server takes it. */
export type Applicant = {
  name: string
  phone: string
  email: string
  password: string
  inviteCode: string
}

export const NOTHING_TYPED = { name: '', phone: '', email: '', inviteCode: '' }

const PASSWORD_WORDS: Record<PasswordProblem, string> = {
  PASSWORD_TOO_SHORT: `At least ${PASSWORD_MIN} characters.`,
  PASSWORD_TOO_WEAK: 'Use letters and at least one number.',
  PASSWORD_IS_PHONE: 'Don’t use your phone number.',
  PASSWORD_IS_EMAIL: 'Don’t use your email name.',
  PASSWORD_TOO_LONG: 'Too long.',
}

export type Problems = Partial<Record<'name' | 'phone' | 'email' | 'password', string>>

/** What is wrong with each field, in words, and the applicant once nothing is. */
export function readApplicant(typed: Applicant): {
  problems: Problems
  applicant: Applicant | null
} {
  const name = typed.name.trim()
  const phone = normalizePhone(typed.phone)
  const email = normalizeEmail(typed.email)
  const password = passwordProblem(typed.password, { phone, email })

  const problems: Problems = {}
  if (name.length < PERSON_NAME_LENGTH[0]) problems.name = 'Enter your full name.'
  if (!phone) {
    problems.phone = typed.phone.trim()
      ? 'Enter a valid Kenyan mobile number.'
      : 'Phone number is required.'
  }
  if (!email) problems.email = typed.email.trim() ? 'Enter a valid email.' : 'Email is required.'
  if (password) problems.password = PASSWORD_WORDS[password]

  const inviteCode = typed.inviteCode.trim()
  const complete = phone && email && Object.keys(problems).length === 0
  return {
    problems,
    applicant: complete ? { name, phone, email, password: typed.password, inviteCode } : null,
  }
}
