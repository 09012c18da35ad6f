import { expect, test } from 'vitest'
import { destinationOf } from './links'

const site = 'https://m.velmora.example'

test.each<[Parameters<typeof destinationOf>[0], string, ReturnType<typeof destinationOf>]>([
  ['tab', `${site}/hotSales?from=themeCenter`, { route: 'hotSales' }],
  ['tile', `${site}/hotSales`, { web: `${site}/hotSales` }],
  ['tab', `${site}/themeCenter?id=1%202&x=1`, { zone: '1 2' }],
  ['tab', 'pages/zone/zone?id=7', { miniProgram: 'pages/zone/zone?id=7' }],
  ['tab', 'https://other.example/pages', { miniProgram: 'https://other.example/pages' }],
  ['tab', '', undefined],
])('a %s with %j', (entry, target, destination) => expect(destinationOf(entry, target)).toEqual(destination))
