import { StyleSheet, Text, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Meter } from '@/core/ui/Meter'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, font, space, type } from '@/core/ui/theme'
import { COMPANY_SPEND_KIND_LABEL, WELLNESS_KIND_LABEL, formatKes } from '@/rules'

/** What this person may still put on the company, and how. */
export function MyLimits({
  membership,
  companyName,
}: {
  membership: MyCompany
  companyName: string
}) {
  const { isDependant, paused, wellness } = membership
  return (
    <Card style={styles.card}>
      {isDependant ? (
        <Text style={type.body}>
          💚 You’re a dependant on a relative’s wellness plan — wellness bookings only.
        </Text>
      ) : null}
      {isDependant ? paused && <Paused /> : <WorkBudget membership={membership} />}
      <Prose style={type.caption}>
        {`At checkout choose “${companyName}” under Pay with — no M-Pesa prompt.`}
      </Prose>
      {wellness ? <WellnessPlan plan={wellness} /> : null}
    </Card>
  )
}

const Paused = () => (
  <Text style={styles.paused}>
    ⏸ Your company bookings are paused — ask your company’s ZUVO admin.
  </Text>
)

/** What a relative on somebody’s plan has none of. */
function WorkBudget({ membership }: { membership: MyCompany }) {
  const { paused, bookingLimitCents, approvalOverCents, allowedKinds } = membership
  const covered = allowedKinds?.map((kind) => COMPANY_SPEND_KIND_LABEL[kind] ?? kind)
  return (
    <>
      <Caption>YOU CAN SPEND THIS MONTH</Caption>
      {paused ? <Paused /> : <ThisMonth membership={membership} />}
      <View>
        <Row
          label="Per booking"
          value={bookingLimitCents === null ? 'No limit' : formatKes(bookingLimitCents)}
        />
        {approvalOverCents === null ? null : (
          <Row label="Needs approval above" value={formatKes(approvalOverCents)} />
        )}
      </View>
      <Text style={type.bodyS}>
        {`Covers: ${covered?.length ? covered.join(', ') : 'everything on ZUVO'}`}
      </Text>
    </>
  )
}

function ThisMonth({ membership }: { membership: MyCompany }) {
  const {
    leftThisMonthCents: left,
    monthlyLimitCents: limit,
    spentThisMonthCents: spent,
  } = membership
  return (
    <View style={styles.month}>
      <Text numberOfLines={1} adjustsFontSizeToFit style={type.amount}>
        {left === null ? 'No monthly limit' : formatKes(left)}
      </Text>
      {limit === null ? (
        <Prose style={type.caption}>{`${formatKes(spent)} used so far this month`}</Prose>
      ) : (
        <>
          <UsedBar used={spent} of={limit} nothingLeft={left !== null && left <= 0} height={8} />
          <Prose style={type.caption}>
            {`${formatKes(spent)} used of ${formatKes(limit)} · resets on the 1st`}
          </Prose>
        </>
      )}
    </View>
  )
}

/** Work limits don’t count what the plan pays, so it has amounts of its own. */
function WellnessPlan({ plan }: { plan: NonNullable<MyCompany['wellness']> }) {
  return (
    <Notice inset tone="green" caption={`💚 ${plan.planName.toUpperCase()} · WELLNESS PLAN`}>
      {plan.kinds.map(({ kind, allowanceCents, usedCents, leftCents }) => (
        <View key={kind} style={styles.allowance}>
          <Row label={WELLNESS_KIND_LABEL[kind] ?? kind} value={`${formatKes(leftCents)} left`} />
          <UsedBar used={usedCents} of={allowanceCents} nothingLeft={leftCents <= 0} height={6} />
        </View>
      ))}
      <Text style={type.caption}>
        Covered bookings come out of this, not your work limits. Resets on the 1st.
      </Text>
    </Notice>
  )
}

type UsedBarProps = { used: number; of: number; nothingLeft: boolean; height: number }

const UsedBar = ({ used, of, nothingLeft, height }: UsedBarProps) => (
  <Meter
    value={used}
    of={of}
    color={nothingLeft ? colors.warning : colors.forestLight}
    height={height}
  />
)

const styles = StyleSheet.create({
  card: { gap: space.sm },
  paused: { ...type.body, fontFamily: font.semibold, color: colors.amber },
  month: { gap: space.sm },
  allowance: { gap: 2 },
})
