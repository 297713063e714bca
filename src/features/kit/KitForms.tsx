import { useState } from 'react'
import { Text, View } from 'react-native'

import { readAmount } from '@/core/format/money'
import { UnreadablePhoto } from '@/core/photos/unusable'
import { AmountField } from '@/core/ui/AmountField'
import { CodeField } from '@/core/ui/CodeField'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { Fields } from '@/core/ui/Fields'
import { MessageField } from '@/core/ui/MessageField'
import { PageField } from '@/core/ui/PageField'
import { SearchField } from '@/core/ui/SearchField'
import { Stepper, StepperRow } from '@/core/ui/Stepper'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { useRested } from '@/core/ui/useRested'
import { PaperRow } from '@/entities/listing/PaperRow'

export function KitFields() {
  const [name, setName] = useState('')
  const [reference, setReference] = useState('')
  const [price, setPrice] = useState('1,500.50')
  const [message, setMessage] = useState('')
  return (
    <Fields>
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
      <CodeField
        label="Company reference"
        placeholder="CO-5E81C4"
        length={9}
        value={reference}
        onChangeText={setReference}
      />
      <FieldRow>
        <Field label="Rooms" defaultValue="2" keyboardType="number-pad" />
        <Field label="Floor" placeholder="—" />
      </FieldRow>
      <Field label="Message" placeholder="What are you planning?" multiline />
      <View style={{ flexDirection: 'row' }}>
        <PageField label="Post" placeholder="What’s happening on the pitch?" />
      </View>
      <View style={{ flexDirection: 'row' }}>
        <MessageField placeholder="Write to Brian…" value={message} onChangeText={setMessage} />
      </View>
    </Fields>
  )
}

export function KitSearch() {
  const [text, setText] = useState('')
  const query = useRested(text.trim())
  return (
    <>
      <SearchField value={text} onChangeText={setText} placeholder="Search pitches, cars, hikes…" />
      <Text style={type.caption}>Asked for: “{query}”</Text>
    </>
  )
}

const clock = (minutes: number) => `${minutes / 60}:00`

export function KitSteppers() {
  const [beds, setBeds] = useState(2)
  const [from, setFrom] = useState(480)
  const [to, setTo] = useState(1380)
  return (
    <>
      <StepperRow title="Bedrooms (0 = studio)" value={beds} min={0} max={20} onChange={setBeds} />
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm }}>
        <Stepper
          compact
          value={from}
          label={clock(from)}
          min={0}
          max={to - 60}
          step={60}
          less="Opens earlier"
          more="Opens later"
          onChange={setFrom}
        />
        <Text style={type.bodyS}>to</Text>
        <Stepper
          compact
          value={to}
          label={clock(to)}
          min={from + 60}
          max={1440}
          step={60}
          less="Closes earlier"
          more="Closes later"
          onChange={setTo}
        />
      </View>
    </>
  )
}

const PHOTO = { key: '1', form: 'kit', image: { uri: '' }, takenAt: 0 }
const LABEL = 'Business permit for the premises'

export function KitPapers() {
  const upload = { onUpload: () => showToast('Upload'), onRetry: () => showToast('Again') }
  const blurred = 'The stamp can’t be read. Please take it again by daylight.'
  return (
    <>
      <PaperRow label={LABEL} {...upload} />
      <PaperRow label={LABEL} {...upload} shot={{ ...PHOTO, state: 'sending' }} />
      <PaperRow
        label={LABEL}
        {...upload}
        shot={{ ...PHOTO, state: 'failed', reason: 'No connection. Check your internet.' }}
      />
      <PaperRow
        label={LABEL}
        {...upload}
        shot={{
          ...PHOTO,
          state: 'failed',
          isUnusable: true,
          reason: new UnreadablePhoto().message,
        }}
      />
      <PaperRow label={LABEL} {...upload} paper={{ status: 'pending', note: null, url: '' }} />
      <PaperRow label={LABEL} {...upload} paper={{ status: 'rejected', note: blurred, url: '' }} />
      <PaperRow label={LABEL} {...upload} paper={{ status: 'accepted', note: null, url: '' }} />
    </>
  )
}
