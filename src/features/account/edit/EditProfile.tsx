import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import type { CurrentUser } from '@/core/api/records/user'
import { useChanges } from '@/core/forms/useChanges'
import { useKeptEdits } from '@/core/forms/useKeptEdits'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Live } from '@/core/ui/Live'
import { Missing } from '@/core/ui/Missing'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { HANDLE_FORM, useHandle, type Handle } from '@/entities/handle/useHandle'
import {
  HANDLE_CHANGE_COOLDOWN_DAYS,
  HANDLE_LENGTH,
  normalizeUserHandle,
  PERSON_BIO_MAX,
  PERSON_NAME_LENGTH,
} from '@/rules'

import { EmailFields } from './EmailFields'
import { changesTo, formOf, hasNewHandle, missingIn, type ProfileForm } from './profileForm'
import { ProfilePhoto } from './ProfilePhoto'
import { useShowEverywhere } from './useShowEverywhere'
import { WorkFields } from './WorkFields'

const [HANDLE_MIN, HANDLE_MAX] = HANDLE_LENGTH

function handleStatus({ text, handle, isChecking, isFree, isTaken }: Handle) {
  if (text.trim().length < HANDLE_MIN) {
    return HANDLE_FORM
  }
  if (!handle) return 'Use letters, numbers and _ (starts with a letter).'
  if (isChecking) return 'Checking…'
  if (isFree) return `✓ @${handle} is free`
  return isTaken ? `@${handle} is taken` : 'We couldn’t check whether it’s free.'
}

/** What others see of somebody, for them to change. */
export function EditProfile() {
  const { me } = useAuth()
  return me ? <ProfileFields me={me} /> : null
}

function ProfileFields({ me }: { me: CurrentUser }) {
  const { changes, change: edit } = useChanges<ProfileForm>()
  const [password, setPassword] = useState('')
  const { run, busy, error } = useAction()
  const showEverywhere = useShowEverywhere()
  const whenInFront = useWhenInFront()
  // The phone may close the app behind the gallery.
  useKeptEdits('profile', Object.keys(changes).length > 0 ? changes : null, edit)

  const form = { ...formOf(me), ...changes }
  const handle = useHandle({
    typed: form.handle,
    normalize: normalizeUserHandle,
    checkedAt: '/users/handle-available',
    own: me.handle,
    restMs: 350,
  })
  const isRenamed = hasNewHandle(me, form.handle)
  const body = changesTo(me, form, password)
  const missing =
    missingIn(me, form, password) ??
    (isRenamed && !handle.isFree ? 'Choose a handle that’s free.' : null)

  const save = async () => {
    await api('PATCH', '/users/me', body)
    await showEverywhere()
    whenInFront(() => safeBack('/me'))
  }

  const handleLook = [type.caption, isRenamed && handle.isFree && styles.free]
  return (
    <BarPage>
      <BarContent locked={busy}>
        <ProfilePhoto me={me} />
        <Fields>
          <Field
            label="Your name"
            placeholder="e.g. Wanjiru Mwangi"
            autoCapitalize="words"
            autoComplete="name"
            maxLength={PERSON_NAME_LENGTH[1]}
            hint="Shown on your teams, in chats, on posts and on result cards — your first and last name."
            value={form.name}
            onChangeText={(name) => edit({ name })}
          />
          <Field
            label="Handle"
            placeholder="e.g. wanjiru_mwangi"
            autoCapitalize="none"
            autoCorrect={false}
            // One more than a handle has, for the "@" that people begin with.
            maxLength={HANDLE_MAX + 1}
            value={form.handle}
            onChangeText={(typed) => edit({ handle: typed })}
          >
            <Live style={styles.status}>
              <Text style={handleLook}>
                {isRenamed || !me.handle ? handleStatus(handle) : 'Your current handle.'}
              </Text>
            </Live>
            <Text style={handleLook}>
              {`People find and @mention you with it. If you change it, old links and @mentions still lead to you, and nobody else can take your old one (one change every ${HANDLE_CHANGE_COOLDOWN_DAYS} days).`}
            </Text>
            {handle.checkAgain ? <TextLink title="Try again" onPress={handle.checkAgain} /> : null}
          </Field>
          <Field
            label="About you"
            placeholder="e.g. Weekend 5-a-side, Sunday hikes, always up for a road trip."
            multiline
            maxLength={PERSON_BIO_MAX}
            hint={`${form.about.length}/${PERSON_BIO_MAX} · Shown on your profile. No phone numbers or payment details.`}
            value={form.about}
            onChangeText={(about) => edit({ about })}
          />
          <WorkFields form={form} onChange={edit} />
          <EmailFields
            me={me}
            form={form}
            password={password}
            onEmail={(email) => edit({ email })}
            onPassword={setPassword}
          />
        </Fields>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{Object.keys(changes).length > 0 && missing}</Missing>
        <Button
          title="Save"
          loading={busy}
          disabled={Object.keys(body).length === 0 || missing !== null}
          onPress={() => void run(save)}
        />
      </BottomBar>
    </BarPage>
  )
}

const styles = StyleSheet.create({
  status: { marginTop: space.xs },
  free: { color: colors.success },
})
