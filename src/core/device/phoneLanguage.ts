import { getLocales } from 'expo-localization'

/** The language the phone is set to, such as "sw-KE". */
export const phoneLanguage = () => getLocales()[0]?.languageTag
