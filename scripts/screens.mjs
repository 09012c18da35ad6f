// What the code and the played world say, file by file, and every screen of the route tables.
import { readFileSync, readdirSync } from 'node:fs'
import { join } from 'node:path'

const files = (folder) =>
  readdirSync(folder, { withFileTypes: true }).flatMap((one) => {
    const path = join(folder, one.name)
    return one.isDirectory() ? files(path) : /\.(vue|ts)$/.test(one.name) && !/\.(test|d)\.ts$/.test(one.name) ? [path] : []
  })
export const read = (folder) => files(folder).map((file) => ({ file: file.replace(/\\/g, '/'), text: readFileSync(file, 'utf8') }))

export const source = read('src')
export const isTable = ({ file }) => /(routes|tabs)\.ts$/.test(file)

/** Each with its path, its name and the feature it belongs to; those whose words hold `word`, where one is given. */
export const screens = (word = '') =>
  source.filter(isTable)
    .flatMap(({ file, text }) => [...text.matchAll(/path: '([^']+)'[^\n]*?name: '([^']+)'([^\n]*)/g)].map(([, path, name, more]) => ({ path, name, folder: file.split('/')[1], isResult: more.includes('isResult: true'), isMoved: more.includes('redirect:') })))
    .filter((one) => Object.values(one).join(' ').includes(word))
