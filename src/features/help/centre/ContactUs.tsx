import { router } from 'expo-router'
import { Text } from 'react-native'

import type { SupportContact } from '@/core/api/records/support'
import { openLink } from '@/core/device/links'
import { SUPPORT_EMAIL } from '@/core/settings'
import { NavRow } from '@/core/ui/NavRow'
import { Rows } from '@/core/ui/Rows'
import { type } from '@/core/ui/theme'
import { SUPPORT_HOURS_LABEL, SUPPORT_OPEN_MIN, type SupportTopic, clockOf } from '@/rules'

import { Section } from './Section'

/** What nothing on the phone can open stays where it is. */
const open = (link: string) => void openLink(link).catch(() => {})

const HELLO = encodeURIComponent('Hi ZUVO, I need help with ')

type ContactUsProps = {
  contact?: SupportContact
  isOnline: boolean
  replyHours: number
  topic?: SupportTopic
}

/** Needs nothing from the server: without a connection, people can still write a mail for later. */
const ALWAYS: SupportContact = { email: SUPPORT_EMAIL }

/** All ways to a person at ZUVO. */
export function ContactUs({ contact = ALWAYS, isOnline, replyHours, topic }: ContactUsProps) {
  const { whatsapp, phone, email, hours } = contact
  const when = isOnline
    ? `replies within ${replyHours} hours`
    : `answered from ${clockOf(SUPPORT_OPEN_MIN)}`
  return (
    <Section title="Contact us">
      <Rows>
        <NavRow
          icon="chat"
          title="Chat with ZUVO support"
          sub={`In the app · ${when}`}
          onPress={() => router.push({ pathname: '/help/new', params: topic ? { topic } : {} })}
        />
        {whatsapp ? (
          <NavRow
            icon="reply"
            title="WhatsApp"
            sub="Message our support line"
            onPress={() => open(`https://wa.me/${encodeURIComponent(whatsapp)}?text=${HELLO}`)}
          />
        ) : null}
        {phone ? (
          <NavRow icon="phone" title="Call us" sub={phone} onPress={() => open(`tel:${phone}`)} />
        ) : null}
        {email ? (
          <NavRow icon="mail" title="Email" sub={email} onPress={() => open(`mailto:${email}`)} />
        ) : null}
      </Rows>
      <Text style={type.caption}>{`${hours || SUPPORT_HOURS_LABEL} (Nairobi time).`}</Text>
    </Section>
  )
}
