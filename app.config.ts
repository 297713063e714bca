import type { ExpoConfig } from 'expo/config'

import { version } from './package.json'

const mapsKey = process.env.EXPO_PUBLIC_MAPS_KEY
const androidPackage = process.env.EXPO_PUBLIC_ANDROID_PACKAGE || 'ke.zuvo.app'

const config: ExpoConfig = {
  name: 'ZUVO',
  slug: 'zuvo',
  scheme: 'zuvo',
  version,
  platforms: ['android', 'web'],
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './assets/icon.png',
  android: {
    package: androidPackage,
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: '#0F2419' },
    ...(mapsKey ? { config: { googleMaps: { apiKey: mapsKey } } } : {}),
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/icon.png' },
  plugins: [
    ['expo-router', { sitemap: false }],
    'expo-font',
    'expo-secure-store',
    'expo-image-picker',
    ['expo-splash-screen', { image: './assets/splash.png', backgroundColor: '#FFFFFF' }],
    ['expo-notifications', { color: '#0F2419' }],
    ['expo-camera', { cameraPermission: 'ZUVO scans check-in codes with the camera.' }],
    [
      'expo-location',
      { locationWhenInUsePermission: 'ZUVO shows places near you and checks you in on site.' },
    ],
  ],
  experiments: { typedRoutes: true, reactCompiler: true },
}

export default config
