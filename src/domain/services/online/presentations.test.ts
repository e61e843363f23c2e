import { expect, test } from 'vitest'
import { readOutline, readTask, readTaskState, readTemplates } from './presentations'

const unavailable = (reason: string) =>
  `Exception: 来源 AI 暂时不可用（${reason}），可稍后重试，或在下方手动粘贴大纲后直接创建`

test.each([
  ['[{"id": 7, "title": "甲"}, {"id": ".x"}, {"name": "无"}]', [{ id: '7', name: '甲' }]],
  ['{"result": {"list": [{"id": "a"}]}}', [{ id: 'a', name: 'a' }]],
  ['{"data": "x"}', []],
])('templates in %s', (reply, templates) => expect(readTemplates(reply)).toEqual(templates))

test('one entry that is none spoils the list; more than twenty are too many', () => {
  expect(() => readTemplates('{"data": [{"id": "a"}, 3]}')).toThrow()
  const many = Array.from({ length: 25 }, (_, id) => ({ id }))
  expect(readTemplates(JSON.stringify({ data: many }))).toHaveLength(20)
})

test.each([
  ['# 甲\\n\n## 乙\n丙\n[SUCCESS]', '# 甲\n## 乙丙'],
  ['{"code": 200}', '{"code": 200}'],
  ['{甲', '{甲'],
  ['[SUCCESS]\n[ERROR]', new Error('Exception: 来源 AI 未返回大纲')],
  ['{"code": 500, "msg": "忙"}', new Error(unavailable('忙'))],
  ['{"code": "200"}', new Error(unavailable('服务异常'))],
])('the outline in %s', (reply, expected) => {
  if (expected instanceof Error) expect(() => readOutline(reply)).toThrow(expected.message)
  else expect(readOutline(reply)).toBe(expected)
})

test('a task is named in two ways, and says when it is done or has failed', () => {
  expect(readTask('{"code": "200", "data": {"task_id": 5}}')).toBe('5')
  expect(readTask('{"code": 200, "data": "a"}')).toBe('a')
  expect(() => readTask('{"code": 200}')).toThrow('Exception: 创建任务失败')
  expect(() => readTask('{"code": 404, "data": "a", "msg": "没有"}')).toThrow('Exception: 没有')
  expect(readTaskState('{"data": {"status": "success"}}')).toBe(true)
  expect(readTaskState('{"data": []}')).toBe(false)
  expect(() => readTaskState('{"data": {"status": "error"}}')).toThrow('Exception: 任务失败')
})
