import type { QueryClient } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import { ErrorForPeople } from '@/core/errorForPeople'

import { detailsOf, readDetails, type Details } from './detailsForm'
import { manageQuery } from './queries'

/** Changes a place, and leaves all else as the server has it by now. Gives the place before it. */
export async function saveDetails(client: QueryClient, id: string, changes: Partial<Details>) {
  const latest = await readAgain(client, manageQuery(id))
  const body = readDetails(latest, { ...detailsOf(latest), ...changes })
  if (!body) throw new ErrorForPeople('Somebody else has just changed this. Check it again.')
  await api('PATCH', at`/listings/${id}`, body)
  return latest
}
