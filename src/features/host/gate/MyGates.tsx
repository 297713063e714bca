import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { Text } from 'react-native'

import { countOf } from '@/core/format/figures'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { gatesQuery } from '@/entities/staff/queries'

/** Where somebody lets renters in for a host. */
export function MyGates() {
  const gates = useQuery(gatesQuery)
  useReloadOnFocus(gates)
  const none = (
    <Empty title="No gates" body="An owner adds you as a gate attendant using your phone number." />
  )
  return (
    <BarPage>
      <LoadState query={gates} empty={none}>
        {(all) => (
          <>
            <BarContent>
              <RefreshFailed query={gates} />
              {all.map(({ id, title, addressText, today }) => (
                <Card
                  key={id}
                  onPress={() =>
                    router.push({ pathname: '/attendant/[id]', params: { id, title } })
                  }
                >
                  <Text style={type.title}>{title}</Text>
                  {addressText ? <Text style={type.bodyS}>{addressText}</Text> : null}
                  <Prose style={type.note}>{`${countOf(today, 'booking')} today ›`}</Prose>
                </Card>
              ))}
            </BarContent>
            <BottomBar>
              <Button title="Scan a booking QR" onPress={() => router.push('/owner/scan')} />
            </BottomBar>
          </>
        )}
      </LoadState>
    </BarPage>
  )
}
