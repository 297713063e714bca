import { useEffect, useState } from 'react'

import { analyticsOptedOut, setAnalyticsOptOut } from '@/core/analytics'
import { ToggleRow } from '@/core/ui/Toggle'

/** Whether this phone tells how the app is used. It has nothing to do with the account. */
export function AnalyticsSwitch() {
  const [isOn, setOn] = useState(true)
  useEffect(() => void analyticsOptedOut().then((isOut) => setOn(!isOut)), [])
  return (
    <ToggleRow
      title="Help improve ZUVO"
      text="Share which screens you use and where you stop, so we can fix what’s confusing. No names, numbers or messages are sent."
      value={isOn}
      onChange={(on) => {
        setOn(on)
        void setAnalyticsOptOut(!on)
      }}
    />
  )
}
