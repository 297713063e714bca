import { StyleSheet, View } from 'react-native'

import { RefreshFailed } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'
import { RecentlyViewed } from '@/entities/viewed/RecentlyViewed'

import { CampaignBanner } from '../deals/CampaignBanner'
import type { ExploreState } from './useExplore'

type ListHeadProps = { explore: Pick<ExploreState, 'choice' | 'nearby'> }

/**
 * Before a group's places: why there are no newer ones, what is on offer, and the way back to what was
 * looked at.
 */
export const ListHead = ({ explore: { choice, nearby } }: ListHeadProps) => (
  <>
    {nearby.error ? (
      <View style={styles.failed}>
        <RefreshFailed query={nearby} />
      </View>
    ) : null}
    <CampaignBanner group={choice.group} />
    <RecentlyViewed />
  </>
)

const styles = StyleSheet.create({ failed: { paddingBottom: space.md } })
