import type { World } from '../world'
import type { Company } from './records'

type PublicCompany = Company & { handle: string }

/** ZUVO knows it, and it has a handle. */
export const isPublic = (company: Company): company is PublicCompany =>
  company.status === 'active' && company.handle !== null

/** Those that have a page for everybody. */
export const publicCompanies = (world: World) => [...world.companies.values()].filter(isPublic)
