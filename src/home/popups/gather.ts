import type { User } from '@/core/servers/session'
import { imageUrl, settings } from '@/core/servers/settings'
import { stored, storedText } from '@/core/phone/stored'
import { $tool } from '@/core/screens/tool'
import { fetchPopUps, hasPoppedUpToday, plainBanner, type Banner } from '@/account'
import { getBirthdayPicture, getFestivalPictures, getNewAgentPop, getWallets } from './api'

/** Whether the new shopkeeper's welcome is still open; once closed, the server isn't asked again on this phone. */
const welcome = stored<boolean>('showOpenBuildConnections', 'phone')

export async function isToBeWelcomed({ level }: User): Promise<boolean> {
  if (level !== 3) return false
  const known = welcome.get()
  if (known !== undefined) return known === true
  const open = await getNewAgentPop()
  welcome.set(open)
  return open
}
export const endWelcome = () => welcome.set(false)

/** The wallet is offered once on each phone. */
const walletOffered = storedText('bindingCommunication', 'phone')
const wallet = '余额钱包'
export function noteWalletOffer(popUps: Banner[]) {
  if (popUps.some(({ name }) => name === wallet)) walletOffered.set('1')
}

async function walletOffer({ level }: User): Promise<Banner[]> {
  if (level !== 3 || walletOffered.get()) return []
  const wallets = await getWallets()
  if (Number(wallets?.parent) !== 3 || Number(wallets?.my) === 3) return []
  return [{ name: wallet, url: imageUrl('newIcon/upgradeWalletDialog.png'), hrefUrl: `${settings.sites[0]}/addTonly` }]
}

/** Greetings do without a picture that can't be had. */
const greeting = (pictures: Promise<string | string[] | null>) =>
  pictures.then(
    (found) => [found ?? []].flat().filter(Boolean).map(plainBanner),
    (error): Banner[] => {
      $tool.showFailure(error)
      return []
    },
  )

/** What may pop up over the home page, in its order. Rejects when the platform's own pop-ups can't be had. */
export async function gatherPopUps(user: User): Promise<Banner[]> {
  const greetings = hasPoppedUpToday() ? [] : [greeting(getBirthdayPicture()), greeting(getFestivalPictures())]
  const [offers, platform, ...rest] = await Promise.all([walletOffer(user), fetchPopUps(10), ...greetings])
  const { toFundTrusteeship, toAgreement, toPromise, toBind } = user
  return toFundTrusteeship || toAgreement || toPromise || toBind ? [] : [...offers, ...rest.flat(), ...platform]
}
