import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { space, type } from '@/core/ui/theme'

import type { Payers } from './usePayers'
import type { PayMethod } from './whoMayPay'

type PayWithProps = {
  payers: Payers
  /** Stands before the choice. */
  note?: ReactNode
  /** On what terms the chosen one pays. */
  children?: ReactNode
}

/** Lets people choose who pays. */
export function PayWith({ payers, note, children }: PayWithProps) {
  const t = useT()
  const { teen, card, family, companies, company, chooseMethod, choose } = payers
  const method = (key: PayMethod, label: string) => (
    <Chip
      label={label}
      selected={!company && payers.method === key}
      onPress={() => chooseMethod(key)}
    />
  )
  return (
    <Card style={styles.card}>
      {note}
      <Text style={type.caption}>{t('PAY WITH')}</Text>
      <View style={styles.chips}>
        {teen ? null : method('mpesa', '📱 M-Pesa')}
        {card ? method('card', `💳 ${t('Card')}`) : null}
        {family ? method('family', `👨‍👧 ${t('{name} pays', { name: family.payer_name })}`) : null}
        {companies.map(({ company: { id, name } }) => (
          <Chip
            key={id}
            label={`🏢 ${name}`}
            selected={id === company?.company.id}
            onPress={() => choose({ companyId: id })}
          />
        ))}
      </View>
      {children}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
