import { WEB_ORIGIN } from '@/rules'

/** Where a team is found on the web: "https://zuvo.example/t/mpaka_rovers". */
export const teamLink = (handle: string) => `${WEB_ORIGIN}/t/${handle}`
