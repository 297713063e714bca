import { Text } from 'react-native'

import { Card } from '@/core/ui/Card'
import { Row } from '@/core/ui/Row'
import { type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { MpesaPart } from '../pay/MpesaPart'

type JoinPriceProps = {
  /** "VIP tickets" */
  label: string
  spots: number
  unitCents: number
  totalCents: number
  /** What the wallet pays of it, and leaves for M-Pesa. */
  fromWallet: number
  /** What cancelling gives back. */
  summary: string
}

export const JoinPrice = ({
  label,
  spots,
  unitCents,
  totalCents,
  fromWallet,
  summary,
}: JoinPriceProps) => (
  <Card>
    <Row label={`${label} (${spots} × ${formatKes(unitCents)})`} value={formatKes(totalCents)} />
    <MpesaPart totalCents={totalCents} fromWallet={fromWallet} />
    <Text style={type.caption}>{`No fees added. ${summary}`}</Text>
  </Card>
)
