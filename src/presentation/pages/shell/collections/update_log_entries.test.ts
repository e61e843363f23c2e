import { expect, test } from 'vitest'
import { entryOfNote } from './update_log_entries'

test.each([
  [
    { version: '1.2.0', published_at: '2026-08-11T10:00:00', content: '修复问题\n- 新增 A\n  - 优化 B\r\n-无空格' },
    { version: 'v1.2.0', date: '2026/08/11', lines: ['新增 A', '优化 B'] },
  ],
  [
    { version: 2, published_at: '2026-08-11 01:00:00+08:00', content: '修复问题', summary: '小改进' },
    { version: 'v2', date: '2026/08/10', lines: ['小改进'] },
  ],
  [{ published_at: '即将' }, { version: '', date: '', lines: ['版本更新'] }],
])('a release note %j becomes an entry', (note, entry) => {
  expect(entryOfNote(note)).toEqual({ ...entry, tag: '已发布' })
})
