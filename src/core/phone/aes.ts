import { ecb } from '@noble/ciphers/aes.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js'

/** Opens what the server encrypted (AES-128, ECB; hexadecimal text); "" when it can't be opened. */
export function decrypt(text: string, passPhrase: string): string {
  try {
    const key = sha1(utf8ToBytes(passPhrase)).slice(0, 16)
    return new TextDecoder('utf-8', { fatal: true }).decode(ecb(key).decrypt(hexToBytes(text)))
  } catch {
    return ''
  }
}
