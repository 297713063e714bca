type Words = { title: string; description: string }

/** What keeps people from knowing what a place is; undefined once they can. */
export function wordsProblem({ title, description }: Words): string | undefined {
  if (title.trim().length < 5) return 'Give it a title of at least 5 characters.'
  return description.trim().length < 20 ? 'Describe it in at least 20 characters.' : undefined
}
