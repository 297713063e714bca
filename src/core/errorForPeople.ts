/** A failure whose text is meant for the person: it is shown as it stands. */
export class ErrorForPeople extends Error {
  constructor(text: string) {
    super(text)
    this.name = 'ErrorForPeople'
  }
}

/** A failure of the phone's own, or of Google's: what it says of it stands as it is. */
export const inItsWords = (failure: unknown) =>
  failure instanceof Error ? new ErrorForPeople(failure.message) : failure
