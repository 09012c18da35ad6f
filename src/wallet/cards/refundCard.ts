import { Failure } from '@/core/servers/http'
import { backTo } from '@/core/screens/back'
import { bringBack } from '@/core/screens/picks'
import { cardList } from '../api'
import { bare } from '@/core/values/text'

/**
 * Goes on to the application to leave the platform, with the card that was just saved for its refund. Where the card can't
 * be read again, the list of cards is next: the form would only save it once more.
 */
export async function chooseForRefund(number: string, id = '') {
  const cards = await cardList().catch((error) => {
    if (!(error instanceof Failure)) throw error
    return []
  })
  const saved = cards.find(({ bankNo }) => bankNo === bare(number))
  if (!saved) return backTo('selectCard', { id })
  await bringBack(saved, () => backTo('applyReback', { id }), 2)
}
