import type { ExpoConfig } from 'expo/config'
import { withAndroidManifest, withMainApplication } from 'expo/config-plugins'

import { version } from './package.json'

const mapsKey = process.env.EXPO_PUBLIC_MAPS_KEY
const androidPackage = process.env.EXPO_PUBLIC_ANDROID_PACKAGE || 'ke.zuvo.app'
const googleServicesFile = process.env.GOOGLE_SERVICES_JSON

/** "1.4.2" is 10402: the Play Store takes a build only when its number is higher than the last. */
const versionCode = version.split('.').reduce((code, part) => code * 100 + Number(part), 0)

/** Built into the app, so that its first screen waits for none. */
const TYPEFACES = [
  'plus-jakarta-sans/400Regular/PlusJakartaSans_400Regular',
  'plus-jakarta-sans/500Medium/PlusJakartaSans_500Medium',
  'plus-jakarta-sans/600SemiBold/PlusJakartaSans_600SemiBold',
  'plus-jakarta-sans/700Bold/PlusJakartaSans_700Bold',
  'sora/600SemiBold/Sora_600SemiBold',
  'sora/700Bold/Sora_700Bold',
].map((face) => `./node_modules/@expo-google-fonts/${face}.ttf`)

/** Links to teams, and invitations of companies and friends: the app opens them itself, by the same addresses. */
const web = new URL(process.env.EXPO_PUBLIC_WEB_URL || 'https://zuvo.example')
const webLinks = ['/t/', '/join/', '/invite/'].map((pathPrefix) => ({
  scheme: web.protocol.replace(':', ''),
  host: web.hostname,
  ...(web.port && { port: web.port }),
  pathPrefix,
}))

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
    versionCode,
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: '#0F2419' },
    ...(mapsKey ? { config: { googleMaps: { apiKey: mapsKey } } } : {}),
    ...(googleServicesFile ? { googleServicesFile } : {}),
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: webLinks,
      },
    ],
    // Drawing over other apps, which only a developer's build needs and asks for itself.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/icon.png' },
  plugins: [
    ['expo-router', { sitemap: false }],
    ['expo-font', { fonts: TYPEFACES }],
    'expo-secure-store',
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-splash-screen', { image: './assets/splash.png', backgroundColor: '#FFFFFF' }],
    ['expo-notifications', { icon: './assets/notification-icon.png', color: '#0F2419' }],
    [
      'expo-camera',
      {
        cameraPermission: 'ZUVO scans check-in codes with the camera.',
        recordAudioAndroid: false,
      },
    ],
    [
      'expo-location',
      { locationWhenInUsePermission: 'ZUVO shows places near you and checks you in on site.' },
    ],
  ],
  experiments: { typedRoutes: true, reactCompiler: true },
}

/** Android tells only about the apps that are named here: invitations go out through WhatsApp. */
const withWhatsApp = (project: ExpoConfig) =>
  withAndroidManifest(project, (manifest) => {
    const [known] = manifest.modResults.manifest.queries
    known?.intent?.push({
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': 'whatsapp' } }],
    })
    return manifest
  })

/**
 * Whoever asks for the camera needs one that focuses, says Android, and the Play Store shows the app to
 * no other phone. Here all that a camera does can also be done without one.
 */
const withOptionalCamera = (project: ExpoConfig) =>
  withAndroidManifest(project, (manifest) => {
    const features = (manifest.modResults.manifest['uses-feature'] ??= [])
    for (const camera of ['android.hardware.camera', 'android.hardware.camera.autofocus']) {
      features.push({ $: { 'android:name': camera, 'android:required': 'false' } })
    }
    return manifest
  })

/**
 * When the line breaks before an answer, Android's HTTP client sends the request again by itself, and
 * somebody has paid twice. It doesn't once a body says that it can be sent only one time. What only
 * reads has none, and is still tried again.
 */
const SENT_ONCE = `
    OkHttpClientProvider.setOkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder(this)
        .addInterceptor { chain ->
          val request = chain.request()
          val once = request.body?.let { body ->
            object : RequestBody() {
              override fun contentType() = body.contentType()
              override fun contentLength() = body.contentLength()
              override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
              override fun isOneShot() = true
            }
          }
          chain.proceed(request.newBuilder().method(request.method, once).build())
        }
        .build()
    }`

const IMPORTS = `
import com.facebook.react.modules.network.OkHttpClientProvider
import okhttp3.RequestBody
import okio.BufferedSink`

const withRequestsSentOnce = (project: ExpoConfig) =>
  withMainApplication(project, (application) => {
    const addAfter = (line: string, more: string) => {
      const { contents } = application.modResults
      if (!contents.includes(line)) throw new Error(`MainApplication has no “${line}” any more.`)
      application.modResults.contents = contents.replace(line, line + more)
    }
    addAfter('import android.content.res.Configuration\n', IMPORTS)
    addAfter('super.onCreate()', SENT_ONCE)
    return application
  })

export default withRequestsSentOnce(withOptionalCamera(withWhatsApp(config)))
