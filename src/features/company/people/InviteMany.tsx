import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { companyQuery } from '@/entities/company/queries'
import { COMPANY_BULK_MAX } from '@/rules'

import type { PanelProps } from '../overview/panel'
import { arrived, linesLeft, resultText, type SheetResult } from './sheet'

/** Asks everybody on a sheet into the company. */
export function InviteMany({ company: { id, members = [] } }: PanelProps) {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  const { change, busy, error } = useChange('company', id)
  const [isOpen, setOpen] = useState(false)
  const [text, setText] = useKeptText(`invites ${id}`)
  const [result, setResult] = useState<SheetResult>()

  const invite = () => {
    setResult(undefined)
    void change(async () => {
      const answer = await sendOnce<SheetResult, SheetResult>({
        what: text,
        send: () =>
          needReply(api<SheetResult>('POST', at`/companies/${id}/members/bulk`, { text })),
        find: async () =>
          arrived(text, members, (await readAgain(client, companyQuery(id))).members ?? []),
      })
      setResult(answer)
      setText((now) => (now === text ? linesLeft(text, answer) : now))
    })
  }

  return (
    <Card style={styles.card}>
      <Pressable role="button" aria-expanded={isOpen} repeats onPress={() => setOpen(!isOpen)}>
        <Heading style={styles.title}>{`Invite many by email ${isOpen ? '▴' : '▾'}`}</Heading>
      </Pressable>
      {isOpen ? (
        <View style={styles.open}>
          <Prose style={type.caption}>
            {`Paste work emails (one per line), or a sheet with columns: email, name, department, role, per_booking_limit, monthly_limit (limits in KES). Up to ${COMPANY_BULK_MAX} at a time; invites go out in batches.`}
          </Prose>
          <Field
            label="Emails or sheet"
            placeholder={'amina@company.example\nbrian@company.example'}
            multiline
            autoCapitalize="none"
            autoCorrect={false}
            style={styles.sheet}
            value={text}
            onChangeText={setText}
          />
          <ErrorText>{error}</ErrorText>
          <Button
            title="Invite everyone"
            variant="secondary"
            loading={busy}
            disabled={text.trim().length < 5}
            onPress={invite}
          />
          {result ? (
            <Live>
              <Prose style={styles.result}>{resultText(result)}</Prose>
            </Live>
          ) : null}
        </View>
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { paddingVertical: 0 },
  title: { paddingVertical: space.lg },
  open: { gap: space.md, paddingBottom: space.lg },
  sheet: { height: 160 },
  result: { ...type.label, color: colors.success },
})
