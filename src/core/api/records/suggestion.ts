type Found = { id: string; name: string; /** Lower case, without "@". */ handle: string }

/** Who fits what is being typed: GET /wall/suggest. */
export type Suggestions = {
  /** `band` in words: "Trusted". */
  users: (Found & { band: string })[]
  teams: (Found & { sport: string; format: string | null })[]
  companies?: Found[] | null
}
