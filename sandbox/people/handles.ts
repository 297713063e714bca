import type { Person } from '../world'
import { hostId, HOSTS, REGULARS, regularId, type Host, type Regular } from './hosts'
import { neighbourId } from './neighbours'
import { handlesOf } from './people'
import { PEOPLE, personId } from './seed'

const hosts = Object.keys(HOSTS) as Host[]

const ids = new Map<string, string>([
  ...hosts.flatMap((key) => ('role' in HOSTS[key] ? [] : [[`${key}_ke`, hostId(key)] as const])),
  ...Object.keys(REGULARS).map((key) => [`${key}_ke`, regularId(key as Regular)] as const),
  ...PEOPLE.flatMap(({ role, record }) =>
    record.handle ? [[record.handle, personId(role)] as const] : [],
  ),
])

/** Whoever had this handle at the start, also when they have changed it since. */
export const idBehind = (handle: string): string => ids.get(handle) ?? neighbourId(handle)

/** What somebody was called at the start. Undefined for those who have come since. */
export const handleAtStart = (person: Person) =>
  handlesOf(person).find((handle) => idBehind(handle) === person.id)
