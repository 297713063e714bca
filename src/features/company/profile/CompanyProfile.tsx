import { useQueryClient, type QueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import { useChanges } from '@/core/forms/useChanges'
import { useRecentEdits } from '@/core/forms/useKeptEdits'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { companyQuery } from '@/entities/company/queries'
import { HANDLE_FORM, useHandle, type Handle } from '@/entities/handle/useHandle'
import {
  COMPANY_BIO_MAX,
  HANDLE_CHANGE_COOLDOWN_DAYS,
  normalizeUserHandle,
  normalizeWebsite,
} from '@/rules'

import type { PanelProps } from '../overview/panel'

type Profile = { handle: string; bio: string; website: string }

function problemOf({ text, handle, isTaken }: Handle, own: string | null) {
  if (!handle && (text || own)) {
    return HANDLE_FORM
  }
  return isTaken ? `@${handle} is taken` : undefined
}

function hintFor({ handle, isNew, isChecking, isFree }: Handle, own: string | null) {
  if (!isNew) return `People type this to shout you out: @${own ?? '…'}`
  if (isChecking) return 'Checking…'
  return isFree ? `✓ @${handle} is free` : 'We couldn’t check whether it’s free. Saving will tell.'
}

/** Whoever opens the page next doesn't see what it said before; where it is open, it is read again. */
function renewPublicPage(client: QueryClient) {
  const page = { queryKey: ['wall', 'company'] } as const
  client.removeQueries({ ...page, type: 'inactive' })
  void client.invalidateQueries(page)
}

/** What the company’s public page says of it, where everybody can follow it. */
export function CompanyProfile({ company }: PanelProps) {
  const { id, status } = company
  const client = useQueryClient()
  const { change, busy, error } = useChange('company', id)
  const [isSaved, setSaved] = useState(false)
  const { changes, change: edit, settle } = useChanges<Profile>()
  const isChanged = (['handle', 'bio', 'website'] as const).some(
    (field) => (changes[field] ?? company[field] ?? '') !== (company[field] ?? ''),
  )
  useRecentEdits(`company profile ${id}`, isChanged ? changes : null, edit)
  const bio = changes.bio ?? company.bio ?? ''
  const website = changes.website ?? company.website ?? ''
  const handle = useHandle({
    typed: changes.handle ?? company.handle ?? '',
    normalize: normalizeUserHandle,
    checkedAt: at`/companies/${id}/handle-available`,
    own: company.handle,
    restMs: 300,
  })
  const isWebsite = website.trim() === '' || normalizeWebsite(website) !== null
  const isReady = handle.handle && !handle.isChecking && !handle.isTaken && isWebsite
  const isLive = status === 'active'

  const save = () => {
    setSaved(false)
    void change(
      async () => {
        // Another admin may have changed the rest.
        const now = await readAgain(client, companyQuery(id))
        await api('PATCH', at`/companies/${id}/profile`, {
          ...(handle.isNew && { handle: handle.handle }),
          bio: (changes.bio ?? now.bio ?? '').trim() || null,
          website: (changes.website ?? now.website ?? '').trim() || null,
        }).finally(() => renewPublicPage(client))
      },
      () => {
        settle(changes)
        setSaved(true)
      },
    )
  }

  return (
    <Card>
      <Fields>
        <Text style={type.body}>
          {isLive
            ? 'Your public page on ZUVO. Staff and partners can @mention the company in posts — every shout-out shows here, and anyone can follow you.'
            : 'Your public page goes live once ZUVO has checked the company. You can set it up now.'}
        </Text>
        <Field
          label="Handle"
          placeholder="baraka_tours"
          autoCapitalize="none"
          autoCorrect={false}
          error={problemOf(handle, company.handle)}
          hint={hintFor(handle, company.handle)}
          value={handle.text}
          onChangeText={(text) => edit({ handle: text })}
        />
        <Field
          label="Bio"
          placeholder="What you do, in a line — e.g. Insurance advisors helping teams stay well."
          multiline
          maxLength={COMPANY_BIO_MAX}
          hint={`${bio.length}/${COMPANY_BIO_MAX} · no phone numbers or emails — it’s public.`}
          value={bio}
          onChangeText={(text) => edit({ bio: text })}
        />
        <Field
          label="Website"
          placeholder="barakatours.co.ke"
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="url"
          hint={isWebsite ? 'Shown as a link on your page.' : undefined}
          error={isWebsite ? undefined : 'Enter a web address like barakatours.co.ke'}
          value={website}
          onChangeText={(text) => edit({ website: text })}
        />
        <Button title="Save profile" loading={busy} disabled={!isReady} onPress={save} />
        {isSaved ? (
          <Live>
            <Text style={styles.saved}>Saved ✓</Text>
          </Live>
        ) : isChanged ? (
          <Text style={type.caption}>Not saved yet.</Text>
        ) : null}
        <ErrorText>{error}</ErrorText>
        {isLive && company.handle ? (
          <Button
            title="View public page"
            variant="text"
            onPress={() =>
              router.push({ pathname: '/c/[handle]', params: { handle: company.handle ?? '' } })
            }
          />
        ) : null}
        <Prose style={type.caption}>
          {`You can change the handle once every ${HANDLE_CHANGE_COOLDOWN_DAYS} days; the old one keeps pointing here.`}
        </Prose>
      </Fields>
    </Card>
  )
}

const styles = StyleSheet.create({
  saved: { ...type.label, color: colors.success },
})
