import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import type { CompanyAccount, MyCompany } from '@/core/api/records/company'
import { refresh } from '@/core/cache/refresh'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Choices } from '@/core/ui/Choices'
import { KeyboardView } from '@/core/ui/KeyboardView'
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
    <KeyboardView style={styles.screen}>
      <LoadState query={company}>
        {(account) => (
          <Page
            company={account}
            mine={mine}
            opensAt={tab === 'profile' ? 'profile' : 'wallet'}
            onRefresh={() => refresh(client, 'company', id)}
          />
        )}
      </LoadState>
    </KeyboardView>
  )
}

type PageProps = {
  company: CompanyAccount
  mine?: MyCompany
  opensAt: PanelKey
  onRefresh: () => Promise<unknown>
}

function Page({ company, mine, opensAt, onRefresh }: PageProps) {
  const [selected, select] = useState<PanelKey>(opensAt)
  const keys = (Object.keys(PANELS) as PanelKey[]).filter((key) =>
    companyCan(company.myRole, PANELS[key]?.right ?? 'manage'),
  )
  const { Panel, Person } = (keys.includes(selected) && PANELS[selected]) || {}
  const waiting = mine?.approvalsWaiting
  const labelOf = (key: PanelKey) =>
    `${PANELS[key]?.label}${key === 'approvals' && waiting ? ` (${waiting})` : ''}`

  return (
    <List
      data={Person ? (company.members ?? []) : []}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (Person ? <Person company={company} member={item} /> : null)}
      onRefresh={onRefresh}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <View style={styles.sections}>
          <Stack.Screen options={{ title: company.name }} />
          <CompanyHead company={company} />
          {company.status === 'active' ? null : <ReviewCard company={company} />}
          {mine ? <MyLimits membership={mine} companyName={company.name} /> : null}
          {mine?.family ? (
            <Relatives
              companyId={company.id}
              family={mine.family}
              hasPlan={Boolean(mine.wellness)}
            />
          ) : null}
          {mine && keys.length === 0 ? <MyUse companyId={company.id} /> : null}
          {keys.length > 0 ? (
            <Choices values={keys} labelOf={labelOf} selected={selected} onPick={select} />
          ) : null}
          {Panel ? <Panel key={selected} company={company} /> : null}
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  screen: { backgroundColor: colors.page },
  content: { padding: space.lg, paddingBottom: space.xxxl },
  sections: { gap: space.lg, paddingBottom: space.lg },
})
