import { useEffect, useRef, useState } from 'react'
import { Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { amountText, readAmount } from '@/core/format/money'
import { forgetForm } from '@/core/forms/keptForms'
import { useChanges } from '@/core/forms/useChanges'
import { useRecentEdits } from '@/core/forms/useKeptEdits'
import { AmountField } from '@/core/ui/AmountField'
import { BottomSheet } from '@/core/ui/BottomSheet'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
import { type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

import { textProblem, LINK_MAX, STORY_MAX, TITLE_MAX } from '../texts'

type EditEventSheetProps = {
  /** The event as it is now; the sheet is closed without one. */
  a: Adventure | undefined
  onClose: () => void
}

const formFor = ({ id }: Adventure) => `event ${id}` as const

/** Changes what an event says of itself. What is typed goes once it is saved, or given up. */
export function EditEventSheet({ a, onClose }: EditEventSheetProps) {
  const hasChanges = useRef(false)
  const leave = async () => {
    const question = { title: 'Leave without saving?', yes: 'Leave', no: 'Keep editing' }
    if (!hasChanges.current || (await isSure(question))) close()
  }
  const close = () => {
    hasChanges.current = false
    if (a) void forgetForm(formFor(a))
    onClose()
  }
  return (
    <BottomSheet visible={a !== undefined} onClose={() => void leave()}>
      {a ? (
        <EditForm
          a={a}
          onSaved={close}
          onTyped={(changed) => {
            hasChanges.current = changed
          }}
        />
      ) : null}
    </BottomSheet>
  )
}

const textsOf = (a: Adventure) => ({
  title: a.title,
  story: a.description,
  ...(a.contributionsOpen && { goal: amountText(a.contributions?.goalCents) }),
  ...(a.attendance !== 'in_person' && { link: a.onlineUrl ?? '' }),
})

type Texts = { title: string; story: string; goal?: string; link?: string }

/** Only what is different: an unchanged text must not send a cause back to review. */
function changesOf(before: Texts, now: Texts) {
  const changed = (key: keyof Texts) => now[key]?.trim() !== before[key]?.trim()
  return {
    ...(changed('title') && { title: now.title.trim() }),
    ...(changed('story') && { description: now.story.trim() }),
    ...(now.goal !== undefined &&
      readAmount(now.goal) !== readAmount(before.goal ?? '') && {
        goal_cents: readAmount(now.goal) || null,
      }),
    ...(changed('link') && { online_url: now.link?.trim() || null }),
  }
}

type EditFormProps = {
  a: Adventure
  onSaved: () => void
  onTyped: (changed: boolean) => void
}

function EditForm({ a, onSaved, onTyped }: EditFormProps) {
  const { change, busy, error } = useChange('activity')
  const [before] = useState<Texts>(() => textsOf(a))
  const { changes: typed, change: edit } = useChanges<Texts>()
  const texts = { ...before, ...typed }
  const changes = changesOf(before, texts)
  const hasChanges = Object.keys(changes).length > 0
  const problem = textProblem(texts)
  useRecentEdits(formFor(a), hasChanges ? typed : null, edit)
  useEffect(() => onTyped(hasChanges), [onTyped, hasChanges])

  const setText = (key: keyof Texts) => (text: string) => edit({ [key]: text })
  const save = () =>
    change(
      () => api('PATCH', at`/adventures/${a.id}`, changes),
      () => {
        onSaved()
        const { online_url: _, ...judged } = changes
        const isJudged = a.contributions?.review && Object.keys(judged).length > 0
        showToast(isJudged ? 'Saved. ZUVO checks the cause again.' : 'Saved')
      },
    )

  return (
    <Fields>
      <Heading size="h2">Edit event</Heading>
      <Locked value={busy}>
        <Field
          label="Title"
          maxLength={TITLE_MAX}
          value={texts.title}
          onChangeText={setText('title')}
        />
        <Field
          label="Story"
          multiline
          maxLength={STORY_MAX}
          value={texts.story}
          onChangeText={setText('story')}
        />
        {texts.goal === undefined ? null : (
          <AmountField
            label="Goal in KES (optional)"
            value={texts.goal}
            onChangeText={setText('goal')}
          />
        )}
        {texts.link === undefined ? null : (
          <Field
            label="Online link"
            placeholder="https://"
            keyboardType="url"
            autoCapitalize="none"
            autoCorrect={false}
            maxLength={LINK_MAX}
            value={texts.link}
            onChangeText={setText('link')}
          />
        )}
      </Locked>
      {a.contributions?.review ? (
        <Text style={type.caption}>
          ZUVO checks the cause again after a new title, story or goal.
        </Text>
      ) : null}
      <ErrorText>{error || problem}</ErrorText>
      <Button
        title="Save changes"
        disabled={!hasChanges || problem !== undefined}
        loading={busy}
        onPress={() => void save()}
      />
    </Fields>
  )
}
