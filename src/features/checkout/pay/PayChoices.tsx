import type { ReactNode } from 'react'
import { StyleSheet, Switch, Text, View } from 'react-native'

import type { FamilyMember } from '@/core/api/records/family'
import { formatKes } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { Field } from '@/core/ui/Field'
import { LoadFailed } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'
import { FamilyTerms } from '@/entities/payment/FamilyTerms'
import type { PayMethod } from '@/entities/payment/whoMayPay'

import type { PayChoice } from './usePayChoice'

type PayChoicesProps = {
  choice: PayChoice
  /** What the chosen company wants to know. */
  companyTerms: ReactNode
}

/** Who pays for a held booking, and how much of it. */
export function PayChoices({ choice, companyTerms }: PayChoicesProps) {
  const { ways, wish, change } = choice
  const { teen, family, card, companies, company, by, wallet, restCents } = ways
  const hasChoice = !teen && Boolean(card || family || companies.length)
  return (
    <>
      {wish.choosing && hasChoice ? <PayWith choice={choice}>{companyTerms}</PayWith> : null}
      {company ? null : (
        <>
          {wish.choosing || teen ? null : (
            <ChosenWay by={by} family={family} onChange={() => change({ choosing: true })} />
          )}
          {by === 'family' && family ? <FamilyCard family={family} /> : null}
          {!teen || family ? null : choice.familyProblem ? (
            <LoadFailed error={choice.familyProblem} onRetry={choice.askFamilyAgain} />
          ) : (
            <FamilyRefused />
          )}
          {wallet ? <WalletCard choice={choice} wallet={wallet} /> : null}
          {by === 'card' && restCents > 0 ? <CardFee ways={ways} /> : null}
          {by === 'mpesa' && !teen && restCents > 0 ? <MpesaCard choice={choice} /> : null}
        </>
      )}
    </>
  )
}

function PayWith({ choice, children }: { choice: PayChoice; children: ReactNode }) {
  const t = useT()
  const { by, card, family, companies, company } = choice.ways
  const method = (key: PayMethod, label: string) => (
    <Chip
      label={label}
      selected={!company && by === key}
      onPress={() => choice.change({ method: key, companyId: null })}
    />
  )
  return (
    <Card style={styles.payWith}>
      <Text style={type.caption}>{t('PAY WITH')}</Text>
      <View style={styles.chips}>
        {method('mpesa', '📱 M-Pesa')}
        {card ? method('card', `💳 ${t('Card')}`) : null}
        {family ? method('family', `👨‍👧 ${t('{name} pays', { name: family.payer_name })}`) : null}
        {companies.map((row) => (
          <Chip
            key={row.company.id}
            label={`🏢 ${row.company.name}`}
            selected={row === company}
            onPress={() => choice.change({ companyId: row.company.id })}
          />
        ))}
      </View>
      {children}
    </Card>
  )
}

type ChosenWayProps = { by: PayMethod; family?: FamilyMember; onChange: () => void }

function ChosenWay({ by, family, onChange }: ChosenWayProps) {
  const t = useT()
  return (
    <Text style={styles.chosenWay}>
      {by === 'family' && family
        ? t('{name} pays', { name: family.payer_name })
        : t(by === 'card' ? 'Paying by card' : 'Paying with M-Pesa')}
      {' · '}
      <Text role="button" style={styles.link} onPress={onChange}>
        {t('Change')}
      </Text>
    </Text>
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

function FamilyRefused() {
  const t = useT()
  return (
    <Card style={styles.refused}>
      <Text style={styles.refusal}>
        {t(
          'Your family can’t pay for this one — only sport at places that welcome under-18s, while your family account is on.',
        )}
      </Text>
    </Card>
  )
}

/** Which colour the thumb of a switch that is on by a property of their own. */
const IN_BROWSERS = { activeThumbColor: colors.white }

type WalletCardProps = { choice: PayChoice; wallet: NonNullable<PayChoice['ways']['wallet']> }

function WalletCard({ choice: { ways, wish, change }, wallet }: WalletCardProps) {
  const t = useT()
  if (wallet.paidCents > 0) {
    return (
      <Card style={styles.lines}>
        <Text style={type.h3}>
          {t('{amount} from your ZUVO wallet ✓', { amount: formatKes(wallet.paidCents) })}
        </Text>
        {ways.by === 'mpesa' ? (
          <Text style={type.bodyS}>{t('Pay the rest with M-Pesa below.')}</Text>
        ) : null}
      </Card>
    )
  }
  return (
    <Card style={styles.wallet}>
      <View style={styles.walletText}>
        <Text style={type.h3}>{t('Use my ZUVO wallet')}</Text>
        <Text style={type.bodyS}>
          {t('{balance} available — {amount} goes towards this booking.', {
            balance: formatKes(wallet.balanceCents),
            amount: formatKes(Math.min(wallet.balanceCents, ways.dueCents)),
          })}
        </Text>
      </View>
      <Switch
        accessibilityLabel={t('Use my ZUVO wallet')}
        value={wish.useWallet}
        onValueChange={(useWallet) => change({ useWallet })}
        trackColor={{ true: colors.brandGreen, false: colors.border }}
        thumbColor={colors.white}
        {...IN_BROWSERS}
      />
    </Card>
  )
}

function CardFee({ ways: { restCents, cardCents } }: Pick<PayChoice, 'ways'>) {
  const t = useT()
  return (
    <Card style={styles.lines}>
      <Text style={type.h3}>{t('Pay by card')}</Text>
      <Text style={type.bodyS}>
        {t(
          'Visa or Mastercard, on Paystack’s secure page. Card fee {fee} (the card company’s charge) — {total} in all.',
          { fee: formatKes(cardCents - restCents), total: formatKes(cardCents) },
        )}
      </Text>
      <Text style={type.caption}>
        {t('Refunds go back to this card. The card fee is refunded only if the host cancels.')}
      </Text>
    </Card>
  )
}

function MpesaCard({ choice: { ways, wish, change, to } }: { choice: PayChoice }) {
  const t = useT()
  return (
    <Card style={styles.lines}>
      <Text style={type.h3}>
        {t(ways.walletCents > 0 ? 'Pay the rest with M-Pesa' : 'Pay with M-Pesa')}
      </Text>
      <Text style={type.bodyS}>{t('Prompt goes to {to}', { to })}</Text>
      {wish.phone === null ? (
        <Button
          title={t('Change number')}
          variant="text"
          style={styles.changeNumber}
          onPress={() => change({ phone: '' })}
        />
      ) : (
        <View style={styles.number}>
          <Field
            label={t('Pay from a different M-Pesa number')}
            placeholder="0712 345 678"
            keyboardType="phone-pad"
            autoFocus
            value={wish.phone}
            onChangeText={(phone) => change({ phone })}
          />
        </View>
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  payWith: { gap: space.md },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  chosenWay: { ...type.body, textAlign: 'center' },
  link: { ...type.title, color: colors.forestLight },
  lines: { gap: space.xs },
  refused: { backgroundColor: colors.errorTint },
  refusal: { ...type.body, color: colors.error },
  wallet: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  walletText: { flex: 1, gap: space.xs },
  changeNumber: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  // A field keeps a distance below it that the card has already.
  number: { marginTop: space.md, marginBottom: -space.lg },
})
