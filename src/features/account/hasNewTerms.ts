import type { CurrentUser } from '@/core/api/records/user'

/** Whether terms are in force that somebody hasn't accepted yet. It keeps them from nothing. */
export const hasNewTerms = ({ legal_version, terms_version }: CurrentUser) =>
  Boolean(legal_version) && legal_version !== terms_version
