import { afterEach } from 'vitest'
import '../public/settings.js'

// an image server without a certificate is used as it is set up
window.settings!.urlPrefix = 'http://image.test/'

// loaded late by the app; too late for a test that ends at once
await import('../src/core/screens/dialogs')

// test files share one environment
afterEach(() => localStorage.clear())
