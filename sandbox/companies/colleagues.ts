import { DAY_MS } from '@/rules'

import { idOf } from '../ids'
import { neighbourId, newNeighbour } from '../people/neighbours'
import type { Person } from '../world'
import type { CompanyMember } from './records'
import { FREIGHT } from './words/freight'

/* Those who work at Mwamba Freight and can’t sign in. */

/** What they book on the company. `before/habits` tells where. */
const BOOKABLE = ['bay', 'desk', 'room', 'lorry', 'gym', 'pool', 'yoga', 'court'] as const
export type Bookable = (typeof BOOKABLE)[number]

type Colleague = {
  id: string
  name: string
  department: string
  area: string
  looks: string
  books: Bookable[]
  bio: string
}

export const colleagueId = (name: string) => idOf(`person:freight:${name}`)

const COLLEAGUES: readonly Colleague[] = FREIGHT.trim()
  .split('\n\n')
  .flatMap((part) => {
    const [department = '', ...lines] = part.split('\n')
    return lines.map((line) => {
      const [name = '', area = '', looks = '', books = '', bio = ''] = line
        .split('|')
        .map((cell) => cell.trim())
      return {
        id: colleagueId(name),
        name,
        area,
        looks,
        bio,
        department: department.replace('# ', ''),
        books: BOOKABLE.filter((one) => books.split(' ').includes(one)),
      }
    })
  })

/** Their accounts. None has a handle: they came with the company, for its bookings. */
export const seedColleagues = (now: number): Person[] =>
  COLLEAGUES.map(({ id, name, area, looks, bio, department }, nth) => {
    const [first = '', last = ''] = name.toLowerCase().split(' ')
    const person = newNeighbour(now, nth, {
      id,
      phone: `+2547010007${String(nth).padStart(2, '0')}`,
      key: `${first}_${last}`,
      looks,
      full_name: name,
      handle: null,
      area,
      bio,
    })
    return {
      ...person,
      email: `${first}.${last}@mwamba.example`,
      record: {
        ...person.record,
        kyc_status: 'verified',
        licence_status: department === 'Road' ? 'verified' : 'none',
      },
    }
  })

/** By what they do for their health, and where they work. */
export const PLANS = { road: idOf('plan:freight:road'), office: idOf('plan:freight:office') }
const FOR_HEALTH: readonly Bookable[] = ['gym', 'pool', 'yoga', 'court']
const IN_OVERALLS = ['Road', 'Workshop']

const place = (
  now: number,
  personId: string,
  more: Partial<CompanyMember> & Pick<CompanyMember, 'department'>,
): CompanyMember => ({
  id: idOf(`member:freight:${personId}`),
  personId,
  role: 'booker',
  bookingLimitCents: null,
  monthlyLimitCents: null,
  planId: null,
  pausedAt: null,
  joinedAt: now - 390 * DAY_MS,
  ...more,
})

const IS_PAUSED = 'Dickson Lelei'

export const colleaguesIn = (now: number): CompanyMember[] => [
  place(now, neighbourId('steve_gitonga'), { department: 'Finance', role: 'finance' }),
  ...COLLEAGUES.map(({ id, name, department, books }, nth) => {
    const plan = IN_OVERALLS.includes(department) ? PLANS.road : PLANS.office
    return place(now, id, {
      department,
      planId: books.some((one) => FOR_HEALTH.includes(one)) ? plan : null,
      joinedAt: now - (190 + 5 * nth) * DAY_MS,
      pausedAt: name === IS_PAUSED ? now - 12 * DAY_MS : null,
    })
  }),
]

export const whatColleaguesBook = () =>
  COLLEAGUES.map(({ id: personId, books }) => ({ personId, books }))
