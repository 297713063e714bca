import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import type { StaySettings } from '@/core/api/records/staySettings'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { space, type } from '@/core/ui/theme'
import { papersQuery } from '@/entities/listing/usePapers'

import { manageQuery } from '../queries'
import { Arrival } from './ArrivalFields'
import { Fees } from './FeeFields'
import { staySettingsQuery } from './queries'
import { RightToLet } from './RightToLet'
import { Rooms } from './RoomFields'
import { HouseRules, Nights, Safety, WhoCanBook } from './RuleFields'
import { StayCalendar } from './StayCalendar'
import { useStaySettings } from './useStaySettings'

/** How a home is let by the night. Nothing can be saved over settings that couldn't be loaded. */
export function StaySettingsScreen() {
  const { id, fresh } = useLocalSearchParams<{ id: string; fresh?: string }>()
  const listing = useQuery(manageQuery(id))
  const settings = useQuery(staySettingsQuery(id))
  return (
    <BarPage>
      <LoadState query={listing}>
        {(place) => (
          <LoadState query={settings}>
            {(loaded) => <Settings listing={place} loaded={loaded} isNew={fresh === '1'} />}
          </LoadState>
        )}
      </LoadState>
    </BarPage>
  )
}

type SettingsProps = { listing: ManagedListing; loaded: StaySettings | null; isNew: boolean }

function Settings({ listing, loaded, isNew }: SettingsProps) {
  const { me } = useAuth()
  const { form, change, hasChanges, saved, ...saving } = useStaySettings(listing, loaded)
  const { id, category, ownerId } = listing
  const part = { category, form, change }
  const isOwner = me?.id === ownerId
  const goesOn = isNew && loaded !== null && !hasChanges
  const { data: papers } = useQuery({ ...papersQuery(id), enabled: goesOn && isOwner })
  return (
    <>
      <BarContent>
        <Rooms {...part} />
        <Fees {...part} />
        <Nights {...part} />
        <WhoCanBook {...part} />
        <HouseRules {...part} />
        <Safety {...part} />
        <Arrival {...part} />
        <StayCalendar {...part} saved={loaded} />
        {loaded && isOwner ? <RightToLet listingId={id} /> : null}
      </BarContent>
      <BottomBar>
        <ErrorText>{saving.error}</ErrorText>
        <Missing>{!saving.canSave && 'Check the fees.'}</Missing>
        {goesOn && papers?.length === 0 ? (
          <Text style={type.caption}>
            ZUVO also needs proof that you can let it: at the end of this page.
          </Text>
        ) : null}
        <View style={styles.buttons}>
          <Button
            title={saved ? 'Saved ✓' : loaded ? 'Save changes' : 'Save'}
            variant={goesOn ? 'secondary' : 'primary'}
            loading={saving.busy}
            disabled={!saving.canSave}
            onPress={saving.save}
            style={styles.button}
          />
          {goesOn ? (
            <Button
              title="Next: add photos →"
              onPress={() =>
                router.replace({ pathname: '/owner/photos/[id]', params: { id, fresh: '1' } })
              }
              style={styles.button}
            />
          ) : null}
        </View>
      </BottomBar>
    </>
  )
}

const styles = StyleSheet.create({
  // With large letters the buttons stand below each other.
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  button: { flexGrow: 1, paddingHorizontal: space.md },
})
