import { useSendOnce } from '@/core/actions/useSendOnce'
import { postOnce } from '@/core/api/client'

/** Adds people to a list on which each stands once. `twice` is how the server refuses the others. */
export function useAddPerson(path: string, twice: string) {
  const sendOnce = useSendOnce()
  return (person: object) =>
    sendOnce({
      what: person,
      send: (wish) => postOnce(path, person, wish),
      twice: [twice],
    })
}
