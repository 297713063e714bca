type Account = { email: string; name?: string }

let pick: () => Promise<unknown> = async () => ({ type: 'cancelled' })

/** Whom the person picks when Google asks. */
export function pickGoogleAccount(account: Account) {
  const idToken = `sandbox-google:${JSON.stringify(account)}`
  pick = async () => ({ type: 'success', data: { idToken } })
}

/** Google's dialog ends in an error with this code. */
export function failGoogle(code: string) {
  pick = async () => {
    throw Object.assign(new Error('Google says no.'), { code })
  }
}

/** Google's library, as far as it is called, over the accounts above. */
export const googleLibrary = {
  GoogleSignin: {
    configure: () => {},
    hasPlayServices: async () => true,
    signOut: async () => null,
    signIn: () => pick(),
  },
  isErrorWithCode: (error: unknown) => error instanceof Error && 'code' in error,
  isSuccessResponse: (answer: { type: string }) => answer.type === 'success',
  statusCodes: {
    SIGN_IN_CANCELLED: '12501',
    IN_PROGRESS: 'ASYNC_OP_IN_PROGRESS',
    PLAY_SERVICES_NOT_AVAILABLE: 'PLAY_SERVICES_NOT_AVAILABLE',
  },
}
