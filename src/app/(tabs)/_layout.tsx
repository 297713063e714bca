import { Tabs } from 'expo-router'
import type { ComponentProps } from 'react'
import { Platform, StyleSheet, Text, type ColorValue } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useT } from '@/core/i18n/language'
import { tabPressed } from '@/core/nav/returnTrips'
import { TabIcon, type TabName } from '@/core/nav/TabIcon'
import { TabScene } from '@/core/nav/TabScene'
import { useChatUnread } from '@/core/realtime/useChatUnread'
import { useAuth } from '@/core/session/AuthProvider'
import { SignedIn } from '@/core/session/SignedIn'
import { TAB_BAR_HEIGHT } from '@/core/ui/bottomInset'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, type } from '@/core/ui/theme'
import { useFriendsCode } from '@/features/welcome/friendsCode'

type Tab = { route: string; title: string; icon: TabName; adultsOnly?: boolean }

const TABS: Tab[] = [
  { route: '(explore)', title: 'Explore', icon: 'explore' },
  { route: '(bookings)', title: 'Bookings', icon: 'bookings' },
  { route: '(teams)', title: 'Community', icon: 'community', adultsOnly: true },
  { route: '(messages)', title: 'Messages', icon: 'messages', adultsOnly: true },
  { route: '(profile)', title: 'Profile', icon: 'profile' },
]

type TabOptions = Exclude<
  ComponentProps<typeof Tabs>['screenOptions'],
  undefined | ((...a: never) => unknown)
>
type TabButtonProps = Parameters<NonNullable<TabOptions['tabBarButton']>>[0]

/** The link target stays out: a press switches tabs instead of following an address. */
function TabButton({ href: _href, style, ref: _ref, ...props }: TabButtonProps) {
  return (
    <Pressable
      {...props}
      repeats
      android_ripple={{ color: colors.ripple, foreground: true, borderless: false }}
      style={[style, styles.button]}
    />
  )
}

/**
 * Large text grows a little here, not in full: five labels share the width of a phone.
 * The bar's height leaves room for that.
 */
const TabLabel = ({ color, children }: { color: ColorValue; children: string }) => (
  <Text
    numberOfLines={1}
    adjustsFontSizeToFit
    maxFontSizeMultiplier={1.2}
    style={[styles.label, { color }]}
  >
    {children}
  </Text>
)

const badgeOf = (unread: number) => (unread === 0 ? undefined : unread > 9 ? '9+' : unread)

export default function TabsLayout() {
  return (
    <SignedIn>
      <OpenTabs />
    </SignedIn>
  )
}

function OpenTabs() {
  const { status, me } = useAuth()
  const t = useT()
  const { bottom } = useSafeAreaInsets()
  const unread = useChatUnread(status === 'signed_in' && me !== null && !me.teen)
  useFriendsCode(me?.id)

  return (
    <Tabs
      // A browser keeps every visit in its history; a phone each tab once.
      backBehavior={Platform.OS === 'web' ? 'fullHistory' : 'history'}
      screenListeners={({ navigation }) => ({
        tabPress: () => tabPressed(navigation.isFocused()),
      })}
      screenLayout={({ children }) => <TabScene>{children}</TabScene>}
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: colors.forest,
        tabBarInactiveTintColor: colors.muted,
        tabBarStyle: { height: TAB_BAR_HEIGHT + bottom },
        tabBarLabel: TabLabel,
        tabBarHideOnKeyboard: true,
        tabBarBadgeStyle: styles.badge,
        // For the badge, whose pill doesn't grow.
        tabBarAllowFontScaling: false,
        tabBarButton: (props) => <TabButton {...props} />,
      }}
    >
      {TABS.map(({ route, title, icon, adultsOnly }) => (
        <Tabs.Screen
          key={route}
          name={route}
          options={{
            title: t(title),
            href: adultsOnly && me?.teen ? null : undefined,
            tabBarBadge: icon === 'messages' ? badgeOf(unread) : undefined,
            tabBarIcon: ({ focused }) => (
              <TabIcon
                name={icon}
                focused={focused}
                color={focused ? colors.forest : colors.muted}
                avatar={icon === 'profile' ? me?.avatar_url : undefined}
              />
            ),
          }}
        />
      ))}
    </Tabs>
  )
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    justifyContent: 'center',
    // A small phone has just enough room for the longest label.
    paddingHorizontal: 0,
    borderRadius: 12,
    overflow: 'hidden',
  },
  label: { ...type.tiny, fontFamily: font.semibold },
  badge: {
    ...type.micro,
    // Beside the icon rather than over it.
    end: -9,
    backgroundColor: colors.unread,
    color: colors.white,
    minWidth: 18,
    height: 18,
    lineHeight: 17,
  },
})
