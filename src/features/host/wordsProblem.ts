import { LISTING_DESCRIPTION_LENGTH, LISTING_TITLE_LENGTH } from '@/rules'

type Words = { title: string; description: string }

const [TITLE_MIN] = LISTING_TITLE_LENGTH
const [DESCRIPTION_MIN] = LISTING_DESCRIPTION_LENGTH

/** What keeps people from knowing what a place is; undefined once they can. */
export function wordsProblem({ title, description }: Words): string | undefined {
  if (title.trim().length < TITLE_MIN) return `Give it a title of at least ${TITLE_MIN} characters.`
  return description.trim().length < DESCRIPTION_MIN
    ? `Describe it in at least ${DESCRIPTION_MIN} characters.`
    : undefined
}
