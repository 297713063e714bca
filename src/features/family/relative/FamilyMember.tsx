import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'

import type { FamilyMembership } from '@/core/api/records/family'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Empty } from '@/core/ui/Empty'
import { LoadState } from '@/core/ui/LoadState'

import { familyQuery } from '../queries'
import { nameOf } from '../words'
import { Activity } from './Activity'
import { Editor } from './Editor'
import { Remove } from './Remove'

/** Somebody whom the person pays for: their limits, and what they have booked. */
export function FamilyMember() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const family = useQuery(familyQuery)
  useReloadOnFocus(family)
  /** Whoever is being removed stays on the screen until it closes. */
  const [leaving, setLeaving] = useState<FamilyMembership>()

  return (
    <BarPage>
      <BarContent>
        <LoadState query={family}>
          {({ members }) => {
            const member = members.find((one) => one.id === id) ?? leaving
            return member ? (
              <>
                <Stack.Screen options={{ title: nameOf(member) }} />
                <Editor member={member} />
                {member.status === 'invited' ? null : (
                  <Activity id={id} isLeaving={leaving !== undefined} />
                )}
                <Remove member={member} onSure={() => setLeaving(member)} />
              </>
            ) : (
              <Empty title="Not found." />
            )
          }}
        </LoadState>
      </BarContent>
    </BarPage>
  )
}
