import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isSure, tell } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import type { PanelProps } from '../overview/panel'

/** Nobody is in a closed company any more, so they can't find it. */
const IS_CLOSED = ['COMPANY_ALREADY_CLOSED', 'COMPANY_NOT_FOUND']

/** Closes the company for everybody, once its wallet is empty. */
export function DeleteCompany({ company: { id, name, walletBalanceCents = 0 } }: PanelProps) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const [reason, setReason] = useState('')
  const isBlocked = walletBalanceCents > 0

  const remove = async () => {
    const sure = await isSure({
      title: `Delete ${name}?`,
      message:
        'Everyone comes off the company and can no longer book on it. This can’t be undone. Receipts and statements already issued are kept for tax records.',
      yes: 'Delete company',
    })
    if (!sure) return
    await run(async () => {
      const body = { reason: reason.trim() || undefined }
      await api('POST', at`/companies/${id}/delete`, body).catch((failure: unknown) => {
        if (!IS_CLOSED.some((code) => isRefusal(failure, code))) throw failure
      })
      router.dismissTo('/me')
      await refresh(client, 'company')
      void tell('Company deleted', `${name} is no longer on your profile.`)
    })
  }

  return (
    <Card style={styles.card}>
      <Caption color={colors.error}>DELETE COMPANY</Caption>
      <Prose style={type.bodyS}>
        {isBlocked
          ? `The wallet still has ${formatKes(walletBalanceCents)}. Ask ZUVO support to send it back to the company first — then you can delete it here.`
          : 'Removes the company from ZUVO for everyone. First settle anything owed, decide approvals waiting and cancel upcoming company bookings.'}
      </Prose>
      <Field
        label="Why are you leaving? (optional)"
        placeholder="e.g. We closed the office"
        maxLength={300}
        value={reason}
        onChangeText={setReason}
      />
      <ErrorText>{error}</ErrorText>
      <Button
        variant="destructive"
        title="Delete company"
        disabled={isBlocked}
        loading={busy}
        onPress={() => void remove()}
      />
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.lg } })
