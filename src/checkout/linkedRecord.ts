/** A record that an address carries as JSON; nothing where the address was cut off on its way. */
export function linkedRecord<T extends object>(text = ''): T | undefined {
  try {
    return (JSON.parse(text || 'null') as T | null) ?? undefined
  } catch {
    return undefined
  }
}
