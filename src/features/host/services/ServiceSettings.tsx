import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { ServiceMenu } from '@/core/api/records/listing'
import { percentOf } from '@/core/format/figures'
import { readAmount, readWholeNumber } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { font, space, type } from '@/core/ui/theme'
import {
  CATEGORY_LABEL,
  GROUP_RULES,
  HOME_MASSAGE_MIN_COMPLETIONS,
  HOME_MASSAGE_MIN_OWNER_SCORE,
  SERVICE_MAX_ITEMS,
  SERVICE_PROVIDER_FEE_BPS,
} from '@/rules'

import { DearerNote } from '../DearerNote'
import { ServicePapers } from '../papers/ServicePapers'
import { manageQuery, menuQuery } from '../queries'
import { isDearer, menuProblem, newItem, placesFor } from './menu'
import { ServiceFields } from './ServiceFields'
import { useMenu } from './useMenu'

/** What somebody offers who cuts, cooks, trains or takes pictures: where, for how much, how long. */
export function ServiceSettings() {
  const { id, fresh } = useLocalSearchParams<{ id: string; fresh?: string }>()
  const menu = useQuery(menuQuery(id))
  return (
    <BarPage>
      <LoadState query={menu}>
        {(loaded) => <Menu listingId={id} loaded={loaded} isNew={fresh === '1'} />}
      </LoadState>
    </BarPage>
  )
}

type MenuProps = { listingId: string; loaded: ServiceMenu; isNew: boolean }

function Menu({ listingId, loaded, isNew }: MenuProps) {
  const { data: place } = useQuery(manageQuery(listingId))
  const menu = useMenu(listingId, loaded)
  const { settings, items, changeItems, isReady, save, busy, error, saved } = menu
  const places = placesFor(settings)
  const problem =
    settings.atHome &&
    (readAmount(settings.fee) === undefined || readWholeNumber(settings.radius) === undefined)
      ? 'Check how far you travel, and for how much.'
      : menuProblem(items)
  return (
    <>
      <BarContent>
        <WhereYouWork menu={loaded} settings={settings} change={menu.change} />
        <View>
          <Heading size="h2">Your menu</Heading>
          <Prose style={type.caption}>
            {`Customers pay exactly these prices. ZUVO keeps ${percentOf(SERVICE_PROVIDER_FEE_BPS)} when you’re paid, ${GROUP_RULES.services.disputeWindowHours} h after each appointment.`}
          </Prose>
        </View>
        {items.map((item) => (
          <ServiceFields
            key={item.key}
            item={item}
            places={places}
            onChange={(part) =>
              changeItems(items.map((one) => (one === item ? { ...item, ...part } : one)))
            }
            onRemove={() => changeItems(items.filter((one) => one !== item))}
          />
        ))}
        {items.length < SERVICE_MAX_ITEMS ? (
          <Button
            variant="secondary"
            title="+ Add a service"
            onPress={() => changeItems([...items, newItem(places[0])])}
          />
        ) : null}
        <ServicePapers listingId={listingId} category={loaded.category} />
        <Text style={styles.strong}>
          {`Photos are your portfolio — at least ${GROUP_RULES.services.minPhotos} of your work.`}
        </Text>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{problem}</Missing>
        {place && isDearer(place, loaded.items, items) ? <DearerNote /> : null}
        <Button
          title={saved ? 'Saved ✓' : 'Save'}
          variant={isNew && isReady ? 'secondary' : 'primary'}
          loading={busy}
          disabled={problem !== undefined}
          onPress={save}
        />
        {isNew && isReady ? (
          <Button
            title="Next: add photos of your work →"
            onPress={() =>
              router.replace({
                pathname: '/owner/photos/[id]',
                params: { id: listingId, fresh: '1' },
              })
            }
          />
        ) : null}
      </BottomBar>
    </>
  )
}

type WhereProps = { menu: ServiceMenu } & Pick<ReturnType<typeof useMenu>, 'settings' | 'change'>

function WhereYouWork({ menu, settings, change }: WhereProps) {
  const { category, homeAllowed, homeProblem } = menu
  const { atShop, atHome, radius, fee } = settings
  return (
    <View style={styles.block}>
      <View>
        <Caption>{CATEGORY_LABEL[category]}</Caption>
        <Heading size="h2">Where you work</Heading>
      </View>
      <View style={styles.chips}>
        <Chip
          label="🏠 At my place"
          selected={atShop}
          onPress={() => change({ atShop: !atShop || !atHome })}
        />
        {homeAllowed ? (
          <Chip
            label="🚗 At the customer’s"
            selected={atHome}
            onPress={() => change({ atHome: !atHome || !atShop })}
          />
        ) : null}
      </View>
      {homeAllowed ? null : (
        <Text style={type.caption}>
          {homeProblem === 'HOME_MASSAGE_NOT_YET'
            ? `At-home massage opens once you have ${HOME_MASSAGE_MIN_COMPLETIONS}+ completed bookings and an owner score of ${HOME_MASSAGE_MIN_OWNER_SCORE}+.`
            : 'Spa treatments are at licensed premises only.'}
        </Text>
      )}
      {atHome ? (
        <FieldRow>
          <Field
            label="Travel up to (km)"
            keyboardType="number-pad"
            maxLength={2}
            value={radius}
            onChangeText={(text) => change({ radius: text })}
            hint="From your pinned location"
          />
          <AmountField
            label="Travel fee (KES)"
            placeholder="0"
            maxLength={5}
            value={fee}
            onChangeText={(text) => change({ fee: text })}
            hint="Added to home visits"
          />
        </FieldRow>
      ) : null}
      <Text style={type.caption}>
        Appointments at the same time = the “chairs / staff” number on your listing. Opening hours:
        Manage listing.
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: space.md },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  strong: { ...type.caption, fontFamily: font.bold },
})
