/*
 * Resolves chains of relations to a title, then asks what that relative calls the user. The
 * reverse lookup gets only the title, not the chain, so each row tests both steps in turn.
 */
import { expect, test } from 'vitest'
import { copyText, type KinRelation, resolve, reverseTitleFor } from './relationship_tools'

/**
 * Must equal the constant of the same name in the module, which is not exported.
 */
const unclear = '需结合双方性别与长幼关系判断'

test.each([
  ['father father', '爷爷 / 祖父', '孙子', '孙女'],
  ['father olderBrother', '伯父 / 大伯', '侄子', '侄女'],
  ['mother youngerBrother wife', '舅妈 / 舅母', '外甥', '外甥女'],
  ['youngerSister', '妹妹', '哥哥', '姐姐'],
  ['daughter husband', '女婿', '岳父', '岳母'],
  ['husband father', '公公', '儿媳', '儿媳'],
  ['husband youngerBrother', '小叔子', unclear, unclear],
  ['mother olderSister son', '表兄弟', unclear, unclear],
  ['father youngerBrother daughter', '堂姐妹', unclear, unclear],
  ['father father youngerBrother', '叔祖父 / 叔公', unclear, unclear],
  ['mother mother olderBrother', '舅外公 / 外舅公', unclear, unclear],
  ['wife youngerBrother wife', '妻弟媳 / 舅弟媳', unclear, unclear],
  ['mother husband', '爸爸 / 父亲', '儿子', '女儿'],
  ['father father father', '曾祖父', unclear, unclear],
  ['mother youngerSister daughter son', '表外甥', unclear, unclear],
  ['olderBrother daughter son', '侄外孙 / 外侄孙', unclear, unclear],
  ['husband father youngerBrother', '叔叔 / 叔父（随丈夫称呼）', unclear, unclear],
  ['wife', '妻子', '丈夫', '丈夫'],
  ['son', '儿子', '父亲', '母亲'],
])('%s is %s, who calls a man %s and a woman %s', (chain, title, ofMan, ofWoman) => {
  const result = resolve(chain.split(' ') as KinRelation[])
  expect(result).toMatchObject({ title, found: true })
  // The title ending in （随丈夫称呼） begins with 叔叔, yet is unclear, because the pattern for （随 comes
  // first in the list.
  expect([reverseTitleFor(title, true), reverseTitleFor(title, false)]).toEqual([ofMan, ofWoman])
})

test('a chain beyond the dictionary is kept', () => {
  const result = resolve(['father', 'father', 'father', 'father'])
  expect(result.found).toBe(false)
  expect(copyText(result)).toBe('我 → 父亲 → 父亲 → 父亲 → 父亲：暂未收录此关系链的常用称谓')
  // A spouse's spouse is not looked up; dropping the husband would leave the chain of a wife's
  // father.
  expect(resolve(['husband', 'wife', 'father']).found).toBe(false)
  expect(() => resolve([])).toThrow('请至少选择一层亲属关系')
})
