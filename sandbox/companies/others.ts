import { Hono } from 'hono'
import { html } from 'hono/html'

import { formatKes } from '@/rules'

import { bodyOf, choiceIn } from '../http'
import { tellApps } from '../notifications/push'
import { calls, type Html } from '../page/layout'
import { bankActions } from '../payments/savedCards'
import { canSignIn } from '../people/seed'
import { personReachedAt } from '../people/signUp'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { decide } from './approvals'
import { HABITS, holdSoon } from './before/habits'
import { requestsTo } from './figures'
import { answerInvitation, claimInvitation } from './joining'
import { payWithCompany } from './pay'
import type { Company } from './records'
import { approversIn, hasExpired } from './rights'

/* What others in a company do, and its bank, on the sandbox’s page. */

/** Those who can’t sign in come first: whoever tries the app out is busy already. */
const othersFirst = (people: Person[]) =>
  people.sort((one, other) => Number(canSignIn(one.id)) - Number(canSignIn(other.id)))

/** Another one each time, so that they don’t all want the same hour. */
function nextBooker({ bookings, people }: World, { members }: Company): Person | undefined {
  const bookers = members
    .filter(({ role, pausedAt, dependantOf }) => role === 'booker' && !pausedAt && !dependantOf)
    .flatMap(({ personId }) => people.get(personId ?? '') ?? [])
  const others = bookers.filter(({ id }) => !canSignIn(id))
  const choice = others.length > 0 ? others : bookers
  return choice[bookings.size % choice.length]
}

const buttons = (actions: { path: string; body: Record<string, unknown>; text: string }[]) =>
  html`<div class="choices">
    ${actions.map(({ path, body, text }) => html`<button ${calls(path, body)}>${text}</button>`)}
  </div>`

/** What somebody else may decide. */
function requestsIn(world: World, company: Company): Html[] {
  return requestsTo(world, company).flatMap(({ id, status, bill, from, amountCents }) => {
    const [decider] = othersFirst(approversIn(world, company, bill.buyerId))
    if (status !== 'waiting' || !decider) return []
    const path = `/sandbox/companies/${company.id}/requests/${id}`
    const name = decider.record.full_name
    return html`<div id="request-${id}" class="booking">
      <p><b>${from}</b> asks ${company.name} for ${formatKes(amountCents)}</p>
      ${buttons([
        { path, body: { answer: 'approved', by: decider.id }, text: `${name} approves` },
        { path, body: { answer: 'declined', by: decider.id }, text: `${name} declines` },
      ])}
    </div>`
  })
}

function actionsIn(world: World, company: Company) {
  const path = `/sandbox/companies/${company.id}`
  const { isRefused, card } = company.card
  const invited = company.members.flatMap(({ id, personId, invitation }) =>
    !personId && invitation && !hasExpired(world, invitation) ? { id, ...invitation } : [],
  )
  return [
    ...invited.map(({ id, name, contact }) => ({
      path: `${path}/members/${id}/accept`,
      body: {},
      text: `${name ?? contact.email ?? contact.phone} accepts`,
    })),
    ...(nextBooker(world, company)
      ? [
          { path: `${path}/book`, body: { what: 'desk' }, text: 'Somebody books a desk' },
          { path: `${path}/book`, body: { what: 'room' }, text: 'Somebody books a meeting room' },
        ]
      : []),
    ...(card ? bankActions(`${path}/card`, { isRefused, paused: card.paused }) : []),
  ]
}

export const othersInCompanies = (world: World): Html[] =>
  [...world.companies.values()]
    .filter(({ status }) => status === 'active')
    .flatMap((company) => {
      const actions = actionsIn(world, company)
      const others = html`<div id="others-${company.id}" class="booking">
        <p><b>Others at ${company.name}</b></p>
        ${buttons(actions)}
      </div>`
      return [...requestsIn(world, company), ...(actions.length > 0 ? [others] : [])]
    })

/** Asks for approval where that is needed. */
function bookForWork(sandbox: Sandbox, company: Company, what: 'desk' | 'room') {
  const { world } = sandbox
  const person = nextBooker(world, company) ?? refuse(404, 'NOT_FOUND')
  const bill = holdSoon(sandbox, person, what) ?? refuse(409, 'SLOT_TAKEN')
  payWithCompany(sandbox, bill, person, {
    company_id: company.id,
    request_approval: true,
    note: HABITS[what].notes[0],
    cost_centre: company.costCentres[0],
  })
}

export const othersInCompaniesRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const companyWith = (id: string) => world.companies.get(id) ?? refuse(404, 'COMPANY_NOT_FOUND')
  const tell = ({ id, members }: Company) => {
    for (const { personId } of members) {
      if (personId) tellApps(sandbox, personId, `/company/${id}`)
    }
  }

  return (
    new Hono()
      /** {"isRefused": true}, {"paused": true} */
      .post('/sandbox/companies/:id/card', async (c) => {
        const company = companyWith(c.req.param('id'))
        const saved = company.card.card ?? refuse(409, 'COMPANY_NO_CARD')
        const { isRefused, paused = saved.paused } = await bodyOf(c)
        // Working again, it is as good as another one.
        if (isRefused === false) company.card.lastFailedAt = null
        Object.assign(company.card, { isRefused: isRefused ?? company.card.isRefused })
        Object.assign(saved, { paused })
        tell(company)
        return c.body(null, 204)
      })
      .post('/sandbox/companies/:id/members/:memberId/accept', (c) => {
        const company = companyWith(c.req.param('id'))
        const { id, invitation } =
          company.members.find((member) => member.id === c.req.param('memberId')) ??
          refuse(404, 'INVITE_NOT_FOUND')
        const { contact, name, token } = invitation ?? refuse(404, 'INVITE_NOT_FOUND')
        const person = personReachedAt(world, contact, name)
        // The link of a mail works for whoever has it.
        if (contact.email) claimInvitation(world, person, token)
        else answerInvitation(world, person, id, true)
        tell(company)
        return c.body(null, 204)
      })
      /** {"what": "room"} */
      .post('/sandbox/companies/:id/book', async (c) => {
        const what = choiceIn(await bodyOf(c), 'what', ['desk', 'room'])
        const company = companyWith(c.req.param('id'))
        bookForWork(sandbox, company, what)
        tell(company)
        return c.body(null, 204)
      })
      /** {"answer": "approved", "by": "…"} */
      .post('/sandbox/companies/:id/requests/:requestId', async (c) => {
        const body = await bodyOf(c)
        const person = world.people.get(String(body.by)) ?? refuse(404, 'NOT_FOUND')
        decide(sandbox, companyWith(c.req.param('id')), person, {
          id: c.req.param('requestId'),
          answer: choiceIn(body, 'answer', ['approved', 'declined']),
        })
        return c.body(null, 204)
      })
  )
}
