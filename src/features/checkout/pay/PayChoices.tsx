import { StyleSheet, Text, View } from 'react-native'

import type { FamilyMember } from '@/core/api/records/family'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Field } from '@/core/ui/Field'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { Approval, companyTerms, CostCentres } from '@/entities/payment/companyFields'
import { FamilyMissing, FamilyTerms } from '@/entities/payment/FamilyTerms'
import { PayWith } from '@/entities/payment/PayWith'
import type { Payers } from '@/entities/payment/usePayers'
import { WalletCard } from '@/entities/payment/walletFirst'
import { BudgetSwitch } from '@/entities/payment/wellnessPlan'
import type { PayMethod } from '@/entities/payment/whoMayPay'
import { formatKes } from '@/rules'

import type { PayChoice } from './usePayChoice'

/** Who pays for a held booking, and how much of it. */
export function PayChoices({ choice }: { choice: PayChoice }) {
  const { payers, ways } = choice
  const { teen, family, card, companies, company, method } = payers
  const { wallet, restCents } = ways
  const hasChoice = !teen && Boolean(card || family || companies.length)
  if (company) return <CompanyPays payers={payers} amountCents={ways.wholeCents} />
  return (
    <>
      {choice.isChoosing && hasChoice ? <PayWith payers={payers} /> : null}
      {choice.isChoosing || teen ? null : (
        <ChosenWay by={method} family={family} onChange={choice.openChoice} />
      )}
      {method === 'family' && family ? <FamilyCard family={family} /> : null}
      <FamilyMissing payers={payers} />
      {wallet ? (
        <WalletCard
          {...wallet}
          noun="this booking"
          rest={method === 'mpesa' ? 'Pay the rest with M-Pesa below.' : null}
          onChange={choice.useWallet}
        />
      ) : null}
      {method === 'card' && restCents > 0 ? <CardFee ways={ways} /> : null}
      {method === 'mpesa' && restCents > 0 ? <MpesaCard choice={choice} /> : null}
    </>
  )
}

/** On what terms the chosen company pays, and what it wants to know. */
function CompanyPays({ payers, amountCents }: { payers: Payers; amountCents: number }) {
  const { company, kind, asWork, plansPay, choose } = payers
  if (!company) return null
  return (
    <PayWith payers={payers}>
      <Prose style={type.caption}>{companyTerms(company)}</Prose>
      <BudgetSwitch
        m={company}
        category={kind}
        asWork={asWork}
        onChange={(work) => choose({ asWork: work })}
        plansPay={plansPay}
      />
      <CostCentres payers={payers} />
      <Approval
        payers={payers}
        amountCents={amountCents}
        example="e.g. Offsite for the Sales team"
      />
    </PayWith>
  )
}

type ChosenWayProps = { by: PayMethod; family?: FamilyMember; onChange: () => void }

function ChosenWay({ by, family, onChange }: ChosenWayProps) {
  const t = useT()
  return (
    <View style={styles.chosenWay}>
      <Prose style={styles.way}>
        {by === 'family' && family
          ? t('{name} pays', { name: family.payer_name })
          : t(by === 'card' ? 'Paying by card' : 'Paying with M-Pesa')}
        {' · '}
      </Prose>
      <Pressable role="button" onPress={onChange} style={styles.change}>
        <Text style={styles.link}>{t('Change')}</Text>
      </Pressable>
    </View>
  )
}

function FamilyCard({ family }: { family: FamilyMember }) {
  const t = useT()
  return (
    <Card style={styles.lines}>
      <Text style={type.h3}>{t('{name} pays', { name: family.payer_name })}</Text>
      <FamilyTerms family={family} style={type.bodyS} />
    </Card>
  )
}

function CardFee({ ways: { restCents, cardCents } }: Pick<PayChoice, 'ways'>) {
  const t = useT()
  return (
    <Card style={styles.lines}>
      <Text style={type.h3}>{t('Pay by card')}</Text>
      <Prose style={type.bodyS}>
        {t(
          'Visa or Mastercard, on Paystack’s secure page. Card fee {fee} (the card company’s charge) — {total} in all.',
          { fee: formatKes(cardCents - restCents), total: formatKes(cardCents) },
        )}
      </Prose>
      <Text style={type.caption}>
        {t('Refunds go to your ZUVO wallet. The card fee is refunded only if the host cancels.')}
      </Text>
    </Card>
  )
}

function MpesaCard({ choice: { ways, phone, setPhone, to } }: { choice: PayChoice }) {
  const t = useT()
  return (
    <Card style={styles.lines}>
      <Prose style={type.h3}>
        {t(ways.walletCents > 0 ? 'Pay the rest with M-Pesa' : 'Pay with M-Pesa')}
      </Prose>
      <Text style={type.bodyS}>{t('Prompt goes to {to}', { to })}</Text>
      {phone === null ? (
        <Button
          title={t('Change number')}
          variant="text"
          style={styles.changeNumber}
          onPress={() => setPhone('')}
        />
      ) : (
        <View style={styles.number}>
          <Field
            label={t('Pay from a different M-Pesa number')}
            placeholder="0712 345 678"
            keyboardType="phone-pad"
            autoFocus
            value={phone}
            onChangeText={setPhone}
          />
        </View>
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  chosenWay: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  way: { ...type.body, flexShrink: 1 },
  change: { minHeight: 44, justifyContent: 'center' },
  link: { ...type.title, color: colors.forestLight },
  lines: { gap: space.xs },
  changeNumber: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  number: { marginTop: space.md },
})
