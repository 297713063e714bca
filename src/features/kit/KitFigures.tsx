import { View } from 'react-native'

import { latestMonths } from '@/core/months'
import { BarList } from '@/core/ui/BarList'
import { Figure } from '@/core/ui/Figure'
import { MonthBars } from '@/core/ui/MonthBars'
import { showToast } from '@/core/ui/toast'
import { kes } from '@/rules'

const SPENT = [12_000, 0, 31_500, 24_000, 18_200, 27_650]
const months = latestMonths(SPENT.length)
  .reverse()
  .map((month, index) => ({ month, spentCents: kes(SPENT[index] ?? 0) }))

export const KitFigures = () => (
  <>
    <View style={{ flexDirection: 'row' }}>
      <Figure size="main" label="Earned" value="KES 48,000" />
      <Figure label="Bookings" value={12} />
      <Figure size="small" label="Reviews" value={3} />
    </View>
    <MonthBars label="Spend by month" months={months} />
    <BarList
      bars={[
        { key: '1', label: 'Faith Achieng · 12 · Operations', cents: kes(48_000) },
        { key: '2', label: 'Somebody with a rather long name · 3 · Sales', cents: kes(9000) },
      ].map((bar) => ({ ...bar, onPress: () => showToast(bar.label) }))}
    />
    <BarList bars={[{ key: 'sports', label: '⚽ Pitches, courts & gyms · 4', cents: kes(7200) }]} />
  </>
)
