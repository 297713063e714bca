import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { CompanyLookup, CompanyRate } from '@/core/api/records/companyRate'
import type { OwnListing } from '@/core/api/records/listing'
import { takeReply } from '@/core/cache/afterChange'
import { percentOf } from '@/core/format/figures'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { CodeField } from '@/core/ui/CodeField'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { space, type } from '@/core/ui/theme'
import { StaffRow } from '@/entities/person/StaffRow'
import { COMPANY_RATE_MAX_BPS, COMPANY_RATE_MIN_BPS } from '@/rules'

import { PlacePicks, placesText } from '../PlacePicks'
import { myListingsQuery } from '../queries'

const REFERENCE = /^CO-[0-9A-F]{6}$/
const REFERENCE_LENGTH = 9

const DISCOUNTS_BPS = [500, 1000, 1500, 2000, 2500, 3000].filter(
  (bps) => bps >= COMPANY_RATE_MIN_BPS && bps <= COMPANY_RATE_MAX_BPS,
)

const percentOff = (bps: number) => `${percentOf(bps)} off`

const ratesQuery = queryOptions({
  queryKey: ['company-rates'],
  queryFn: () => api<CompanyRate[]>('GET', '/owner/company-rates'),
})

const isLive = ({ status }: OwnListing) => status === 'active'

/** What a host takes off for the staff of companies that pay for them. */
export function CompanyRates() {
  const client = useQueryClient()
  const rates = useQuery(ratesQuery)
  const listings = useQuery(myListingsQuery)
  const [reference, setReference] = useState('')
  const [found, setFound] = useState<CompanyLookup | null>(null)
  const [discountBps, setDiscountBps] = useState(1000)
  const [picked, setPicked] = useState<string[]>([])
  const { run, busy, error } = useAction()

  // The answer may come after the reference was changed.
  const company = found?.ref === reference ? found : null
  const isWhole = REFERENCE.test(reference)

  const find = () =>
    run(async () =>
      setFound(await api<CompanyLookup>('GET', at`/owner/company-lookup?ref=${reference}`)),
    )

  const save = async (change: object) => {
    const all = api<CompanyRate[]>('POST', '/owner/company-rates', change)
    await takeReply(client, ratesQuery.queryKey, all)
    // What has been entered since the press stays.
    setReference((now) => (now === reference ? '' : now))
    setPicked((now) => (now === picked ? [] : now))
  }

  const places = listings.data?.filter(isLive)
  return (
    <BarPage>
      <BarContent>
        <Text style={type.bodyS}>
          Give a company’s staff a standing discount when they pay with their company — good for
          filling weekday slots with office teams. It comes off your earnings; ZUVO’s fees don’t
          change.
        </Text>
        <Card style={styles.card}>
          <Heading>Add a company</Heading>
          <CodeField
            label="Company reference"
            placeholder="CO-5E81C4"
            hint="Ask the company for its ZUVO reference (in their Business screen)."
            length={REFERENCE_LENGTH}
            value={reference}
            onChangeText={(text) => {
              setReference(text.toUpperCase())
              setFound(null)
            }}
          />
          {company ? (
            <>
              <Text style={type.title}>{`🏢 ${company.name}`}</Text>
              <Choices
                values={DISCOUNTS_BPS}
                labelOf={percentOff}
                selected={discountBps}
                onPick={setDiscountBps}
              />
              <PlacePicks
                question="On which listings? (none picked = all of them)"
                offered={isLive}
                picked={picked}
                onChange={setPicked}
              />
            </>
          ) : null}
          <ErrorText>{error}</ErrorText>
          {company ? (
            <Button
              title={`Give ${company.name} ${percentOff(discountBps)}`}
              loading={busy}
              disabled={!listings.data}
              onPress={() =>
                void run(() =>
                  save({
                    company_ref: company.ref,
                    discount_bps: discountBps,
                    listing_ids: picked,
                  }),
                )
              }
            />
          ) : (
            <>
              <Missing>
                {reference && !isWhole && 'Type the whole reference: CO- and six of 0–9 and A–F.'}
              </Missing>
              <Button
                title="Find company"
                variant="secondary"
                loading={busy}
                disabled={!isWhole}
                onPress={() => void find()}
              />
            </>
          )}
        </Card>
        <LoadState query={rates} empty={null}>
          {(all) => (
            <Card>
              {all.map(({ id, company: payer, listingIds, active, ...rate }) => (
                <StaffRow
                  key={id}
                  name={payer?.name ?? 'Company'}
                  detail={percentOff(rate.discountBps)}
                  caption={`${placesText(listingIds, places, 'All your listings')}${active ? '' : ' · paused'}`}
                  action={active ? 'Pause' : 'Resume'}
                  danger={active}
                  onPress={() => save({ rate_id: id, active: !active })}
                />
              ))}
            </Card>
          )}
        </LoadState>
      </BarContent>
    </BarPage>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
