/** Where the server is. Ends in "/v1"; the live channels stand beside it, on the same origin. */
export const API_URL = (process.env.EXPO_PUBLIC_API_URL || 'http://localhost:4010/v1').replace(
  /\/$/,
  '',
)
export const API_ORIGIN = API_URL.replace(/\/v1$/, '')
