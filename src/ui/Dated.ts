import { h, type FunctionalComponent } from 'vue'

/** A text that was put together elsewhere: its dates move to the next line as a whole, as `<time>` does. */
const Dated: FunctionalComponent<{ text: string }> = ({ text }) =>
  text.split(/(\d{4}-\d\d-\d\d)/).map((part, i) => (i % 2 ? h('time', part) : part))
Dated.props = ['text']
export default Dated
