/** The short name of an offer's kind, to stand within a sentence. */
export function offerName(kind: string, stay = false): string {
  switch (kind) {
    case 'first_visit':
      return stay ? 'First stay' : 'First visit'
    case 'last_minute':
      return 'Last-minute'
    case 'launch':
      return 'Launch'
    default:
      return 'Offer'
  }
}

/** Takes out the second "offer" where one without a name of its own is told: a campaign's deal. */
export const saidOnce = (text: string) => text.replace('Offer offer', 'Offer')
