import { expect, test } from 'vitest'
import { namesIn } from './draw_fields'

test.each([
  ['张三\r\n\n 李四、王五 ', ['张三', '李四、王五']],
  ['张三、李四，王 五', ['张三', '李四', '王 五']],
  ['张三、李四、王 五\n赵六，钱七；周八；\n孙九', ['张三', '李四', '王 五', '赵六', '钱七', '周八', '孙九']],
  ['张三，男\n李四，女', ['张三，男', '李四，女']],
  ['张三 李四', ['张三', '李四']],
  ['序号\t姓名\n1\t张三\n2\t李四', ['张三', '李四']],
  ['#接龙\n春游报名\n\n1. 张三\n2. 李四 2人', ['张三', '李四 2人']],
])('names in %j', (text, names) => {
  expect(namesIn(text)).toEqual(names)
})
