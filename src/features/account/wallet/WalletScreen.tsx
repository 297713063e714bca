/*
 * Shows the wallet as one scrolling list under a balance card. Wallet and payouts are read by two
 * separate queries: the wallet decides whether there is a list at all, the payouts add to it when
 * they arrive. itemsOf flattens both into titles and lines, worded by walletText, and keyOf,
 * typeOf and renderItem tell the two kinds apart. The current time is passed down as well, since a
 * release date that has gone by is worded differently.
 */
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import type { Payouts, WalletSummary } from '@/core/api/records/wallet'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Empty } from '@/core/ui/Empty'
import { Heading } from '@/core/ui/Heading'
import { List } from '@/core/ui/List'
import { LoadFailed, LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

import { BalanceCard } from './BalanceCard'
import { MoneyLine } from './MoneyLine'
import { payoutsQuery, walletQuery } from './queries'
import { useNoteSeen } from './seenPayouts'
import {
  depositLine,
  earningLine,
  movementLine,
  payoutLine,
  type MoneyLineText,
} from './walletText'

/** The person’s money with ZUVO: what is there, what is coming and going, and all that moved. */
export function WalletScreen() {
  const wallet = useQuery(walletQuery)
  const payouts = useQuery(payoutsQuery)
  useReloadOnFocus(wallet, payouts)
  // A second in front of the wallet makes these payouts count as read. Withdraw's tests rely on
  // that: the same amount asked for afterwards is a new withdrawal.
  useNoteSeen(payouts.data?.payouts)
  const now = useNow(60_000)
  // What kept the wallet from loading will have kept the payouts, too.
  const tryAgain = () => Promise.all([wallet.refetch(), payouts.refetch()])

  // Payouts that fail with nothing read before get their own message in the header, so they don't
  // take the wallet down with them. An error that comes with older data isn't shown there.
  return (
    <View style={styles.screen}>
      <LoadState query={{ data: wallet.data, error: wallet.error, refetch: tryAgain }}>
        {(summary) => (
          <List
            data={itemsOf(summary, { payouts: payouts.data, now })}
            keyExtractor={keyOf}
            getItemType={typeOf}
            renderItem={renderItem}
            onRefresh={wallet.refetch}
            contentContainerStyle={styles.content}
            ListHeaderComponent={
              <View style={styles.top}>
                <RefreshFailed query={wallet} />
                <BalanceCard
                  balanceCents={summary.balance_cents}
                  payouts={payouts.data}
                  now={now}
                />
                {payouts.error && !payouts.data ? (
                  <LoadFailed error={payouts.error} onRetry={payouts.refetch} />
                ) : null}
              </View>
            }
            ListFooterComponent={
              summary.transactions.length > 0 ? null : (
                <Empty
                  title="No activity yet"
                  body="Earnings and returned deposits will show here."
                />
              )
            }
          />
        )}
      </LoadState>
    </View>
  )
}

/**
 * Told apart by the title key, as a line has its title one level down. A section is its title plus
 * its lines, so one without lines has length 1 and is dropped, except Activity, which stays. Two
 * payouts and no earnings or deposits give Payouts, a first line, a last line, then Activity.
 */
type Item = { title: string } | { line: MoneyLineText; first: boolean; last: boolean }

/** A title and, below it, the lines of one card. */
const section = (title: string, lines: MoneyLineText[]): Item[] => [
  { title },
  ...lines.map((line, index) => ({
    line,
    first: index === 0,
    last: index === lines.length - 1,
  })),
]

/** One flat list, since an owner’s earnings can be as many as the movements. */
const itemsOf = (
  summary: WalletSummary,
  { payouts, now }: { payouts?: Payouts; now: number },
): Item[] => [
  ...[
    section('Payouts', (payouts?.payouts ?? []).map(payoutLine)),
    section(
      'Pending earnings',
      summary.pending_earnings.map((earning) => earningLine(earning, now)),
    ),
    section(
      'Deposits held',
      summary.held_deposits.map((deposit) => depositLine(deposit, now)),
    ),
  ]
    .filter(({ length }) => length > 1)
    .flat(),
  ...section('Activity', summary.transactions.map(movementLine)),
]

/**
 * Titles and line ids share one set of keys. Pending earnings and deposits carry their verb in the
 * id, so one booking can appear in both.
 */
const keyOf = (item: Item) => ('title' in item ? item.title : item.line.id)
const typeOf = (item: Item) => ('title' in item ? 'title' : 'line')
const renderItem = ({ item }: { item: Item }) =>
  'title' in item ? (
    <Heading style={styles.title}>{item.title.toUpperCase()}</Heading>
  ) : (
    <MoneyLine {...item} />
  )

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.page },
  content: { padding: space.lg },
  top: { gap: space.md },
  title: {
    ...type.capitals,
    marginTop: space.xxl,
    marginBottom: space.sm,
  },
})
