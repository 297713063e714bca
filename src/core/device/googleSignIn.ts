import Constants, { ExecutionEnvironment } from 'expo-constants'

import { ApiError } from '@/core/api/client'
import { ErrorForPeople, inItsWords } from '@/core/errorForPeople'
import { GOOGLE_WEB_CLIENT_ID } from '@/core/settings'

/** False in the shared development app, which comes without Google's library. */
export const googleAvailable = Constants.executionEnvironment !== ExecutionEnvironment.StoreClient

/** Google's own number for a line that is down, which its library has no name for. */
const NETWORK_ERROR = '7'

type Library = typeof import('@react-native-google-signin/google-signin')

let loading: Promise<Library> | undefined

/** Loads Google's library at the first press of its button, once. */
const library = () => (loading ??= load())

async function load(): Promise<Library> {
  const google = await import('@react-native-google-signin/google-signin')
  google.GoogleSignin.configure({ webClientId: GOOGLE_WEB_CLIENT_ID, offlineAccess: false })
  return google
}

/**
 * Lets the person pick a Google account and gives its ID token, for the server to check. Null when
 * they change their mind. Fails with a text for them.
 */
export async function googleIdToken(): Promise<string | null> {
  const { GoogleSignin, isErrorWithCode, isSuccessResponse, statusCodes } = await library()
  try {
    await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true })
    // Or Google would take the last account without asking.
    await GoogleSignin.signOut().catch(() => {})
    const answer = await GoogleSignin.signIn()
    if (!isSuccessResponse(answer)) return null
    if (answer.data.idToken) return answer.data.idToken
  } catch (error) {
    const code = isErrorWithCode(error) ? error.code : undefined
    if (code === statusCodes.SIGN_IN_CANCELLED || code === statusCodes.IN_PROGRESS) return null
    if (code === statusCodes.PLAY_SERVICES_NOT_AVAILABLE) {
      throw new ErrorForPeople('Google Play services are needed to sign in with Google.')
    }
    throw code === NETWORK_ERROR ? new ApiError(0, 'NETWORK') : inItsWords(error)
  }
  throw new ErrorForPeople('Google didn’t return a sign-in token. Try again.')
}
