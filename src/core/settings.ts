/**
 * Settings of a build, read when it is bundled. Each may be empty; the README tells what the app
 * does without it. The API's address stands in `api/config.ts`, the web origin and the store page
 * with the rules that name them.
 */
export const IDENTITY_PROVIDER = {
  apiKey: process.env.EXPO_PUBLIC_FIREBASE_API_KEY ?? '',
  authDomain: process.env.EXPO_PUBLIC_FIREBASE_AUTH_DOMAIN ?? '',
  projectId: process.env.EXPO_PUBLIC_FIREBASE_PROJECT_ID ?? '',
  appId: process.env.EXPO_PUBLIC_FIREBASE_APP_ID ?? '',
}

export const GOOGLE_WEB_CLIENT_ID = process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID ?? ''

/** Without it Android draws no map, and screens show their list. */
export const MAPS_KEY = process.env.EXPO_PUBLIC_MAPS_KEY ?? ''

export const ANALYTICS_KEY = process.env.EXPO_PUBLIC_POSTHOG_KEY ?? ''
export const ANALYTICS_HOST = process.env.EXPO_PUBLIC_POSTHOG_HOST ?? ''

export const CRASH_MONITOR_DSN = process.env.EXPO_PUBLIC_SENTRY_DSN ?? ''

export const PUSH_PROJECT_ID = process.env.EXPO_PUBLIC_PUSH_PROJECT_ID ?? ''

/** Where people write to who want a copy of their data. */
export const SUPPORT_EMAIL = process.env.EXPO_PUBLIC_SUPPORT_EMAIL || 'support@zuvo.example'

/** Where people complain who think that their data isn't safe with ZUVO. */
export const DATA_COMMISSIONER = process.env.EXPO_PUBLIC_DATA_COMMISSIONER || 'odpc.go.ke'
