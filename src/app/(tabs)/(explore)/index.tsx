import { Explore } from '@/features/discovery/explore/Explore'
import type { TabBodies } from '@/features/discovery/explore/tabs'

/** What Explore shows besides places, from other areas too. A tab stands in its row once it is here. */
const bodies: TabBodies = {}

export default function ExploreHome() {
  return <Explore bodies={bodies} />
}
