import { expect, test } from 'vitest'
import { format } from './sql_format_tools'

const pretty = {
  mode: 'pretty',
  keywordCase: 'upper',
  removeComments: false,
  indent: '  ',
  breakTopLevelCommas: true,
} as const
const compact = { ...pretty, mode: 'compact' } as const

test.each([
  [
    "select id,name from users where status='active' order by name;",
    "SELECT id,\nname\nFROM users\nWHERE status = 'active'\nORDER BY name;",
  ],
  ['select * from (select a from t) x', 'SELECT *\nFROM (\n  SELECT a\n  FROM t) x'],
  ['a left outer join b;natural left join', 'a\nLEFT OUTER JOIN b;\n\nNATURAL\nLEFT JOIN'],
  ['where a=#{a} and b between 1 and 2', 'WHERE a = #{a}\nAND b BETWEEN 1 AND 2'],
  ['create table t(a int,b int)', 'CREATE TABLE t(\n  a int,\n  b int)'],
  ['select a -- 名称\nfrom t /* x\n */ where b=1 or c', 'SELECT a\n-- 名称\nFROM t\n/* x\n */\nWHERE b = 1\nOR c'],
])('%j gets lines', (sql, text) => {
  expect(String(format(sql, pretty).text)).toBe(text)
})

test.each([
  ["x='it''s' and y='it\\'s'", "x = 'it''s' AND y = 'it\\'s'"],
  ["like '50\\%' escape '\\'", "LIKE '50\\%' escape '\\'"],
  ['$tag$ select  $tag$,[a  b],"c  d"', '$tag$ select  $tag$, [a  b], "c  d"'],
  ["N'中文',u&'a',1e-5,.5,3.14,t . id", "N'中文', u&'a', 1e-5, .5, 3.14, t.id"],
  ['a@>b,a<@ b,n~*c,n!~c,a::int[],j->>k', 'a @> b, a <@ b, n ~* c, n !~ c, a::int[], j ->> k'],
  ['a=@id,a=:id,a=?,a=%s,a=-1,a-1,5*/* x */-1', 'a = @id, a = :id, a = ?, a = %s, a = -1, a - 1, 5 * /* x */ -1'],
  ['count(*),left(a,3),in(1),shop.order,values.x', 'count(*), left(a, 3), IN (1), shop.order, values.x'],
  ['select a--x\n,b#你\r\nfrom t', 'SELECT a --x\n, b #你\nFROM t'],
  ['set @a=@@b,c=1+@@global.d', 'SET @a = @@b, c = 1 + @@global.d'],
  ["select 'a'\n  'b','c' 'd'", "SELECT 'a'\n'b', 'c' 'd'"],
])('%j means the same on one line', (sql, text) => {
  expect(String(format(sql, compact).text)).toBe(text)
})

test('statements, tokens and comments are counted', () => {
  const sql = 'Select 1; -- done'
  expect(format(sql, pretty)).toMatchObject({ statementCount: 2, tokenCount: 4, commentCount: 1 })
  const without = { ...pretty, removeComments: true, keywordCase: 'preserve' } as const
  const { text, ...counts } = format(sql, without)
  expect([String(text), counts]).toEqual(['Select 1;', { statementCount: 1, tokenCount: 3, commentCount: 1 }])
})

test.each([
  ['delimiter $$\nbegin a; end$$\nDELIMITER ;\nb;', 'delimiter $$\nbegin a; end$$\nDELIMITER ;\nb;'],
  ['a\nGO\n\\d x\nb', 'a\nGO\n\\d x\nb'],
  ["copy t from stdin;\n1\tit's\n\\.\na;", "copy t FROM stdin;\n1\tit's\n\\.\na;"],
])('%j keeps the lines that are for other programs', (sql, text) => {
  expect(String(format(sql, compact).text)).toBe(text.replace('begin', 'BEGIN').replace('end$', 'END$'))
  expect(String(format(sql, pretty).text).replace(/\n+/g, '\n')).toContain(text.split('\n').at(-2))
})

test('operators may be defined with "#"', () => {
  const sql = 'CREATE operator # (leftarg = a, commutator = #<#); ALTER operator %# (a, b)'
  expect(String(format(sql, { ...compact, removeComments: true }).text)).toBe(sql)
})

test('what databases heed is no comment', () => {
  const sql = "/*!40101 SET x=1 */; select /*+ hint */ a /* no */ from t order by a <#> '[1]' limit 2"
  const { text } = format(sql, { ...compact, removeComments: true })
  expect(String(text)).toBe("/*!40101 SET x=1 */; SELECT /*+ hint */ a FROM t ORDER BY a <#> '[1]' LIMIT 2")
})

test.each([
  [
    'a look into a document',
    "b #>> '{a}' = 'x' AND b #> $1 AND id = 3 #> done",
    "b #>> '{a}' = 'x' AND b #> $1 AND id = 3",
  ],
  ['an operation', '(b # 4) = 0 and id = 3\nAND c', '(b # 4) = 0 and id = 3\nAND c'],
  ['the name of a column', 'serial# = 3 AND emp#no = 4', 'serial# = 3 AND emp#no = 4'],
  ['the name of a table', 'id IN (SELECT b FROM #t)', 'id IN (SELECT b FROM #t)'],
  ['nothing but a comment', 'id = 3 # done\nAND b = 4 # see a\n#b', 'id = 3 AND b = 4'],
])('of all that begins with "#" comments alone are removed: %s', (_, condition, kept) => {
  const { text } = format(`DELETE FROM t WHERE ${condition}`, { ...compact, removeComments: true })
  expect(String(text)).toBe(`DELETE FROM t WHERE ${kept}`)
})

test.each([
  [' ', '请输入 SQL 内容'],
  ['-- x', 'SQL 中没有可格式化内容'],
  ['/* x', '块注释 /* 没有闭合 */'],
  ["1)\n 'x", "引号 ' 没有闭合（第 2 行，第 2 列）"],
  ['[x', '方括号标识符没有闭合'],
  ['$a$ $b$', 'Dollar 字符串 $a$ 没有闭合'],
  ['a ]', '无法识别字符“]”'],
  ['select 金额（元） from t；', '无法识别字符“；”，这里的分号要用英文的'],
  ['1)(', '存在多余的右括号 )（第 1 行，第 2 列）'],
  ['((1)', '有 1 个左括号没有闭合（第 1 行，第 1 列）'],
])('%j is refused: %s', (sql, message) => {
  expect(() => format(sql, { ...pretty, removeComments: true })).toThrow(message)
})
