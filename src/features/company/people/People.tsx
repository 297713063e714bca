import { InviteMany } from './InviteMany'
import { InviteOne } from './InviteOne'
import type { PanelProps } from '../overview/panel'

/** The ways into the company. Those who are in it stand below, as rows of the page. */
export const People = ({ company }: PanelProps) => (
  <>
    <InviteOne company={company} />
    <InviteMany company={company} />
  </>
)
