import { useState, type ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { readAmount } from '@/core/format'
import { AmountField } from '@/core/ui/AmountField'
import { BandBadge } from '@/core/ui/BandBadge'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ask, tell } from '@/core/ui/dialog'
import { Divider } from '@/core/ui/Divider'
import { Empty } from '@/core/ui/Empty'
import { Field } from '@/core/ui/Field'
import { Icon, ICON_NAMES } from '@/core/ui/Icon'
import { KeyboardView } from '@/core/ui/KeyboardView'
import { LoadState } from '@/core/ui/LoadState'
import { Logo, LogoMark } from '@/core/ui/Logo'
import { OptionSheet } from '@/core/ui/OptionSheet'
import { QrCode } from '@/core/ui/QrCode'
import { Row } from '@/core/ui/Row'
import { Screen } from '@/core/ui/Screen'
import { type CategoryKey, bandColor, category, colors, radius, space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { useNow } from '@/core/ui/useNow'
import { SafetyHelpButton } from '@/entities/booking/SafetyHelpButton'

import { KitActivities } from './KitActivities'
import { KitPapers, KitSearch, KitSteppers } from './KitForms'
import { KitList } from './KitList'
import { KitPeople } from './KitPeople'
import { KitPhotos } from './KitPhotos'
import { KitPicker } from './KitPicker'
import { KitPins } from './KitPins'

/** The whole kit in all its states, to look at while working on it. Not part of the product. */
export function KitPage() {
  return (
    <KeyboardView>
      <Screen background={colors.page}>
        <Logo />
        <Section title="Words">
          {textStyles.map((name) => (
            <Text key={name} style={type[name]}>
              {name === 'amount' ? 'KES 1,150' : `${name} · Pitch at Kilimani`}
            </Text>
          ))}
        </Section>
        <Section title="Colours">
          <Colours />
        </Section>
        <Section title="Logo">
          <Logos />
        </Section>
        <Section title="Buttons">
          <Buttons />
        </Section>
        <Section title="Fields">
          <Fields />
        </Section>
        <Section title="Search">
          <KitSearch />
        </Section>
        <Section title="Steppers">
          <KitSteppers />
        </Section>
        <Section title="Papers">
          <KitPapers />
        </Section>
        <Section title="A pin on a map">
          <KitPins />
        </Section>
        <Section title="Chips and badges">
          <Chips />
        </Section>
        <Section title="Cards and rows">
          <Breakdown />
        </Section>
        <Section title="Questions and messages">
          <Messages />
        </Section>
        <Section title="Load states">
          <LoadStates />
        </Section>
        <Section title="Photos">
          <KitPhotos />
        </Section>
        <Section title="Photos that are sent">
          <KitPicker />
        </Section>
        <Section title="People and teams">
          <KitPeople />
        </Section>
        <Section title="Activities">
          <KitActivities />
        </Section>
        <Section title="List">
          <KitList />
        </Section>
        <Section title="Icons">
          <Icons />
        </Section>
        <Section title="QR code">
          <QrCode value="https://zuvo.test/kit" size={160} label="Sample code" />
        </Section>
      </Screen>
    </KeyboardView>
  )
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {title}
      </Text>
      <View style={styles.panel}>{children}</View>
    </View>
  )
}

const textStyles = [
  'displayXL',
  'h1',
  'h2',
  'h3',
  'body',
  'bodyS',
  'label',
  'caption',
  'amount',
] as const

function Colours() {
  return (
    <View style={styles.wrap}>
      {Object.entries(colors).map(([name, value]) => (
        <View key={name} style={styles.swatch}>
          <View style={[styles.paint, { backgroundColor: value }]} />
          <Text numberOfLines={1} style={type.caption}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  )
}

function Logos() {
  return (
    <>
      <View style={styles.logos}>
        <Logo height={40} />
        <LogoMark height={64} />
      </View>
      <View style={[styles.logos, styles.dark]}>
        <Logo height={40} onDark />
        <LogoMark height={64} onDark />
      </View>
    </>
  )
}

function Buttons() {
  const [loading, setLoading] = useState(false)
  const pay = () => {
    setLoading(true)
    setTimeout(() => setLoading(false), 2_000)
  }
  return (
    <>
      <Button title="Book now →" onPress={() => showToast('Pressed')} />
      <Button title="Message the owner" variant="secondary" onPress={() => showToast('Pressed')} />
      <Button title="Pay KES 1,150 with M-Pesa" variant="mpesa" loading={loading} onPress={pay} />
      <Button title="Cancel booking" variant="destructive" onPress={() => showToast('Pressed')} />
      <Button title="Not now" variant="text" onPress={() => showToast('Pressed')} />
      <View style={styles.dark}>
        <Button title="Share" variant="onDark" onPress={() => showToast('Pressed')} />
      </View>
      <Divider />
      <Button title="Book now →" disabled />
      <Button title="Message the owner" variant="secondary" disabled />
      <Button title="Book now →" loading />
      <Button title="Message the owner" variant="secondary" loading />
    </>
  )
}

function Fields() {
  const [name, setName] = useState('')
  const [price, setPrice] = useState('1,500.50')
  return (
    <View>
      <Field
        label="Full name"
        placeholder="e.g. Achieng Otieno"
        hint="Owners see your name when you book."
        value={name}
        onChangeText={setName}
      />
      <Field label="Phone number" defaultValue="0712 34" error="Enter a valid Kenyan number." />
      <AmountField
        label="Price per hour (KES)"
        hint={`In cents: ${readAmount(price)}`}
        value={price}
        onChangeText={setPrice}
      />
      <Field label="Message" placeholder="What are you planning?" multiline />
    </View>
  )
}

const groups = Object.keys(category) as CategoryKey[]

function Chips() {
  const [group, setGroup] = useState<CategoryKey>('sports')
  return (
    <>
      <View style={styles.wrap}>
        {groups.map((key) => (
          <Chip
            key={key}
            label={`${category[key].icon} ${category[key].label}`}
            color={category[key].color}
            selected={key === group}
            onPress={() => setGroup(key)}
          />
        ))}
        <Chip label="Sold out" disabled />
        <Chip label="Offer" accent={colors.brandGreen} />
      </View>
      <View style={styles.wrap}>
        {Object.keys(bandColor).map((band, index) => (
          <BandBadge key={band} band={band} label={band} score={920 - index * 100} />
        ))}
      </View>
    </>
  )
}

function Breakdown() {
  return (
    <>
      <Card>
        <Row label="Rental · 2 hours" value="KES 2,000" />
        <Row label="Platform and protection fees" value="KES 300" />
        <Divider />
        <Row label="You pay" value="KES 2,300" strong />
      </Card>
      <Card onPress={() => showToast('Pressed')}>
        <Text style={type.h3}>A card to press</Text>
        <Text style={type.bodyS}>It gives way under the finger.</Text>
      </Card>
    </>
  )
}

const reasons = ['Spam', 'Rude or hurtful', 'Not what it says', 'Something else']

function Messages() {
  const [sheet, setSheet] = useState(false)
  const now = useNow()

  const cancelBooking = async () => {
    const key = await ask({
      title: 'Cancel this booking?',
      message: 'KES 2,000 goes back to your M-Pesa. The fees are not returned.',
      buttons: [
        { key: 'keep', label: 'Keep it', style: 'cancel' },
        { key: 'cancel', label: 'Cancel booking', style: 'destructive' },
      ],
    })
    showToast(`Answer: ${key}`)
  }
  const chooseHour = async () => {
    const hours = Array.from({ length: 16 }, (_, index) => `${index + 6}:00`)
    const key = await ask({
      title: 'When do you want to start?',
      buttons: [
        ...hours.map((hour) => ({ key: hour, label: hour })),
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
      ],
    })
    showToast(`Answer: ${key}`)
  }

  return (
    <>
      <Button title="Ask before cancelling" variant="secondary" onPress={cancelBooking} />
      <Button title="Ask with many answers" variant="secondary" onPress={chooseHour} />
      <Button
        title="Tell something"
        variant="secondary"
        onPress={() => tell('Saved', 'Your changes are live.')}
      />
      <Button title="Open a sheet" variant="secondary" onPress={() => setSheet(true)} />
      <Button
        title="Show a toast"
        variant="secondary"
        onPress={() =>
          showToast('Saved to Weekend games', {
            label: 'Change',
            onPress: () => showToast('Changed'),
          })
        }
      />
      <SafetyHelpButton bookingId="kit" who="Guest" />
      <Text style={type.caption}>The clock ticks: {new Date(now).toLocaleTimeString('en-KE')}</Text>
      <OptionSheet
        visible={sheet}
        title="Why are you reporting this post?"
        options={reasons.map((reason) => ({ key: reason, label: reason }))}
        onPick={(reason) => showToast(reason)}
        onClose={() => setSheet(false)}
      />
    </>
  )
}

const loadedAs = {
  loading: { data: undefined, error: null },
  failed: { data: undefined, error: new Error() },
  empty: { data: [], error: null },
  'failed later': { data: ['Still here, from before'], error: new Error() },
}

function LoadStates() {
  const [state, setState] = useState<keyof typeof loadedAs>('failed')
  return (
    <>
      <View style={styles.wrap}>
        {(Object.keys(loadedAs) as (keyof typeof loadedAs)[]).map((key) => (
          <Chip key={key} label={key} selected={key === state} onPress={() => setState(key)} />
        ))}
      </View>
      <View style={styles.stage}>
        <LoadState<string[]>
          query={{ ...loadedAs[state], refetch: () => setState('loading') }}
          empty={
            <Empty
              title="No bookings yet"
              body="Places you book show up here."
              action={<Button title="Find a place" onPress={() => showToast('Pressed')} />}
            />
          }
        >
          {(lines) => lines.map((line) => <Text key={line}>{line}</Text>)}
        </LoadState>
      </View>
    </>
  )
}

function Icons() {
  return (
    <View style={styles.icons}>
      {ICON_NAMES.map((name) => (
        <View key={name} style={styles.icon}>
          <Icon name={name} size={28} />
          <Text numberOfLines={1} style={type.caption}>
            {name}
          </Text>
        </View>
      ))}
      <View style={styles.icon}>
        <Icon name="heart" size={28} color={colors.error} filled />
        <Text style={type.caption}>filled</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  section: { marginTop: space.xxxl, gap: space.md },
  sectionTitle: type.h2,
  panel: {
    gap: space.md,
    padding: space.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  swatch: { width: 80, gap: space.xs },
  paint: { height: 40, borderRadius: radius.sm, borderWidth: 1, borderColor: colors.border },
  logos: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  dark: { padding: space.lg, borderRadius: radius.md, backgroundColor: colors.forest },
  stage: { minHeight: 220, justifyContent: 'center' },
  icons: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -space.sm },
  icon: { width: '25%', alignItems: 'center', gap: space.xs, paddingVertical: space.md },
})
