import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { DeletionCheck } from '@/core/api/records/user'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'

import { Blockers } from './Blockers'
import { Bullets } from './Bullets'
import { deletionQuery, useDeletion, type Goodbye } from './useDeletion'

const NOTHING_TYPED: Goodbye = { confirm: '', password: '', reason: '' }

/** The end of an account: what goes, what stays, and what is still in the way. */
export function DeleteAccount() {
  const check = useQuery(deletionQuery)
  const { busy, error, emptyWallet, deleteAccount, hasLeft } = useDeletion()
  const [isSent, setSent] = useState(false)
  const [typed, setTyped] = useState(NOTHING_TYPED)
  // What was in the way may be settled by now.
  useReloadOnFocus(check)

  return (
    <BarPage>
      <LoadState query={check}>
        {(found) => (
          <BarContent onRefresh={check.refetch}>
            <Heading size="h1">Delete your account</Heading>
            <Lines title="What’s deleted" lines={found.summary.removed} />
            <Lines title="What we have to keep" lines={found.summary.kept} />
            {found.blockers.length > 0 ? (
              <Blockers
                check={found}
                busy={busy}
                isSent={isSent || hasLeft}
                onWithdraw={(withdrawal) => emptyWallet(withdrawal, () => setSent(true))}
              />
            ) : (
              <GoodbyeForm
                check={found}
                typed={typed}
                onType={(change) => setTyped((now) => ({ ...now, ...change }))}
                busy={busy}
                onDelete={() => void deleteAccount(typed)}
              />
            )}
            <ErrorText>{error ?? (check.error ? errorMessage(check.error) : null)}</ErrorText>
          </BarContent>
        )}
      </LoadState>
    </BarPage>
  )
}

const Lines = ({ title, lines }: { title: string; lines: readonly string[] }) => (
  <Card style={styles.card}>
    <Heading>{title}</Heading>
    <Bullets lines={lines} />
  </Card>
)

type GoodbyeFormProps = {
  check: DeletionCheck
  typed: Goodbye
  onType: (change: Partial<Goodbye>) => void
  busy: boolean
  onDelete: () => void
}

function GoodbyeForm({ check, typed, onType, busy, onDelete }: GoodbyeFormProps) {
  const { needs_password: needsPassword, confirm_word: word } = check
  const { confirm, password, reason } = typed
  const isConfirmed = confirm.trim().toUpperCase() === word
  return (
    <Fields>
      {needsPassword ? (
        <Field
          label="Your password"
          value={password}
          onChangeText={(text) => onType({ password: text })}
          secureTextEntry
          autoCapitalize="none"
          autoComplete="current-password"
        />
      ) : null}
      <Field
        label="Why are you leaving? (optional)"
        maxLength={300}
        value={reason}
        onChangeText={(text) => onType({ reason: text })}
      />
      <Field
        label={`Type ${word} to confirm`}
        value={confirm}
        onChangeText={(text) => onType({ confirm: text })}
        autoCapitalize="characters"
        autoCorrect={false}
      />
      <Button
        variant="destructive"
        title="Delete my account"
        loading={busy}
        disabled={!isConfirmed || (needsPassword && !password)}
        onPress={onDelete}
      />
    </Fields>
  )
}

const styles = StyleSheet.create({ card: { gap: space.sm } })
