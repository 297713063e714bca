/* Addresses as others may know them: they tell neither who nor what somebody looked for, or where. */

const IDENTIFIER = /^([0-9a-f]{8}-[0-9a-f-]{27,}|\d+|.{25,})$/i

/** What follows belongs to an invitation: it opens an account, or tells who sent it. */
const BEFORE_TOKEN = ['join', 'company-invites', 'invite']

/** "/listing/3f2b…" is "/listing/:id". */
export const plainPath = (path: string) =>
  path
    .split('/')
    .map((part, index, parts) =>
      BEFORE_TOKEN.includes(parts[index - 1] ?? '') || IDENTIFIER.test(part) ? ':id' : part,
    )
    .join('/') || '/'

/** A whole address anywhere in a text, a path or a query at the beginning of a word. */
const ADDRESS = /(\w+:\/\/|(?<!\S)[/?])\S*/g

/** "GET https://…/v1/listings/7?lat=-1.2" is "GET /v1/listings/:id". */
export const withPlainPaths = (text: string) =>
  text.replace(ADDRESS, (address) =>
    plainPath(address.replace(/^\w+:\/\/[^/?#]*/, '').replace(/[?#].*/, '')),
  )
