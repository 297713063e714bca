import { REGULARS, regularId, type Regular } from './hosts'
import { neighbourId } from './neighbours'
import { PEOPLE, personId } from './seed'

const ids = new Map<string, string>([
  ...Object.keys(REGULARS).map((key) => [`${key}_ke`, regularId(key as Regular)] as const),
  ...PEOPLE.flatMap(({ role, record }) =>
    record.handle ? [[record.handle, personId(role)] as const] : [],
  ),
])

/** Whoever had this handle at the start, also when they have changed it since. */
export const idBehind = (handle: string): string => ids.get(handle) ?? neighbourId(handle)
