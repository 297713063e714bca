import type { Obstacle } from '../people/deletion'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { isOnlyAdmin, remove } from './people'
import { membershipsOf } from './rights'
import { closeCompany, whyOpen } from './settings'

/** Others in a company need somebody who can name an admin; one without others ends with its own. */
export const companyObstacles = (world: World, person: Person): Obstacle[] =>
  membershipsOf(world, person)
    .filter(
      ({ company, member }) =>
        isOnlyAdmin(company, member) &&
        (company.members.length > 1 || whyOpen(world, company) !== undefined),
    )
    .map(({ company: { name } }) => ({
      code: 'COMPANY_ADMIN',
      text: `You’re the only admin of ${name}. Make someone else an admin first, or delete the company.`,
    }))

export function leaveCompanies(sandbox: Sandbox, person: Person) {
  for (const { company, member } of membershipsOf(sandbox.world, person)) {
    if (isOnlyAdmin(company, member)) closeCompany(sandbox.world, company)
    else remove(sandbox, company, member, person)
  }
}
