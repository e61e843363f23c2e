import { expect, test } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { websiteOf } from '@/data/datasources/websites'
import { similarTools } from './similar_tools'
import { searchTools, searchWebsites } from './tool_search'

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
  ['计分板', '记分牌'],
  // Only members of the centres know these words.
  ['胎压', '单位换算中心'],
  ['公斤', '单位换算中心'],
  ['去空格', '文本行处理中心'],
  ['子网掩码', 'IP 与子网中心'],
])('people who type "%s" find %s', (query, title) => {
  expect(search(query)).toContain(title)
})

test('tools with the query in their title come first, in the order of the list', () => {
  const tools = ToolRegistry.visible()
  const found = searchTools(tools, 'PDF')
  const named = tools.filter(({ title }) => title.startsWith('PDF'))
  expect(found.slice(0, named.length)).toEqual(named)
  expect(found.length).toBeGreaterThan(named.length)
  expect(search('单位换算')[0]).toBe('单位换算中心')
})

test.each([
  ['pdf合并', ['PDF 合并']],
  ['P D F 合并', ['PDF 合并']],
  ['useragent', ['User Agent 工具']],
  // Latin words are found by their beginning.
  ['ai', ['图片AI去水印']],
  ['gent', []],
])('"%s" finds %o, whatever its blanks', (query, titles) => {
  expect(search(query)).toEqual(titles)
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
  ['两个日期隔几天', '日期间隔计算'],
  ['距离高考还有几天', '纪念日管理'],
  // Pinyin, its initials, and characters that sound like the right ones.
  ['fangdai', '房贷计算器'],
  ['shengao', 'BMI 计算'],
  ['pdfhebing', 'PDF 合并'],
  ['wenben duibi', '文本对比'],
  ['tpys', '图片压缩'],
  ['jsq', '科学计算器'],
  ['放大境', '放大镜'],
  ['压所图片', '图片压缩'],
  ['计蒜器', '科学计算器'],
  // 一升 and 工作日计算 sound like them.
  ['医生', undefined],
  ['日记', undefined],
  // No tool does it.
  ['大写金额', undefined],
  ['录音转文字', undefined],
  // Many tools know the words for looking up and making something.
  ['快递查询', undefined],
  ['帮我生成', undefined],
  ['打车', undefined],
  ['找工作', undefined],
  ['?!', undefined],
  // Slips of fast fingers.
  ['excle', 'Excel 转 JSON'],
  ['exel', 'Excel 转 JSON'],
  ['pfd合并', 'PDF 合并'],
  ['tupain yasuo', '图片压缩'],
  ['erweim', '二维码扫描'],
])('what comes closest to "%s" is %s', (phrase, title) => {
  expect(similarTools(ToolRegistry.visible(), phrase)[0]?.title).toBe(title)
})

test('new tools change nothing for phrases that have nothing in common with them', () => {
  const tools = ToolRegistry.visible()
  const more = tools.slice(0, 40).map((tool) => ({ ...tool, id: `new-${tool.id}`, title: '齉齉', category: '' }))
  expect(similarTools([...tools, ...more], '帮我生成')).toEqual([])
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
