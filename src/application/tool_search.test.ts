import { expect, test } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { websiteOf } from '@/data/datasources/websites'
import { searchTools, searchWebsites, similarTools } from './tool_search'

const search = (query: string) => searchTools(ToolRegistry.visible(), query).map((tool) => tool.title)

test.each([
  ['去重', '文本行处理中心'],
  ['json', 'JSON格式化'],
  ['ｊｓｏｎ', 'JSON格式化'],
  ['二维码', '二维码生成中心'],
  ['压缩图片', '图片压缩'],
  ['pdf', 'PDF 合并'],
  ['汇率', '汇率换算'],
  ['MD5', '哈希摘要中心'],
  ['番茄钟', '番茄专注'],
  ['计算器', '科学计算器'],
  ['base64', 'Base 编码中心'],
  ['木鱼', '功德木鱼'],
  ['两步验证', 'TOTP 动态验证码'],
  ['打折', '折扣与利润计算器'],
  ['解方程', '一元二次方程计算器'],
  ['压缩包', 'ZIP 内容预览器'],
  // Only members of the centres know these words.
  ['胎压', '单位换算中心'],
  ['公斤', '单位换算中心'],
  ['去空格', '文本行处理中心'],
  ['子网掩码', 'IP 与子网中心'],
])('people who type "%s" find %s', (query, title) => {
  expect(search(query)).toContain(title)
})

test('results keep the order of the list and need the query letter by letter', () => {
  const tools = ToolRegistry.visible()
  const found = searchTools(tools, 'PDF')
  expect(found.length).toBeGreaterThan(5)
  expect(found).toEqual(tools.filter((tool) => found.includes(tool)))
  expect(search('pdf 合并')).toEqual(['PDF 合并'])
  expect(search('合并 pdf')).toEqual([])
})

test.each([
  ['旋转视频', '视频旋转'],
  ['视频转gif', '视频转 GIF'],
  ['WORD转PDF', 'PDF转Word'],
  ['算房贷', '房贷计算器'],
  ['厘米换英寸', '长度单位换算'],
  ['退休金能领多少', '养老保险计算'],
  ['正则匹配手机号', '正则表达式中心'],
  ['舅舅的儿子叫什么', '亲戚关系计算'],
  ['手机照片太大发不出去', '图片压缩'],
  ['晚饭吃啥', '幸运转盘'],
  // Many tools know the words for looking up and making something.
  ['快递查询', undefined],
  ['生成', undefined],
  ['打车', undefined],
  ['找工作', undefined],
  ['?!', undefined],
])('what comes closest to "%s" is %s', (phrase, title) => {
  expect(similarTools(ToolRegistry.visible(), phrase)[0]?.title).toBe(title)
})

test('websites are found by name, description and category', () => {
  const website = (id: string, name: string, description: string, category: string) =>
    websiteOf({ id, name, description, category, url: 'https://example.com' })
  const websites = [
    website('a', 'Icons 图库', '免费图标', '设计素材'),
    website('b', '文档', '写作与 ICONS', '办公效率'),
    website('c', '课程', '公开课', '学习资源'),
  ]
  const found = (query: string) => searchWebsites(websites, query).map(({ id }) => id)
  expect([found('icons'), found('学习'), found('example')]).toEqual([['a', 'b'], ['c'], []])
})
