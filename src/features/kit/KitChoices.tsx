import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Chip } from '@/core/ui/Chip'
import { ChipRow } from '@/core/ui/ChipRow'
import { Choices } from '@/core/ui/Choices'
import { DateRow } from '@/core/ui/DateRow'
import { FilterChoice, FilterFrame } from '@/core/ui/FilterFrame'
import { Option } from '@/core/ui/Option'
import { PolicyChoice } from '@/core/ui/PolicyChoice'
import { TabRow } from '@/core/ui/TabRow'
import { CATEGORY_KEYS, category, colors, space, type, type CategoryKey } from '@/core/ui/theme'
import { TickBox, TickRow } from '@/core/ui/TickRow'
import { Toggle, ToggleCard } from '@/core/ui/Toggle'
import { useToday } from '@/core/ui/useNow'
import { stayNights, type CancellationPolicy, type DateText } from '@/rules'

const TABS = [
  { key: 'games', label: 'Games', count: 3 },
  { key: 'players', label: 'Players' },
  { key: 'mine', label: 'Posts & replies' },
] as const

export function KitChoices() {
  const [group, setGroup] = useState<CategoryKey>('sports')
  const [tab, setTab] = useState<(typeof TABS)[number]['key']>('games')
  const [shared, setShared] = useState(false)
  const [policy, setPolicy] = useState<CancellationPolicy>('flexible')
  return (
    <>
      <TabRow tabs={TABS} selected={tab} onSelect={setTab} />
      <Choices
        label="One of a few"
        values={CATEGORY_KEYS}
        labelOf={(key) => `${category[key].icon} ${category[key].label}`}
        selected={group}
        isOff={(key) => key === 'venue'}
        color={category[group].color}
        onPick={setGroup}
        caption="What the choice means stands here."
      />
      <View style={styles.wrap}>
        <Chip label="A chip alone" selected />
        <Chip label="Sold out" disabled />
        <Chip label="Offer" accent={colors.success} />
      </View>
      <PolicyChoice value={policy} onChange={setPolicy} />
      <View role="radiogroup" style={styles.options}>
        <Option
          on={!shared}
          title="I’ll pay it all"
          sub="KES 2,400"
          onPress={() => setShared(false)}
        />
        <Option
          on={shared}
          title="Split with the squad"
          sub="M-Pesa prompts to the teammates you pick"
          onPress={() => setShared(true)}
        />
        <Option
          on={false}
          disabled
          title="Bill my company"
          sub="Not at this place"
          onPress={none}
        />
      </View>
      <Ticks />
    </>
  )
}

const none = () => {}

function Ticks() {
  const [agreed, setAgreed] = useState(false)
  return (
    <>
      <TickRow on={agreed} onChange={setAgreed}>
        I’ve read the house rules, and everybody in my group keeps to them.
      </TickRow>
      <ToggleCard
        title="Use my ZUVO wallet"
        text="KES 1,250 available — KES 1,250 goes towards this booking."
        value={agreed}
        onChange={setAgreed}
      />
      <View style={styles.setting}>
        <Text style={type.body}>A box alone, and a switch</Text>
        <TickBox on={agreed} />
        <Toggle label="Takes effect at once" value={agreed} onChange={setAgreed} />
      </View>
    </>
  )
}

const HOURS = Array.from({ length: 17 }, (_, index) => index + 6)

export function KitDays() {
  const today = useToday()
  const dates = stayNights(today, 60)
  const [date, setDate] = useState<DateText | null>(null)
  const [hour, setHour] = useState<number | null>(null)
  return (
    <>
      <DateRow
        dates={dates}
        today={today}
        off={new Set(dates.slice(2, 4))}
        marked={new Set(dates.slice(5, 7))}
        selected={date}
        onPick={setDate}
      />
      <ChipRow
        values={HOURS}
        labelOf={(value) => `${value}:00`}
        width={74}
        opensAt={17}
        selected={hour}
        onPick={setHour}
      />
    </>
  )
}

const NONE = { price: 0, near: false }

export function KitFilters() {
  const [open, setOpen] = useState(false)
  const [filters, setFilters] = useState(NONE)
  const countFor = ({ price, near }: typeof NONE) => (near && price > 0 ? 0 : near ? 4 : 24 - price)
  return (
    <>
      <Button
        title={`Filters · ${countFor(filters)} places`}
        variant="secondary"
        onPress={() => setOpen(true)}
      />
      <FilterFrame
        visible={open}
        onClose={() => setOpen(false)}
        value={filters}
        none={NONE}
        countFor={countFor}
        showing={(count) => `Show ${count} places`}
        onApply={(chosen) => {
          setFilters(chosen)
          setOpen(false)
        }}
      >
        {({ price, near }, change) => (
          <>
            <FilterChoice
              title="Price"
              options={[
                [0, 'Any'],
                [10, 'Up to KES 1,000'],
              ]}
              value={price}
              onChange={(value) => change({ price: value })}
            />
            <FilterChoice
              title="Distance"
              options={[
                [false, 'Any'],
                [true, 'Walking distance'],
              ]}
              value={near}
              onChange={(value) => change({ near: value })}
            />
          </>
        )}
      </FilterFrame>
    </>
  )
}

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  options: { gap: space.sm },
  setting: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.md },
})
