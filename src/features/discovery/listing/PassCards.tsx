/*
 * Offers what can be bought for a place besides a single time: day passes, memberships and packs,
 * each as a card whose button opens its booking route. There are two sets, chosen independently of
 * each other: passes per person hang on dayPassPrice, passes per place on the category’s group and
 * on pricePerDay. Prices go through allIn before they are formatted. A price that is missing or 0
 * means that its card isn’t drawn.
 */
import { router } from 'expo-router'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { colors, radius, space, type } from '@/core/ui/theme'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { groupOf, isSharedCategory, packSavingPercent, placeNoun, formatKes } from '@/rules'

type ActionCardProps = {
  title: string
  /**
   * Ends up inside a Text, so it has to be text and not a view.
   */
  children: ReactNode
  button: string
  disabled?: boolean
  onPress: () => void
}

/** Something to buy besides a time, or in place of one. */
export const ActionCard = ({ title, children, button, disabled, onPress }: ActionCardProps) => (
  <View style={styles.card}>
    <Heading>{title}</Heading>
    <Text style={type.bodyS}>{children}</Text>
    <Button
      variant="secondary"
      title={button}
      disabled={disabled}
      onPress={onPress}
      style={styles.button}
    />
  </View>
)

export const openDayPass = ({ id }: Listing) =>
  router.push({ pathname: '/book/day-pass/[listingId]', params: { listingId: id } })

const openMembership = ({ id }: Listing) =>
  router.push({ pathname: '/book/membership/[listingId]', params: { listingId: id } })

const openPack = ({ id }: Listing) =>
  router.push({ pathname: '/book/pack/[listingId]', params: { listingId: id } })

type PassCardsProps = { listing: Listing; canBuy: boolean }

/** Day passes, memberships and packs, as far as this place has a price for them. */
export function PassCards({ listing, canBuy }: PassCardsProps) {
  // Only workspaces and parking sell passes for a place of one’s own, such as a single spot. The
  // test on dayPassPrice doesn’t look at the group, so a workspace that has that price gets both
  // sets.
  const group = groupOf(listing.category)
  return (
    <>
      {listing.dayPassPrice ? (
        <PassesPerPerson listing={listing} dayPassPrice={listing.dayPassPrice} />
      ) : null}
      {group === 'workspace' || group === 'parking' ? (
        <PassesPerPlace listing={listing} canBuy={canBuy} />
      ) : null}
    </>
  )
}

/**
 * The price comes as a prop of its own because the caller has already ruled out an empty one; read
 * from the listing again, its type would still allow that.
 */
function PassesPerPerson({ listing, dayPassPrice }: { listing: Listing; dayPassPrice: number }) {
  const t = useT()
  const { allIn } = useRenterPrice()
  const { pricePerMonth, packVisits, packPrice, packValidDays } = listing
  // Takes an amount as the listing stores it and gives the text for a card’s title. The conversion
  // stays in this one helper, so the three titles can’t differ in how they count.
  const price = (cents: number) => formatKes(allIn(cents, listing))
  // Compares the listing’s own prices, before allIn. Without a pack price or a number of visits it
  // is 0, and with 0 the sentence about saving is left out.
  const saving =
    packPrice && packVisits ? packSavingPercent(packPrice, packVisits, dayPassPrice) : 0

  return (
    <>
      <ActionCard
        title={t('Day pass · {price} per person', { price: price(dayPassPrice) })}
        button={t('Buy a day pass →')}
        onPress={() => openDayPass(listing)}
      >
        {t(
          'Come any time it’s open that day and stay as long as you like. Check in once when you arrive.',
        )}
      </ActionCard>
      {pricePerMonth ? (
        <ActionCard
          title={t('Monthly membership · {price} per person', { price: price(pricePerMonth) })}
          button={t('Become a member →')}
          onPress={() => openMembership(listing)}
        >
          {t('30 days from the day you choose — come whenever it’s open, check in once a day.')}
        </ActionCard>
      ) : null}
      {packVisits && packPrice && packValidDays ? (
        <ActionCard
          title={t('{n}-visit pack · {price}', { n: packVisits, price: price(packPrice) })}
          button={t('Buy a pack →')}
          onPress={() => openPack(listing)}
        >
          {t('Use within {days} days, one visit a day.', { days: packValidDays })}
          {saving > 0 ? ` ${t('Save {pct}% on day passes.', { pct: saving })}` : ''}
        </ActionCard>
      ) : null}
    </>
  )
}

/**
 * The day pass here rests on pricePerDay, not on dayPassPrice. Day pass and membership each appear
 * only with their own price, so the result can be empty.
 */
function PassesPerPlace({ listing, canBuy }: PassCardsProps) {
  const t = useT()
  const { allIn } = useRenterPrice()
  const { category, capacity, pricePerDay, pricePerMonth } = listing
  // The 1 asks for the singular, as the noun is used in “per …” and in “the … is yours for the
  // month”.
  const place = placeNoun(category, 1)
  const perPlace = t('per {place}', { place })
  // A missing capacity counts as 1. So a shared category with 6 places has “per …” added to its
  // day pass, while the same category with 1 place or no number doesn’t. The membership names the
  // place in either case.
  const isShared = isSharedCategory(category) && (capacity ?? 1) > 1

  return (
    <>
      {pricePerDay ? (
        <ActionCard
          title={
            t('Day pass · {price}', { price: formatKes(allIn(pricePerDay, listing)) }) +
            (isShared ? ` ${perPlace}` : '')
          }
          button={t('Buy a day pass →')}
          disabled={!canBuy}
          onPress={() => openDayPass(listing)}
        >
          {t('The whole day, opening to closing — come and go as you like. Fees included.')}
        </ActionCard>
      ) : null}
      {pricePerMonth ? (
        <ActionCard
          title={`${t('Monthly membership · {price}', { price: formatKes(allIn(pricePerMonth, listing)) })} ${perPlace}`}
          button={t('Become a member →')}
          onPress={() => openMembership(listing)}
        >
          {t(
            '30 days from the day you choose — the {place} is yours for the month. Check in once a day.',
            { place },
          )}
        </ActionCard>
      ) : null}
    </>
  )
}

const styles = StyleSheet.create({
  card: {
    gap: space.sm,
    padding: space.lg,
    borderRadius: radius.lg,
    borderWidth: 1,
    borderColor: colors.border,
  },
  button: { minHeight: 44, marginTop: space.xs },
})
