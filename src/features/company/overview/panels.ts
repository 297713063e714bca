import { Approvals } from '../approvals/Approvals'
import { Insights } from '../insights/Insights'
import { People } from '../people/People'
import { PersonRow } from '../people/PersonRow'
import { CompanyProfile } from '../profile/CompanyProfile'
import { Settings } from '../settings/Settings'
import { Statement } from '../statement/Statement'
import { Wallet } from '../wallet/Wallet'
import { Wellness } from '../wellness/Wellness'
import type { CompanyPanel } from './panel'

export type PanelKey =
  'wallet' | 'insights' | 'wellness' | 'approvals' | 'people' | 'statement' | 'profile' | 'settings'

/** In the order of the tabs. */
export const PANELS: Record<PanelKey, CompanyPanel> = {
  wallet: { label: 'Wallet', right: 'money', Panel: Wallet },
  insights: { label: 'Insights', right: 'money', Panel: Insights },
  wellness: { label: 'Wellness', right: 'money', Panel: Wellness },
  approvals: { label: 'Approvals', right: 'money', Panel: Approvals },
  people: { label: 'People', right: 'manage', Panel: People, Person: PersonRow },
  statement: { label: 'Statement', right: 'money', Panel: Statement },
  profile: { label: 'Profile', right: 'manage', Panel: CompanyProfile },
  settings: { label: 'Settings', right: 'manage', Panel: Settings },
}
