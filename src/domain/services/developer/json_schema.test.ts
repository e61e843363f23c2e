import { expect, test } from 'vitest'
import { validateJsonSchema } from './json_schema'

test.each([
  ['1', '{"type":"integer"}', []],
  ['1.0', '{"type":"integer","maximum":0}', ['$data 应为 integer']],
  ['1', '{"type":"number","minimum":1.0,"maximum":1,"enum":[2,1.0]}', []],
  ['9007199254740993', '{"maximum":9007199254740992}', ['$data 大于 maximum']],
  [
    '{"id":5,"tags":["a",1]}',
    '{"type":"object","required":["id","name"],"properties":{"id":{"type":"string","minLength":3},"tags":{"items":{"type":"string"}},"x":{"type":"null"}}}',
    ['$data 缺少必填字段 name', '$data.id 应为 string', '$data.tags[1] 应为 string'],
  ],
  [
    '"a😀"',
    '{"minLength":3,"maxLength":1,"pattern":"^b"}',
    ['$data 长度小于 minLength', '$data 长度大于 maxLength', '$data 不符合 pattern'],
  ],
  ['"abc"', '{"pattern":"b","enum":["abc"],"minimum":5}', []],
  ['[[{"a":[1]}],[]]', '{"items":{"enum":[[{"a":[1.0]}],null]}}', ['$data[1] 不在允许值中']],
  ['[null,1]', '{"items":{"type":["string","null"]}}', ['$data[1] 应为 string 或 null']],
])('%s by %s', (data, schema, errors) => {
  const { text, file } = validateJsonSchema(data, schema)
  expect(JSON.parse(file)).toEqual({ valid: errors.length === 0, errors })
  expect(text).toBe(
    errors.length > 0
      ? [`校验未通过，共 ${errors.length} 个问题：`, ...errors.map((error) => `· ${error}`)].join('\n')
      : '校验通过：数据符合 Schema 约束',
  )
})

test('constraints that are not checked are named', () => {
  const schema =
    '{"$schema":"x","title":"t","additionalProperties":false,"properties":{"a":{"format":"email","items":[{}]},"b":false}}'
  const { text, file } = validateJsonSchema('{"a":[1],"b":1}', schema)
  expect(text).toBe('校验通过：数据符合 Schema 约束\n未检查的约束：additionalProperties、format、items、properties')
  expect(JSON.parse(file)).toMatchObject({ valid: true, unchecked: expect.arrayContaining(['format']) })
})

test.each([
  ['1', '[]', 'Schema 必须是 JSON 对象'],
  ['1', '{a', 'JSON Schema 格式无效，位置：1'],
  ['[', '{a', 'JSON 格式无效，位置：1'],
  ['1', '{"type":["string","text"]}', '不支持的 Schema 类型：text'],
  ['"a"', '{"pattern":"("}', 'Schema 中的 pattern 无效：('],
])('%s by %s is refused', (data, schema, message) => expect(() => validateJsonSchema(data, schema)).toThrow(message))
