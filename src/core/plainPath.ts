/* Addresses as others may know them: they tell neither who nor what somebody looked for, or where. */

const IDENTIFIER = /^([0-9a-f]{8}-[0-9a-f-]{27,}|\d+|.{25,})$/i

/** "/listing/3f2b…" is "/listing/:id". The token of an invitation opens an account: never told. */
export const plainPath = (path: string) =>
  path
    .split('/')
    .map((part, index, parts) =>
      parts[index - 1] === 'join' || IDENTIFIER.test(part) ? ':id' : part,
    )
    .join('/') || '/'

/** A whole address anywhere in a text, a path or a query at the beginning of a word. */
const ADDRESS = /(\w+:\/\/|(?<!\S)[/?])\S*/g

/** "GET https://…/v1/listings/7?lat=-1.2" is "GET /v1/listings/:id". */
export const withPlainPaths = (text: string) =>
  text.replace(ADDRESS, (address) =>
    plainPath(address.replace(/^\w+:\/\/[^/?#]*/, '').replace(/[?#].*/, '')),
  )
