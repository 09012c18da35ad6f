import { formatDate } from '../../src/core/values/time'
import { make, show } from './glass'

const icons = `<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2.2" stroke-linecap="round"><path d="M5 18v-2M10 18v-5M15 18v-8M20 18V6"/></svg>
<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2.2" stroke-linecap="round"><path d="M12 18h.01M9 15a4.5 4.5 0 0 1 6 0M6 11.5a9 9 0 0 1 12 0M3 8a14 14 0 0 1 18 0"/></svg>
<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2.2" stroke-linejoin="round"><path d="M5 7h12a2 2 0 0 1 2 2v1h2v4h-2v1a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V9a2 2 0 0 1 2-2z"/><path d="M7 10v4M10.5 10v4M14 10v4" stroke-linecap="round"/></svg>`

const band = make('div', 'band')

/** Time, signal and battery, above whatever the app shows there. */
export function showBand() {
  const time = make('time', '')
  const tick = () => (time.textContent = formatDate(new Date(), 'h:mm'))
  const signs = make('span', '')
  signs.innerHTML = icons
  band.append(time, signs)
  band.ariaHidden = 'true'
  show(band)
  tick()
  setInterval(tick, 5000)
}

export const setInk = (ink: 'dark' | 'light') => band.classList.toggle('light', ink === 'light')
