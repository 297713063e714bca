/** What the bank of a saved card can do, as buttons of the sandbox’s page: `paused` is by a dispute. */
export const bankActions = (path: string, card: { isRefused?: boolean; paused: boolean }) => [
  {
    path,
    body: { isRefused: !card.isRefused },
    text: card.isRefused ? 'The card works again' : 'The card is refused',
  },
  {
    path,
    body: { paused: !card.paused },
    text: card.paused ? 'The dispute is settled' : 'A charge on the card is disputed',
  },
]
