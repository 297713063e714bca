import { useState, type ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadFailed } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { space } from '@/core/ui/theme'
import { CostCentres } from '@/entities/payment/companyFields'
import { FamilyPayButton, useFamilyPaysActivity } from '@/entities/payment/FamilyPayButton'
import { PaymentFailed } from '@/entities/payment/PaymentFailed'
import { PayWith } from '@/entities/payment/PayWith'
import { PromptSent } from '@/entities/payment/PromptSent'
import { formatKes, type AdventureKind } from '@/rules'

import { MpesaPart } from './MpesaPart'
import type { ActivityPayment } from './useActivityPayment'

type PayActivityProps = {
  payment: ActivityPayment
  /** The price. Left out where the button says what M-Pesa will ask for. */
  totalCents?: number
  /** What the button says. */
  title: string
  onPay: () => void
  kind: AdventureKind
  /** Teens may join on their own. */
  minorsWelcome: boolean
  /** What a family's payer is asked for; left out once a part is paid. */
  forFamily?: ComponentProps<typeof FamilyPayButton>['target']
  onPaid: () => void
}

/** The ways to pay for a ticket or a pass, and how far the payment is. */
export function PayActivity(props: PayActivityProps) {
  const { payment, totalCents = 0, title, onPay, kind, minorsWelcome, forFamily, onPaid } = props
  const { payers, refusal, wallet, from, prompt } = payment
  const family = useFamilyPaysActivity(kind, minorsWelcome)
  const { company } = payers
  const byMpesa = !company && wallet.mpesaCents > 0
  const [asksFamily, setAsksFamily] = useState(false)
  const askFamily = async (work: () => Promise<void>) => {
    setAsksFamily(true)
    await prompt.run(work)
    setAsksFamily(false)
  }
  const canFamilyPay = family.ok && family.payer !== null && !company
  if (prompt.isWaiting) {
    return (
      <View style={styles.ways}>
        {payment.isPartPaid ? wallet.card : null}
        <PromptSent
          why={`to pay ${formatKes(payment.askedCents)}`}
          to={from.body.phone && from.to}
        />
      </View>
    )
  }
  return (
    <View style={styles.ways}>
      {payers.companies.length > 0 ? (
        <PayWith payers={payers}>
          {company?.costCentres.length ? <CostCentres payers={payers} /> : null}
        </PayWith>
      ) : null}
      {family.teen ? null : (
        <>
          {wallet.card}
          <MpesaPart totalCents={totalCents} fromWallet={wallet.fromWallet} />
          {byMpesa ? from.picker : null}
        </>
      )}
      <PaymentFailed code={prompt.failed} />
      <ErrorText>{prompt.error}</ErrorText>
      <Missing>{refusal}</Missing>
      {family.teen ? null : (
        <Button
          variant={byMpesa ? 'mpesa' : 'primary'}
          title={title}
          loading={prompt.busy && !asksFamily}
          disabled={
            asksFamily || (company ? (refusal ?? payers.missing) !== null : byMpesa && !from.valid)
          }
          onPress={onPay}
        />
      )}
      {canFamilyPay && forFamily ? (
        <FamilyPayButton
          target={forFamily}
          payer={family.payer ?? ''}
          pay={askFamily}
          wish={prompt.wish}
          loading={asksFamily}
          disabled={prompt.busy}
          onPaid={onPaid}
        />
      ) : family.nobodyPays ? (
        <ErrorText>Your family can’t pay for this one.</ErrorText>
      ) : payers.familyProblem ? (
        <LoadFailed error={payers.familyProblem} onRetry={payers.askFamilyAgain} />
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({ ways: { gap: space.md } })
