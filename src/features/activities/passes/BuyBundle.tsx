import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { adventureQuery } from '@/entities/activity/queries'
import { priceWentUp } from '@/entities/payment/priceWentUp'
import { formatKes } from '@/rules'

import { cameTooLate } from '../pay/cameTooLate'
import { PayActivity } from '../pay/PayActivity'
import { useActivityPayers, useActivityPayment } from '../pay/useActivityPayment'
import { useKeptWalletPart } from '../pay/walletPart'

const NOUNS = { pass: 'your pass', pack: 'your class pack' }

type BuyBundleProps = {
  a: Adventure
  /** A month of all dates, or several classes. */
  bundle: 'pass' | 'pack'
  totalCents: number
  /** "Get the pass" */
  title: string
}

/** When each of the person's own begins, which tells them apart: an old one may end meanwhile. */
const ownOf = (a: Adventure, bundle: 'pass' | 'pack') =>
  (a[bundle]?.mine ?? []).filter(({ status }) => status === 'active').map((own) => own.startsAt)

/** Pays for a monthly pass or a pack of classes. */
export function BuyBundle({ a, bundle, totalCents, title }: BuyBundleProps) {
  const client = useQueryClient()
  const payers = useActivityPayers(a.kind)
  const [before] = useState(() => ownOf(a, bundle))
  // The next one, or one at another price, is another purchase: nothing is paid for it yet.
  const [walletPart, keepWalletPart] = useKeptWalletPart(
    [a.id, bundle, totalCents, ...before].join(' '),
  )
  const showNews = () => {
    keepWalletPart()
    void refresh(client, 'activity')
  }

  // Bought already, when only the answer to it got lost, or on another phone.
  const isDue = async () => {
    const now = await readAgain(client, adventureQuery(a.id))
    if (ownOf(now, bundle).some((startsAt) => !before.includes(startsAt))) {
      showNews()
      return false
    }
    if ((now[bundle]?.price.totalCents ?? 0) > totalCents) throw priceWentUp()
    return true
  }
  const payment = useActivityPayment({
    payers,
    isDue,
    which: bundle,
    noun: NOUNS[bundle],
    dueCents: totalCents,
    walletPart: [walletPart, keepWalletPart],
    onPaid: () => {
      void cameTooLate(isDue)
      showNews()
    },
  })
  const { company } = payers

  const path = at`/adventures/${a.id}/pass`
  const ways = { company: `${path}/pay-company`, wallet: `${path}/wallet`, mpesa: path }
  return (
    <PayActivity
      payment={payment}
      // Once the wallet has paid, the button tells it.
      totalCents={payment.isPartPaid ? undefined : totalCents}
      title={
        payment.isPartPaid && !company
          ? `Pay ${formatKes(payment.wallet.mpesaCents)} with M-Pesa`
          : `${company ? `Charge ${company.company.name}` : title} ${formatKes(totalCents)}`
      }
      onPay={() => void payment.pay(ways, bundle === 'pack' ? { pack: true } : {})}
      kind={a.kind}
      minorsWelcome={a.minorsWelcome}
      forFamily={{ kind: bundle, adventureId: a.id }}
      onPaid={showNews}
    />
  )
}
