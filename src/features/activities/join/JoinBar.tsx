/*
 * Draws the bottom bar of the joining form from what useJoin returns, and keeps no state of its
 * own. The upper line explains the waitlist or gives the total; a free or covered place has
 * neither. Below come the last error, whatever still has to be filled in, and the button, which
 * stays disabled as long as something is missing.
 */
import { StyleSheet, Text } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Missing } from '@/core/ui/Missing'
import { Row } from '@/core/ui/Row'
import { type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { placesText } from '../ticket/placesText'
import { joinTitle, waitlistText } from './joinWords'
import type { Joining } from './useJoin'

/** What it costs, what is still missing, and the button that joins. */
export function JoinBar({ a, joining }: { a: Adventure; joining: Joining }) {
  // A pass can be there without being used, for instance when 2 spots are chosen. The wording
  // therefore gets the pass only if usesPass is true, and null otherwise.
  const { spots, isWaitlist, totalCents, pass, usesPass, company, costs } = joining
  // The link to the other ticket needs both error and other, so it appears next to the refusal
  // that it explains.
  const { missing, error, other, toTicket, busy, join } = joining
  return (
    <BottomBar>
      {isWaitlist ? (
        <Text style={styles.note}>{waitlistText(costs, usesPass ? pass : null)}</Text>
      ) : costs ? (
        <Row strong label="Total" value={formatKes(totalCents)} />
      ) : null}
      <ErrorText>{error}</ErrorText>
      {error && other ? (
        <Button
          variant="secondary"
          title={`See it: ${placesText(other)}`}
          onPress={() => toTicket(other.id)}
        />
      ) : null}
      <Missing>{missing}</Missing>
      <Button
        title={joinTitle({
          spots,
          isWaitlist,
          totalCents,
          isEvent: a.kind === 'event',
          pass: usesPass ? pass : null,
          company: company?.company.name,
        })}
        disabled={missing !== undefined}
        loading={busy}
        onPress={join}
      />
    </BottomBar>
  )
}

const styles = StyleSheet.create({ note: { ...type.caption, textAlign: 'center' } })
