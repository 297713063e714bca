import { Hono } from 'hono'

import type { CompanyLookup } from '@/core/api/records/companyRate'

import { bodyOf } from '../http'
import type { Sandbox } from '../sandbox'
import { changeRate, companyWithRef, ratesFrom } from './rates'

/** What hosts take off for the people of companies. */
export const rateRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/owner/company-rates', (c) => c.json(ratesFrom(world, caller(c))))
    .get('/owner/company-lookup', (c) => {
      caller(c)
      const { name, ref } = companyWithRef(world, c.req.query('ref') ?? '')
      return c.json({ name, ref } satisfies CompanyLookup)
    })
    .post('/owner/company-rates', async (c) => {
      const owner = caller(c)
      changeRate(world, owner, await bodyOf(c))
      return c.json(ratesFrom(world, owner))
    })
