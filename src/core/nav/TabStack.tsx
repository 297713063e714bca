import { Stack, type Href } from 'expo-router'
import type { ComponentProps } from 'react'

import { AboveTabBar } from '@/core/ui/bottomInset'
import { colors, font } from '@/core/ui/theme'

import { HomeBack } from './HomeBack'
import { returnTripListeners, type TabKey } from './returnTrips'
import { StackScene } from './StackScene'

type Options = Exclude<
  ComponentProps<typeof Stack>['screenOptions'],
  undefined | ((...a: never) => unknown)
>
type Props = Parameters<
  Extract<ComponentProps<typeof Stack>['screenOptions'], (...a: never) => unknown>
>[0]

/** The header that all screens share. */
export const headerOptions: Options = {
  headerTintColor: colors.forest,
  headerTitleStyle: { fontFamily: font.heading, color: colors.ink },
  headerBackButtonDisplayMode: 'minimal',
  contentStyle: { backgroundColor: colors.white },
}

export const tabStackOptions: Options = { ...headerOptions, headerShadowVisible: false }

/** For a screen that only leads on. The browser's header goes by `headerLeft` alone. */
export const noWayBack: Options = {
  headerBackVisible: false,
  headerLeft: () => null,
  gestureEnabled: false,
}

/** A screen's route, its header's title, and what else is special about its header. */
export type StackScreen = [route: string, title: string, options?: Options]

type Home = { root: string; to: Href; label: string }

/** A stack's options. A screen that it was opened straight at has a way to the stack's home. */
export const withWayHome =
  (options: Options, { root, to, label }: Home) =>
  ({ route, navigation }: Props): Options => {
    const standsAlone = navigation.getState().routes[0]?.key === route.key && route.name !== root
    if (!standsAlone) return options
    return {
      ...options,
      headerLeft: ({ tintColor }) => (
        <HomeBack screen={route.key} to={to} label={label} color={tintColor} />
      ),
    }
  }

/** One tab's screens. The first one listed is the tab's home. */
export function TabStack({
  tab,
  home,
  screens,
}: {
  tab: TabKey
  home: Home
  screens: StackScreen[]
}) {
  return (
    <AboveTabBar value>
      <Stack
        screenOptions={withWayHome(tabStackOptions, home)}
        screenListeners={returnTripListeners(tab)}
        screenLayout={({ children }) => <StackScene>{children}</StackScene>}
      >
        {screens.map(([name, title, options]) => (
          <Stack.Screen key={name} name={name} options={{ title, ...options }} />
        ))}
      </Stack>
    </AboveTabBar>
  )
}
