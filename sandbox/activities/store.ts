import { kept } from '../kept'
import { seedActivities } from './seed'

/** All activities with their dates, tickets and passes. Made when somebody first asks for them. */
export const activitiesOf = kept(seedActivities)
