import { useQuery } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { AppConfig } from '@/core/api/records/payment'

/** What the server has switched on. Empty until it has answered. */
function useAppConfig(): AppConfig {
  const { data } = useQuery({
    queryKey: ['app-config'],
    queryFn: () => api<AppConfig>('GET', '/app/config'),
  })
  return data ?? {}
}

/** Whether prices are shown line by line. */
export const useShowBreakdown = () => useAppConfig().show_price_breakdown ?? true

/** Whether the ZUVO wallet may pay for bookings. */
export const useWalletPayments = () => useAppConfig().wallet_payments ?? false

/** Which makers' phone wallets take a pass for a booking or ticket. */
export const useWalletAvailable = () => useAppConfig().wallet ?? { apple: false, google: false }

/** Card payments and their fee; undefined while they are off. */
export function useCardPayments(): { feeBps: number } | undefined {
  const { card } = useAppConfig()
  return card?.fee_bps === undefined ? undefined : { feeBps: card.fee_bps }
}
