import { h } from 'vue'
import { ActionSheet } from 'vant/es/action-sheet'
import 'vant/es/action-sheet/style/index'
import { ask } from './sheet'

/** The sheet of `choose.ts`. */
export const choose = (buttons: (string | { name: string; color: string })[], description = '', name = description || '请选择') =>
  ask(-1, (layer, answer) => h(ActionSheet, {
    ...layer,
    description,
    'aria-label': name,
    actions: buttons.map((button) => (typeof button === 'string' ? { name: button } : button)),
    cancelText: '取消',
    closeOnClickAction: true,
    // else it is gone before a browser's step back asks for it, and the screen is left, too
    closeOnPopstate: false,
    onSelect: (_action: unknown, index: number) => answer(index),
  }))
