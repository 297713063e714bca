import { shared } from '@/core/shared'

/*
 * What one step of signing in hands to the next. Never through the address: a link could bring
 * somebody else's there, and whoever went on with it would end up in an account of the sender's.
 */

/** Somebody new who came with Google. An account needs a phone number too. */
export type Newcomer = { token: string; email: string; name?: string | null; inviteCode: string }

export const newcomer = shared<Newcomer | null>(null)

/** A friend's code in the form that somebody left who has an account after all. */
export const inviteCodeTyped = shared('')

/** The e-mail or phone of somebody who can't sign in with a password. */
export const identifierTyped = shared('')
