/*
 * Lists the relatives on somebody’s plan, adds one through a form and takes one off after a
 * question. The list and its maximum come in as props and aren’t copied into state, so a change
 * shows once the parent hands down fresh data. Both writes go through `useChange` for the same
 * company; adding also goes through `useAddOnce`, which gets the means to recognise a relative who
 * is already there. What the form holds lives in `Relatives`, not in the form’s own views, and so
 * outlasts closing it.
 */
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAddOnce } from '@/core/actions/useAddOnce'
import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { CompanyDependant, MyCompany } from '@/core/api/records/company'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { isSure, tell } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Locked } from '@/core/ui/locked'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { myCompaniesQuery } from '@/entities/company/queries'
import { isReachedBy } from '@/entities/person/contact'
import {
  DEPENDANT_RELATIONSHIP_LABEL,
  DEPENDANT_RELATIONSHIPS,
  type DependantRelationship,
  PERSON_NAME_LENGTH,
} from '@/rules'

/**
 * The family can’t be absent here: whoever draws this card checks for it first. `members` are
 * those already listed, invited ones included, and `max` is how many there may be; at
 * `members.length` equal to `max` the button for adding goes.
 */
type RelativesProps = {
  companyId: string
  family: NonNullable<MyCompany['family']>
  /** Whoever isn’t on a plan themselves takes nobody along. */
  hasPlan: boolean
}

/** The relatives who are on somebody’s wellness plan with them. */
export function Relatives({ companyId, family: { members, max }, hasPlan }: RelativesProps) {
  const [isAdding, setAdding] = useState(false)
  // What was typed stays when the form is closed, and goes once it has done its work.
  const [phone, setPhone] = useState('')
  const [name, setName] = useState('')
  const [relationship, setRelationship] = useState<DependantRelationship>('spouse')
  // This `busy` and `error` belong to adding: they lock the fields, turn the button and fill the
  // line under the form. Each `Relative` has its own for removing.
  const { change, busy, error } = useChange('company', companyId)
  // Tells where in the cached query the members of this company are. If the company isn’t among
  // them, or has no family, the result is undefined rather than an empty list, so “not known” and
  // “nobody yet” stay apart.
  const addOnce = useAddOnce(
    myCompaniesQuery,
    (mine) => mine.find(({ company }) => company.id === companyId)?.family?.members,
  )

  const add = () => {
    // The same object is sent and serves as the description of what is wanted. A name of blanks
    // only becomes undefined, which JSON leaves out, so the server gets no empty name; spaces
    // inside the phone number are kept.
    const body = { phone: phone.trim(), name: name.trim() || undefined, relationship }
    return change(
      () =>
        addOnce({
          what: body,
          send: () => api('POST', at`/companies/${companyId}/family`, body),
          // Compared by reach and not as text, since the number may come back written differently:
          // “0798 765 432” is typed and +254798765432 is listed. Name and relationship play no
          // part.
          isIt: (relative) => isReachedBy(body.phone, relative),
        }),
      () => {
        // Where the form was, other cards come up.
        showToast(`Invited ${body.name ?? body.phone}`)
        // Closing the form alone wouldn’t clear it, as its values live up here. The relationship
        // isn’t reset: after a child was added, the next form starts at child again.
        setAdding(false)
        setPhone('')
        setName('')
      },
    )
  }

  return (
    <Card style={styles.card}>
      <Caption>{`DEPENDANTS ON YOUR PLAN · ${members.length} OF ${max}`}</Caption>
      {members.length === 0 ? (
        <Text style={type.bodyS}>
          Add your spouse or children: each gets their own allowance on your plan, for wellness
          bookings.
        </Text>
      ) : null}
      {members.map((relative) => (
        <Relative key={relative.id} companyId={companyId} relative={relative} />
      ))}
      {isAdding ? (
        <View style={styles.form}>
          <Locked value={busy}>
            <Choices
              values={DEPENDANT_RELATIONSHIPS}
              labelOf={(key) => DEPENDANT_RELATIONSHIP_LABEL[key]}
              selected={relationship}
              onPick={setRelationship}
            />
            <Fields>
              <Field
                label="Their phone number"
                placeholder="07…"
                keyboardType="phone-pad"
                value={phone}
                onChangeText={setPhone}
              />
              <Field
                label="Name (optional)"
                maxLength={PERSON_NAME_LENGTH[1]}
                value={name}
                onChangeText={setName}
              />
              <ErrorText>{error}</ErrorText>
            </Fields>
          </Locked>
          <View style={styles.buttons}>
            <Button
              title="Add"
              loading={busy}
              disabled={phone.trim().length < 9}
              onPress={() => void add()}
              style={styles.button}
            />
            <Button
              title="Cancel"
              variant="secondary"
              onPress={() => setAdding(false)}
              style={styles.button}
            />
          </View>
          <Text style={type.caption}>
            They get a text (or a notification if they’re on ZUVO) and sign up with that number to
            join.
          </Text>
        </View>
      ) : members.length < max && hasPlan ? (
        <Button title="+ Add a dependant" variant="secondary" onPress={() => setAdding(true)} />
      ) : null}
    </Card>
  )
}

function Relative({ companyId, relative }: { companyId: string; relative: CompanyDependant }) {
  const { id, name, phone, relationship, status } = relative
  // No `error` is taken from here: a row has no place for one, so `remove` shows the failure in a
  // dialog instead.
  const { change, busy } = useChange('company', companyId)

  const remove = async () => {
    const sure = await isSure({
      title: `Remove ${name ?? 'them'}?`,
      message: 'They come off your wellness plan. You can add them again later.',
      yes: 'Remove',
    })
    if (!sure) return
    // The failure is told and then thrown again. Without the throw, the caught promise would
    // resolve, and `change` would take a failed removal for one that worked.
    await change(() =>
      api('DELETE', at`/companies/${companyId}/family/${id}`).catch((failure: unknown) => {
        void tell('Couldn’t remove', errorMessage(failure))
        throw failure
      }),
    )
  }
  // Both name and phone may be absent. With a phone only, the row and the label of its link read
  // +254798765432, while the question above says “Remove them?”, as it looks at the name alone.
  const shown = name ?? phone ?? 'Invited'
  const role = relationship ? DEPENDANT_RELATIONSHIP_LABEL[relationship] : 'Dependant'
  return (
    <View style={styles.relative}>
      <View style={styles.texts}>
        <Text style={type.title}>{shown}</Text>
        <Text style={type.caption}>
          {`${role}${status === 'invited' ? ' · invited, not joined yet' : ''}`}
        </Text>
      </View>
      <TextLink
        danger
        title="Remove"
        label={`Remove ${shown}`}
        disabled={busy}
        onPress={() => void remove()}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  form: { gap: space.md, marginTop: space.sm },
  buttons: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1 },
  relative: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingVertical: space.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  texts: { flex: 1 },
})
