import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { ref } from 'vue'
import SearchBar from './SearchBar.vue'

test.each([['138 0000 1234', '13800001234'], ['+86 138-0000-1234', '13800001234'], ['云南 蓝莓', '云南 蓝莓'], ['250618 100538', '250618 100538']])('"%s" searches for "%s"', async (typed, words) => {
  const found: string[] = []
  const model = ref('')
  const bar = mount({ components: { SearchBar }, setup: () => ({ model, find: () => found.push(model.value) }), template: '<SearchBar v-model="model" @search="find" />' })
  await bar.get('input').setValue(typed)
  await bar.get('form').trigger('submit')
  expect(found).toEqual([words])
})
