import { expect, test } from 'vitest'
import { validateJsonSchema } from './json_schema'

test.each([
  ['1', '{"type":"integer"}', []],
  ['1.0', '{"type":"integer","maximum":0}', ['$data 大于 maximum']],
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
  [
    '{"a":{"a":{"b":1}},"x-1":2,"c":0}',
    '{"properties":{"a":{"$ref":"#"}},"patternProperties":{"^x-":{"const":3}},"additionalProperties":false}',
    ['$data.a.a.b 不允许出现', '$data.x-1 不等于 const', '$data.c 不允许出现'],
  ],
  ['[0.3,0.35]', '{"items":{"multipleOf":0.1}}', ['$data[1] 不是 multipleOf 的倍数']],
  [
    '[{"a":1},{"b":1},{}]',
    '{"items":{"minProperties":1,"if":{"required":["a"]},"then":{"required":["c"]},"else":{"required":["b"]}}}',
    ['$data[0] 缺少必填字段 c', '$data[2] 字段数小于 minProperties', '$data[2] 缺少必填字段 b'],
  ],
  [
    '[1,1]',
    '{"maxItems":1,"uniqueItems":true,"allOf":[{"minItems":3}],"anyOf":[{"type":"null"}],"oneOf":[true,true],"not":{}}',
    [
      '有重复项',
      '项数大于 maxItems',
      '项数小于 minItems',
      '应为 null',
      '应符合 oneOf 中的一项，实际符合 2 项',
      '不应符合 not',
    ].map((complaint) => `$data ${complaint}`),
  ],
  // Lists whose places differ, as each draft writes them
  [
    '[[1,"a"],["a"],[1,"a",2]]',
    '{"items":{"prefixItems":[{"type":"number"},{"type":"string"}],"items":false}}',
    ['$data[1][0] 应为 number', '$data[2][2] 不允许出现'],
  ],
  [
    '["a",2]',
    '{"items":[{"type":"string"}],"additionalItems":{"minimum":2,"exclusiveMinimum":true}}',
    ['$data[1] 不大于 exclusiveMinimum'],
  ],
  ['[1,2]', '{"contains":{"minimum":2},"minContains":2}', ['$data 符合 contains 的项数不对，实际 1 项']],
  [
    '{"a":1,"B":2}',
    '{"propertyNames":{"pattern":"^[a-z]$"},"dependentRequired":{"a":["c"]},"dependencies":{"B":{"required":["d"]}}}',
    ['$data 不允许字段名 B', '$data 缺少必填字段 d', '$data 有 a 时还必须有 c'],
  ],
  ['"18"', '{"anyOf":[{"type":"integer"},{"type":"null"}]}', ['$data 应为 integer 或 null']],
  ['"18"', '{"anyOf":[{"minLength":3},{"enum":["a"]}]}', ['$data 不符合 anyOf 中的任何一项']],
  // The only choice for an object tells what is wrong in it
  [
    '{"a":{"b":"x"}}',
    '{"properties":{"a":{"anyOf":[{"type":"null"},{"type":"object","properties":{"b":{"type":"integer"}}}]}}}',
    ['$data.a.b 应为 integer'],
  ],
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
    '{"$schema":"x","title":"t","markdownDescription":"t","$ref":"x.json","properties":{"a":{"format":"email","itmes":{}}}}'
  const { text, file } = validateJsonSchema('{"a":[1],"b":1}', schema)
  expect(text).toBe('校验通过：数据符合 Schema 约束\n未检查的约束：format、itmes、$ref')
  expect(JSON.parse(file)).toMatchObject({ valid: true, unchecked: expect.arrayContaining(['format']) })
})

test.each([
  ['1', '[]', 'Schema 必须是 JSON 对象'],
  ['1', '{a', 'JSON Schema 格式无效，位置：1'],
  ['[', '{a', 'JSON 格式无效，位置：1'],
  ['1', '{"type":["string","text"]}', '不支持的 Schema 类型：text'],
  ['1', '{"$ref":"#"}', 'Schema 中的 $ref 循环引用'],
  ['"a"', '{"pattern":"("}', 'Schema 中的 pattern 无效：('],
])('%s by %s is refused', (data, schema, message) => expect(() => validateJsonSchema(data, schema)).toThrow(message))
