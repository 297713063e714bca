import { useSendAgain } from '@/core/actions/useSendAgain'
import { api } from '@/core/api/client'

/** Adds people to a list on which each stands once. `twice` is how the server refuses the others. */
export function useAddPerson(path: string, twice: string) {
  const sendAgain = useSendAgain()
  return (person: object) =>
    sendAgain({
      what: JSON.stringify(person),
      send: () => api('POST', path, person),
      twice: [twice],
    })
}
