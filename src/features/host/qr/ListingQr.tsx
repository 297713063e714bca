import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useRef, useState, type Ref } from 'react'
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { ListingQrCode } from '@/core/api/records/listing'
import { isRefusal } from '@/core/api/refusal'
import { shareImage } from '@/core/device/share'
import { captureView } from '@/core/device/viewShot'
import { inItsWords } from '@/core/errorForPeople'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Logo } from '@/core/ui/Logo'
import { QrCode } from '@/core/ui/QrCode'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

/** Sharp on a sheet of A4. */
const PRINT_WIDTH_PX = 1240
const WIDEST_CARD = 360
/** Of the card, all that isn't the code: its border, its padding and the code's white edge. */
const AROUND_CODE = 96

const qrPath = (id: string) => at`/listings/${id}/qr`

const qrQuery = (id: string) =>
  queryOptions({
    queryKey: ['listing-qr', id],
    queryFn: () => api<ListingQrCode>('GET', qrPath(id)),
  })

/** The code that hangs at a place: to print, and to replace when a copy got lost. */
export function ListingQr() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const client = useQueryClient()
  const code = useQuery(qrQuery(id))
  const card = useRef<View>(null)
  const printing = useAction()
  const replacing = useAction()
  /** The version that was to be replaced when the answer got lost. */
  const [unsure, setUnsure] = useState<number>()
  // Somebody else may have replaced it, and what hangs from then on has to work.
  useReloadOnFocus(code)

  const print = () => {
    replacing.clearError()
    return printing.run(async () => {
      try {
        await shareImage(await captureView(card, PRINT_WIDTH_PX), 'Print or save your QR')
      } catch (failure) {
        throw inItsWords(failure)
      }
    })
  }

  const replace = async (old: number) => {
    const sure = await isSure({
      title: 'Replace this QR?',
      message: 'Old printed copies stop working immediately. Print and put up the new one.',
      yes: 'Replace',
    })
    if (!sure) return
    await replacing.run(async () => {
      setUnsure(undefined)
      try {
        await api('POST', at`${qrPath(id)}/regenerate`)
      } catch (failure) {
        if (isRefusal(failure)) throw failure
        setUnsure(old)
      }
      // The old one may be void by now: until the new one is here, there is none to print.
      await client.resetQueries(qrQuery(id))
      const now = client.getQueryData(qrQuery(id).queryKey)
      if (now && now.version !== old) showToast('This is the new QR. Print it and put it up.')
    })
  }

  const error = printing.error ?? replacing.error
  return (
    <BarPage>
      <LoadState query={code}>
        {({ title, data, version }) => (
          <>
            <BarContent>
              <PrintedCard ref={card} title={title} data={data} />
              <Text style={styles.where}>
                {`Stick it where renters arrive — the gate, reception or the car’s window. Version ${version}.`}
              </Text>
              <Button
                variant="text"
                title="Replace QR (lost or copied)"
                disabled={replacing.busy || printing.busy}
                onPress={() => void replace(version)}
              />
            </BarContent>
            <BottomBar>
              <ErrorText>
                {error ?? (version === unsure && 'The QR wasn’t replaced. Try again.')}
              </ErrorText>
              <Button
                title="🖨️ Print or save"
                loading={printing.busy}
                disabled={replacing.busy}
                onPress={() => void print()}
              />
            </BottomBar>
          </>
        )}
      </LoadState>
    </BarPage>
  )
}

type PrintedCardProps = Pick<ListingQrCode, 'title' | 'data'> & { ref: Ref<View> }

function PrintedCard({ ref, title, data }: PrintedCardProps) {
  const { width: window } = useWindowDimensions()
  const width = Math.min(WIDEST_CARD, window - 2 * space.lg)
  return (
    <View ref={ref} collapsable={false} style={[styles.card, { width }]}>
      <Logo height={30} />
      <Heading size="h2" style={styles.title}>
        {title}
      </Heading>
      <QrCode
        value={data}
        size={width - AROUND_CODE}
        color={colors.forest}
        label="Check-in code of this place"
      />
      <Text style={styles.scan}>Scan to check in or book</Text>
      <Text style={styles.how}>
        Booked? Scan with the ZUVO app on site. No booking? Scan with your phone camera to see
        prices and book.
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    alignSelf: 'center',
    alignItems: 'center',
    gap: space.sm,
    paddingVertical: space.xl,
    paddingHorizontal: space.lg,
    borderWidth: 3,
    borderColor: colors.forest,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  title: { textAlign: 'center' },
  scan: { ...type.body, fontFamily: font.semibold, textAlign: 'center' },
  how: { ...type.caption, textAlign: 'center' },
  where: { ...type.caption, textAlign: 'center' },
})
