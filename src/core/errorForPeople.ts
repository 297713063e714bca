/** A failure whose text is meant for the person: it is shown as it stands. */
export class ErrorForPeople extends Error {
  constructor(text: string) {
    super(text)
    this.name = 'ErrorForPeople'
  }
}
