import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text } from 'react-native'

import { openBrowser } from '@/core/device/browser'
import { WEB_URL } from '@/core/legal'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'

import { partnersQuery } from './queries'

const PORTAL = {
  text: 'Your partner portal is on the ZUVO website: your link and code, the companies you’ve introduced, enquiries through your link and what you’ve earned. Sign in there with this account.',
  button: 'Open the partner portal',
  path: '/partner',
}

const PROGRAMME = {
  text: 'This is for brokers, insurers, HR platforms and benefits advisers who work with ZUVO.',
  button: 'Partner with ZUVO',
  path: '/for-business#talk',
}

/** The way to the partner programme, which lives on the web. */
export function PartnerLink() {
  const partners = useQuery(partnersQuery)
  return (
    <Screen edges={[]} background={colors.page}>
      <LoadState query={partners}>
        {([partner]) => {
          const { text, button, path } = partner ? PORTAL : PROGRAMME
          return (
            <>
              <Heading size="h1" style={styles.title}>
                {partner?.name ?? 'ZUVO partners'}
              </Heading>
              <Card style={styles.card}>
                <Text style={type.body}>{text}</Text>
                <Button
                  title={button}
                  onPress={() => void openBrowser(WEB_URL + path).catch(() => {})}
                />
              </Card>
            </>
          )
        }}
      </LoadState>
    </Screen>
  )
}

const styles = StyleSheet.create({
  title: { marginBottom: space.lg },
  card: { gap: space.lg },
})
