import { Stack } from 'expo-router'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'

import { AdventureHero } from './AdventureHero'
import { useListedActivity } from './useListedActivity'

type FirstGlanceProps = { id: string; state: Parameters<typeof LoadState>[0]['query'] }

/** An activity's page until it is loaded: what its tile said, which people have just tapped. */
export function FirstGlance({ id, state }: FirstGlanceProps) {
  const listed = useListedActivity(id)
  if (!listed) return <LoadState query={state} />
  const { title, label, type: kind, photo, facts } = listed
  const photos = photo
    ? [{ id, isCover: true, versions: { hero: photo, card: photo, thumb: photo } }]
    : []
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <Stack.Screen options={{ title: label }} />
      <AdventureHero a={{ photos, type: kind }} />
      <View style={styles.name}>
        <Heading size="h1">{title}</Heading>
        <Prose style={type.bodyS}>{facts}</Prose>
      </View>
      <LoadState query={state} />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: space.lg },
  name: { gap: space.xs, paddingHorizontal: space.lg },
})
