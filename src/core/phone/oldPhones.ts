// Younger built-ins that libraries call and older phones lack.
Object.hasOwn ??= (record: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(record, key)

const at = function <T>(this: ArrayLike<T>, i: number): T | undefined {
  return this[i < 0 ? this.length + Math.trunc(i) : Math.trunc(i)]
}
for (const type of [Array, String, Uint8Array])
  if (!('at' in type.prototype)) Object.defineProperty(type.prototype, 'at', { value: at, writable: true, configurable: true })
