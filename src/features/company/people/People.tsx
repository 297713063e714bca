import type { PanelProps } from '../overview/panel'
import { InviteMany } from './InviteMany'
import { InviteOne } from './InviteOne'

/** The ways into the company. Those who are in it stand below, as rows of the page. */
export const People = ({ company }: PanelProps) => (
  <>
    <InviteOne company={company} />
    <InviteMany company={company} />
  </>
)
