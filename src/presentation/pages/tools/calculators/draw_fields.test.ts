import { expect, test } from 'vitest'
import { namesIn } from './draw_fields'

test.each([
  ['张三\r\n\n 李四、王五 ', ['张三', '李四、王五']],
  ['张三、李四，王 五', ['张三', '李四', '王 五']],
  ['张三 李四', ['张三', '李四']],
])('names in %j', (text, names) => {
  expect(namesIn(text)).toEqual(names)
})
