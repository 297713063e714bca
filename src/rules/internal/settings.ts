/** Settings of a build. Written out in full, as the bundler puts the values in place by name. */

/** Where the product's web pages live, without a "/" at the end. */
export const WEB_ORIGIN = (process.env.EXPO_PUBLIC_WEB_URL || 'https://zuvo.example').replace(
  /\/$/,
  '',
)

const ANDROID_PACKAGE = process.env.EXPO_PUBLIC_ANDROID_PACKAGE || 'ke.zuvo.app'

export const ANDROID_STORE_URL = `https://play.google.com/store/apps/details?id=${ANDROID_PACKAGE}`

/** Until the app is in that store, its web pages stand in for the listing. */
export const IOS_STORE_URL = process.env.EXPO_PUBLIC_IOS_STORE_URL || WEB_ORIGIN
