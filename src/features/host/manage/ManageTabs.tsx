import { TabRow } from '@/core/ui/TabRow'

import { Details } from './details/Details'
import { HoursEditor } from './hours/HoursEditor'
import { Schedule } from './schedule/Schedule'

/** What a host changes most, in the order of the tabs. */
export const TABS = {
  schedule: { label: 'Schedule', Tab: Schedule },
  hours: { label: 'Hours & prices', Tab: HoursEditor },
  details: { label: 'Details', Tab: Details },
}
export type TabKey = keyof typeof TABS

const KEYS = Object.keys(TABS) as TabKey[]

type ManageTabsProps = { selected: TabKey; onSelect: (tab: TabKey) => void }

export const ManageTabs = (choice: ManageTabsProps) => (
  <TabRow tabs={KEYS.map((key) => ({ key, label: TABS[key].label }))} {...choice} />
)
