import { Hono, type Context } from 'hono'

import type { ListingDocument } from '@/core/api/records/listing'
import { AIRCRAFT_DOCUMENT_KINDS, SERVICE_DOCUMENT_KINDS, STAY_DOCUMENT_KINDS } from '@/rules'

import { bodyOf } from '../http'
import { newId } from '../ids'
import { listingFor } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { uploadedPicture } from '../uploads/uploads'

const KINDS: readonly unknown[] = [
  ...AIRCRAFT_DOCUMENT_KINDS,
  ...SERVICE_DOCUMENT_KINDS,
  ...STAY_DOCUMENT_KINDS,
]
const MOST = 20

/** The papers of a place, which only those who run it and ZUVO see. */
export function paperRoutes({ world, caller }: Sandbox) {
  const papersOf = (c: Context): ListingDocument[] =>
    listingFor(world, caller(c), c.req.param('id') ?? '', 'run').inside.papers
  return new Hono()
    .get('/listings/:id/documents', (c) => c.json(papersOf(c)))
    .get('/listings/:id/stay/documents', (c) => c.json(papersOf(c)))
    .post('/listings/:id/documents', async (c) => {
      const papers = papersOf(c)
      const { kind, public_id } = await bodyOf(c)
      if (!KINDS.includes(kind)) return refuse(400, 'INVALID_DOCUMENT_KIND')
      const store = `listings/${c.req.param('id')}/documents/${caller(c).id}`
      const url = uploadedPicture(world, store, public_id)
      // Whoever got no answer sends it again.
      if (papers.some((paper) => paper.url === url && paper.kind === kind)) return c.json(papers)
      if (papers.length >= MOST) return refuse(400, 'TOO_MANY_DOCUMENTS')
      papers.push({ id: newId(), kind: String(kind), url, status: 'pending', note: null })
      return c.json(papers)
    })
}
