import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Promotion } from '@/core/api/records/promotion'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'

import type { Promoted } from '../queries'
import { usePromoting } from './usePromoting'

type RunningProps = {
  promoted: Promoted
  promotion: Promotion
  title: string
  /** In place of how often it was seen and tapped. */
  figures?: string
  /** What of it can be changed. */
  children?: ReactNode
}

/** How a promotion does, and the buttons that pause and stop it. */
export function Running({ promoted, promotion, title, figures, children }: RunningProps) {
  const { kind, status, views, taps } = promotion
  const { change, stop, busy, error } = usePromoting(promoted, kind)
  const isPaused = status === 'paused'
  return (
    <View style={styles.running}>
      <Prose style={[styles.title, isPaused && styles.paused]}>{title}</Prose>
      <Prose style={type.bodyS}>{figures ?? `${views} views · ${taps} taps so far`}</Prose>
      {children}
      <ErrorText>{error}</ErrorText>
      {kind === 'featured' ? null : (
        <Button
          variant="secondary"
          title={isPaused ? 'Resume' : 'Pause'}
          aria-label={`${isPaused ? 'Resume' : 'Pause'} ${NAMES[kind]}`}
          loading={busy}
          onPress={() => change(promotion, { action: isPaused ? 'resume' : 'pause' })}
        />
      )}
      <Button
        variant="text"
        title={kind === 'featured' ? 'Stop Featured' : 'Stop'}
        aria-label={`Stop ${NAMES[kind]}`}
        disabled={busy}
        onPress={() => void stop(promotion)}
      />
    </View>
  )
}

const NAMES: Record<Promotion['kind'], string> = {
  featured: 'Featured',
  boost: 'Boost',
  cpc: 'pay per tap',
}

const styles = StyleSheet.create({
  running: { gap: space.sm },
  title: { ...type.title, color: colors.good },
  paused: { color: colors.amber },
})
