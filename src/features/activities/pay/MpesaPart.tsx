import { Row } from '@/core/ui/Row'
import { formatKes } from '@/rules'

type MpesaPartProps = {
  totalCents: number
  /** What the wallet pays of it, and leaves for M-Pesa. */
  fromWallet: number
}

/** What M-Pesa will ask for, while that isn't all. */
export const MpesaPart = ({ totalCents, fromWallet }: MpesaPartProps) =>
  fromWallet > 0 && fromWallet < totalCents ? (
    <Row label="Of that with M-Pesa" value={formatKes(totalCents - fromWallet)} />
  ) : null
