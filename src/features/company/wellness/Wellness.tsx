/*
 * Shows a company’s wellness figures for a month and, under them, its plans, one of which an admin
 * can give to everybody. The figures come from a query of their own, while plans, fee and members
 * come from the `company` that is handed in. `Report` and `feeText` only turn numbers into words;
 * the one write is in `Plan`, which asks first and then posts through `useChange`. Creating and
 * editing plans is left to the website, which the card points to.
 */
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { CompanyAccount, WellnessPlan } from '@/core/api/records/company'
import type { WellnessReport } from '@/core/api/records/companyFigures'
import { inNairobi, shortDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { shortMonth } from '@/core/months'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isSure, tell } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, radius, space, type } from '@/core/ui/theme'
import { WEB_ORIGIN, WELLNESS_KIND_LABEL, WELLNESS_KINDS, formatKes } from '@/rules'

import type { PanelProps } from '../overview/panel'

/** What the company does for its people’s health, and what that has cost this month. */
export function Wellness({ company }: PanelProps) {
  // `dependantsMax` has no default: absent and 0 both mean that the sentence about dependants is
  // left out.
  const { id, wellnessPlans = [], dependantsMax } = company
  // Read apart from the company, so the plans below don’t wait for it. Until it has data, or when
  // it fails, the last line on the panel falls back to 3 for the smallest group that is counted.
  const report = useQuery({
    queryKey: ['company-wellness', id],
    // The company’s id is in the key as well as in the address, so that one company’s figures are
    // never shown from the cache for another.
    queryFn: () => api<WellnessReport>('GET', at`/companies/${id}/wellness/report`),
  })
  const relatives = dependantsMax ? ` Employees may add up to ${dependantsMax} dependants.` : ''
  return (
    <>
      <LoadState query={report}>
        {(data) => data && <Report report={data} fee={company.wellnessFee} />}
      </LoadState>
      <Card style={styles.card}>
        <Heading>Plans</Heading>
        {wellnessPlans.length === 0 ? <Text style={type.bodyS}>No plans yet.</Text> : null}
        {wellnessPlans.map((plan) => (
          <Plan key={plan.id} company={company} plan={plan} />
        ))}
        <Prose style={type.caption}>
          {`Create and edit plans at ${WEB_ORIGIN.replace(/^https?:\/\//, '')}/business → Wellness. Change one person’s plan under People.${relatives}`}
        </Prose>
      </Card>
      <Prose style={type.caption}>
        {`Totals only: categories used by fewer than ${report.data?.minPeople ?? 3} people show no head count.`}
      </Prose>
    </>
  )
}

type Fee = CompanyAccount['wellnessFee']

/**
 * Figures are shown as the server worked them out, percentages included. An allowance of 0 gives a
 * sentence instead of a percentage, and with nobody active the cost per person is left out, as
 * there is nobody to divide by. A category whose `people` is null shows the limit instead: with
 * `minPeople` at 3 it reads “<3 people”. A plain 0 would stay 0.
 */
function Report({ report, fee }: { report: WellnessReport; fee: Fee }) {
  const { month, spendCents, allowanceCents, usedPct, byKind, minPeople } = report
  const { participationPct, active, enrolled, costPerActiveCents } = report
  return (
    <Card style={styles.card}>
      <Caption>{`WELLNESS · ${shortMonth(month).toUpperCase()}`}</Caption>
      <Text numberOfLines={1} adjustsFontSizeToFit style={type.amount}>
        {formatKes(spendCents)}
      </Text>
      <Prose style={type.caption}>
        {allowanceCents > 0
          ? `${usedPct}% of ${formatKes(allowanceCents)} in allowances`
          : 'No one on a plan yet'}
      </Prose>
      <View>
        <Row label="Participation" value={`${participationPct}% · ${active} of ${enrolled}`} />
        {active > 0 ? (
          <Row label="Cost per active person" value={formatKes(costPerActiveCents)} />
        ) : null}
        {byKind.map(({ kind, cents, people }) => (
          <Row
            key={kind}
            label={WELLNESS_KIND_LABEL[kind] ?? kind}
            value={`${formatKes(cents)} · ${people ?? `<${minPeople}`} people`}
          />
        ))}
      </View>
      {fee?.perPersonCents ? <Prose style={type.caption}>{feeText(fee)}</Prose> : null}
    </Card>
  )
}

/**
 * Called only when there is a price per person; a fee of 0 never gets here. The pilot and the
 * month are optional parts: each is either a text or a falsy value, and `joined` puts what there
 * is behind the price.
 */
function feeText({ perPersonCents, inPilot, pilotEndsAt, thisMonth }: NonNullable<Fee>) {
  // The year is read with the UTC getter after `inNairobi` has moved the date, so that it is
  // Nairobi’s year. A pilot that ends at 22:00 UTC on 31 December 2025 ends at 01:00 on 1 January
  // there, and has to read 2026.
  const pilot =
    inPilot &&
    pilotEndsAt &&
    `free pilot until ${shortDate(pilotEndsAt)} ${inNairobi(pilotEndsAt).getUTCFullYear()}`
  // With 300000 cents not yet paid, this reads “this month KES 3,000 (owed)”.
  const month =
    thisMonth &&
    `this month ${formatKes(thisMonth.amountCents)} (${thisMonth.paid ? 'paid' : 'owed'})`
  return `${joined(`ZUVO fee ${formatKes(perPersonCents)} per person a month`, pilot, month)}.`
}

function Plan({ company, plan }: PanelProps & { plan: WellnessPlan }) {
  // `members` here is the number of people on this plan, not a list; the question below counts
  // `company.members`, which is everybody in the company.
  const { name, members, monthlyTotalCents, allowances } = plan
  // Each plan has its own `busy`, so only the button that was pressed shows that it is working.
  const { change, busy } = useChange('company', company.id)

  const giveEveryone = async () => {
    const sure = await isSure({
      title: `Put everyone on “${name}”?`,
      message: `All ${company.members?.length ?? 0} people (and their dependants) move to this plan.`,
      yes: 'Give everyone',
      harmless: true,
    })
    // Saying no ends it here, before anything is sent.
    if (!sure) return
    // No list of people goes along: whom “everyone” takes in is up to the server, and the count in
    // the question is only what this phone last read.
    const body = { plan_id: plan.id, everyone: true }
    await change(() =>
      api('POST', at`/companies/${company.id}/wellness/assign`, body).catch((failure: unknown) => {
        // Told in a dialog, since the card has no line for errors, and thrown again so that
        // `change` doesn’t take the failure for a success.
        void tell('Couldn’t update', errorMessage(failure))
        throw failure
      }),
    )
  }
  return (
    <View style={styles.plan}>
      <View style={styles.head}>
        <View style={styles.name}>
          <Text numberOfLines={3} style={type.title}>{`💚 ${name}`}</Text>
          <Prose style={type.caption}>
            {`${members} ${members === 1 ? 'person' : 'people'} on this plan`}
          </Prose>
        </View>
        <View style={styles.total}>
          <Prose style={styles.amount}>{formatKes(monthlyTotalCents)}</Prose>
          <Text style={type.caption}>per person, a month</Text>
        </View>
      </View>
      <View style={styles.tags}>
        {WELLNESS_KINDS.map((kind) =>
          allowances[kind] ? (
            <Text key={kind} style={styles.tag}>
              {`${WELLNESS_KIND_LABEL[kind]} `}
              <Prose style={type.tag}>{formatKes(allowances[kind])}</Prose>
            </Text>
          ) : null,
        )}
      </View>
      {company.myRole === 'admin' ? (
        <Button
          title="Give everyone this plan"
          aria-label={`Give everyone this plan: ${name}`}
          variant="secondary"
          loading={busy}
          style={styles.button}
          onPress={() => void giveEveryone()}
        />
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  plan: {
    gap: space.md,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  head: { flexDirection: 'row', gap: space.md },
  name: { flex: 1 },
  total: { alignItems: 'flex-end' },
  amount: { ...type.figure, color: colors.forestLight },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  tag: {
    ...type.caption,
    backgroundColor: colors.forestTint,
    borderRadius: radius.sm,
    paddingHorizontal: space.sm,
    paddingVertical: space.xs,
    overflow: 'hidden',
  },
  button: { minHeight: 44 },
})
