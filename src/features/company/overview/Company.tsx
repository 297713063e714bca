import type { FlashListRef } from '@shopify/flash-list'
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import type { CompanyAccount, CompanyMember, MyCompany } from '@/core/api/records/company'
import { refresh } from '@/core/cache/refresh'
import { longTitle } from '@/core/nav/longTitle'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Choices } from '@/core/ui/Choices'
import { List } from '@/core/ui/List'
import { LoadState } from '@/core/ui/LoadState'
import { colors, space } from '@/core/ui/theme'
import { companyQuery, myCompaniesQuery } from '@/entities/company/queries'
import { companyCan } from '@/rules'

import { MyUse } from '../insights/MyUse'
import { Relatives } from '../wellness/Relatives'
import { CompanyHead, ReviewCard } from './CompanyHead'
import { MyLimits } from './MyLimits'
import { PANELS, type PanelKey } from './panels'

/** A company as one of its people sees it: what they may spend, and what their role lets them run. */
export function Company() {
  const { id, tab } = useLocalSearchParams<{ id: string; tab?: string }>()
  const company = useQuery(companyQuery(id))
  const { data: memberships = [] } = useQuery(myCompaniesQuery)
  const mine = memberships.find((one) => one.company.id === id && one.status === 'active')
  useReloadOnFocus(company)
  const client = useQueryClient()

  return (
    <View style={styles.screen}>
      <LoadState query={company}>
        {(account) => (
          <Page
            company={account}
            mine={mine}
            tab={PANEL_KEYS.find((key) => key === tab)}
            onRefresh={() => refresh(client, 'company', id)}
          />
        )}
      </LoadState>
    </View>
  )
}

const PANEL_KEYS = Object.keys(PANELS) as PanelKey[]

type PageProps = {
  company: CompanyAccount
  mine?: MyCompany
  /** The wallet, unless the address names another. */
  tab?: PanelKey
  onRefresh: () => Promise<unknown>
}

function Page({ company, mine, tab, onRefresh }: PageProps) {
  // What somebody has come for stands above what they may spend themselves.
  const [isForTab] = useState(tab !== undefined)
  const selected = tab ?? 'wallet'
  const select = (key: PanelKey) => router.setParams({ tab: key })
  const keys = PANEL_KEYS.filter((key) => companyCan(company.myRole, PANELS[key].right))
  const { Panel, Person } = keys.includes(selected) ? PANELS[selected] : {}
  const waiting = mine?.approvalsWaiting
  const labelOf = (key: PanelKey) =>
    `${PANELS[key].label}${key === 'approvals' && waiting ? ` (${waiting})` : ''}`

  const list = useRef<FlashListRef<CompanyMember>>(null)
  const panelTop = useRef(0)
  const showTop = () => list.current?.scrollToOffset({ offset: panelTop.current, animated: true })

  const own = mine && <OwnCards company={company} mine={mine} isBooker={keys.length === 0} />
  return (
    <List
      ref={list}
      data={Person ? (company.members ?? []) : []}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (Person ? <Person company={company} member={item} /> : null)}
      onRefresh={onRefresh}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <View style={styles.sections}>
          <Stack.Screen options={longTitle(company.name)} />
          <CompanyHead company={company} />
          {company.status === 'active' ? null : <ReviewCard company={company} />}
          {isForTab ? null : own}
          {keys.length > 0 ? (
            <Choices values={keys} labelOf={labelOf} selected={selected} onPick={select} />
          ) : null}
          {Panel ? (
            <View
              style={styles.panel}
              onLayout={({ nativeEvent }) => (panelTop.current = nativeEvent.layout.y)}
            >
              <Panel key={selected} company={company} showTop={showTop} />
            </View>
          ) : null}
        </View>
      }
      ListFooterComponent={isForTab ? own : null}
    />
  )
}

type OwnCardsProps = { company: CompanyAccount; mine: MyCompany; isBooker: boolean }

/** What the company means for somebody themselves. */
const OwnCards = ({ company: { id, name }, mine, isBooker }: OwnCardsProps) => (
  <View style={styles.own}>
    <MyLimits membership={mine} companyName={name} />
    {mine.family ? (
      <Relatives companyId={id} family={mine.family} hasPlan={Boolean(mine.wellness)} />
    ) : null}
    {isBooker ? <MyUse companyId={id} /> : null}
  </View>
)

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.page },
  content: { padding: space.lg, paddingBottom: space.xxxl },
  own: { gap: space.lg },
  panel: { gap: space.lg },
  sections: { gap: space.lg, paddingBottom: space.lg },
})
