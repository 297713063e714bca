import { useQueryClient } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { track } from '@/core/analytics'
import { api } from '@/core/api/client'
import { safeBack } from '@/core/nav/returnTrips'
import { noWayBack } from '@/core/nav/TabStack'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { afterSignIn } from '@/core/session/afterSignIn'
import { useAuth } from '@/core/session/AuthProvider'
import { MeMissing } from '@/core/session/MeMissing'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'
import { INTERESTS, MAX_INTERESTS, type Interest, type InterestKey } from '@/rules'

/** What someone likes, for "For you" on Explore. New people are asked once, and may skip it. */
export function Interests() {
  const { onboarding } = useLocalSearchParams<{ onboarding?: string }>()
  const isWelcome = onboarding === '1'
  const { status, me, meIsSaved } = useAuth()
  // Saving replaces the whole list, so it has to start from the one that the server has.
  const outdated = status === 'signed_in' && (me === null || meIsSaved)

  return (
    <BarPage>
      <Stack.Screen
        options={isWelcome ? { title: 'Welcome to ZUVO', ...noWayBack } : { title: 'Interests' }}
      />
      {outdated ? (
        <MeMissing />
      ) : (
        <InterestPicker stored={me?.interests ?? []} isWelcome={isWelcome} />
      )}
    </BarPage>
  )
}

type InterestPickerProps = { stored: readonly InterestKey[]; isWelcome: boolean }

function InterestPicker({ stored, isWelcome }: InterestPickerProps) {
  const { refresh } = useAuth()
  const queryClient = useQueryClient()
  /** In the order in which they were picked. */
  const [picks, setPicks] = useState(stored)
  const { busy, error, run } = useAction()
  const whenInFront = useWhenInFront()
  const isFull = picks.length >= MAX_INTERESTS

  const toggle = (key: InterestKey) => {
    if (picks.includes(key)) setPicks(picks.filter((pick) => pick !== key))
    else if (!isFull) setPicks([...picks, key])
  }

  const goOn = () => router.replace(afterSignIn())

  const save = async () => {
    await api('PATCH', '/users/me', { interests: picks })
    track('interests_saved', { count: picks.length, onboarding: isWelcome })
    await refresh()
    void queryClient.invalidateQueries({ queryKey: ['recommendations'] })
    if (isWelcome) goOn()
    else whenInFront(() => safeBack())
  }

  return (
    <>
      <BarContent>
        <Heading size="h1">What are you into?</Heading>
        <Text style={styles.text}>
          Pick a few and “For you” on Explore will show pitches, classes, events and places that
          fit. Change them any time in Profile.
        </Text>
        <View style={styles.chips}>
          {INTERESTS.map(({ key, icon, label }) => (
            <InterestChip
              key={key}
              icon={icon}
              label={label}
              picked={picks.includes(key)}
              onPress={() => toggle(key)}
            />
          ))}
        </View>
      </BarContent>
      <BottomBar>
        {isFull && (
          <Live>
            <Text style={type.bodyS}>
              That’s the most ({MAX_INTERESTS}) — untick one to choose another.
            </Text>
          </Live>
        )}
        <ErrorText>{error}</ErrorText>
        <View style={styles.buttons}>
          {isWelcome && (
            <Button
              title="Skip for now"
              variant="text"
              disabled={busy}
              style={styles.skip}
              onPress={goOn}
            />
          )}
          <Button
            title={isWelcome ? (picks.length ? `Continue · ${picks.length}` : 'Continue') : 'Save'}
            loading={busy}
            style={styles.save}
            onPress={() => void run(save)}
          />
        </View>
      </BottomBar>
    </>
  )
}

type InterestChipProps = Pick<Interest, 'icon' | 'label'> & { picked: boolean; onPress: () => void }

const InterestChip = ({ icon, label, picked, onPress }: InterestChipProps) => (
  <Pressable
    role="checkbox"
    aria-label={label}
    aria-checked={picked}
    repeats
    onPress={onPress}
    style={({ pressed }) => [styles.chip, picked && styles.picked, pressed && { opacity: 0.7 }]}
  >
    <Text style={[type.label, picked && { color: colors.white }]}>
      {icon} {label}
    </Text>
  </Pressable>
)

const styles = StyleSheet.create({
  text: { ...type.body, color: colors.muted },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm, marginTop: space.sm },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
  },
  picked: { backgroundColor: colors.forest, borderColor: colors.forest },
  buttons: { flexDirection: 'row', gap: space.sm },
  skip: { flex: 1, minHeight: 52, paddingHorizontal: 0 },
  save: { flex: 2 },
})
