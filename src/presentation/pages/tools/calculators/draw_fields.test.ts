import { expect, test } from 'vitest'
import { namesIn } from './draw_fields'

test.each([
  ['张三\r\n\n 李四、王五 ', ['张三', '李四、王五']],
  ['张三、李四，王 五', ['张三', '李四', '王 五']],
  ['张三 李四', ['张三', '李四']],
  ['序号\t姓名\n1\t张三\n2\t李四', ['张三', '李四']],
  ['#接龙\n春游报名\n\n1. 张三\n2. 李四 2人', ['张三', '李四 2人']],
])('names in %j', (text, names) => {
  expect(namesIn(text)).toEqual(names)
})
