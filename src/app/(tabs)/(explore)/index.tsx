import { AdventuresBrowse } from '@/features/activities/browse/AdventuresBrowse'
import { Explore } from '@/features/discovery/explore/Explore'
import type { TabBodies } from '@/features/discovery/explore/tabs'
import { HappeningBrowse } from '@/features/discovery/happening/HappeningBrowse'

/** What Explore shows besides places, from other areas too. A tab stands in its row once it is here. */
const bodies: TabBodies = {
  happening: ({ here }) => <HappeningBrowse here={here} />,
  activities: (tab) => <AdventuresBrowse {...tab} />,
}

export default function ExploreHome() {
  return <Explore bodies={bodies} />
}
