import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { type } from '@/core/ui/theme'

import { promoteQuery, type Promoted } from '../queries'
import { BoostCard } from './BoostCard'
import { FeaturedCard } from './FeaturedCard'
import { problemText } from './options'
import { TapCard } from './TapCard'

/** Three ways to have a place or an activity seen first, each with its price and what it brings. */
export function Promote() {
  const promoted = useLocalSearchParams<Promoted>()
  const query = useQuery(promoteQuery(promoted))
  useReloadOnFocus(query)
  return (
    <BarPage>
      <LoadState query={query}>
        {(options) => {
          const { groupLabel, area } = options
          const problem = problemText(options)
          const parts = { promoted, options }
          return (
            <BarContent>
              <Text style={type.bodyS}>
                {`Get seen more in ${groupLabel ?? 'your category'}${area ? ` around ${area}` : ''}. Promoted places show as “Sponsored” beside the normal results — your normal ranking stays the same, so good reviews still matter most.`}
              </Text>
              {problem ? <Notice tone="amber" text={problem} /> : null}
              <FeaturedCard {...parts} />
              <BoostCard {...parts} />
              <TapCard {...parts} />
              <Button
                variant="text"
                title="See all my promotions and results"
                onPress={() => router.push('/owner/promotions')}
              />
            </BarContent>
          )
        }}
      </LoadState>
    </BarPage>
  )
}
