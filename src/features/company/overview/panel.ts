import type { ComponentType } from 'react'

import type { CompanyAccount, CompanyMember } from '@/core/api/records/company'

export type PanelProps = {
  company: CompanyAccount
  /** Moves to where a panel says what went wrong further down. */
  showTop?: () => void
}

/** A tab that runs a part of the company. */
export type CompanyPanel = {
  label: string
  /** What somebody's role has to let them do to see it. */
  right: 'money' | 'manage'
  Panel: ComponentType<PanelProps>
  /** Below it stand the company’s people. There may be hundreds, so they are rows of the page. */
  Person?: ComponentType<PanelProps & { member: CompanyMember }>
}
