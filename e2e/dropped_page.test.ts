import type { Locator, Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp, signIn } from './phone'

/** What the phone does to a page in the background, and the user who opens the tool again. */
async function drop(page: Page): Promise<Page> {
  const address = page.url()
  const next = await page.context().newPage()
  const devTools = await page.context().newCDPSession(page)
  const crashed = page.waitForEvent('crash')
  devTools.send('Page.crash').catch(() => {})
  await crashed
  await next.goto(address)
  return next
}

/** Nobody taps on something within a moment of seeing it: the app takes that for the second half of a double tap. */
async function tapLater(target: Locator): Promise<void> {
  await target.waitFor()
  await target.page().waitForTimeout(400)
  await target.tap()
}

/** Goes back to the home page and opens the tool anew. */
async function leave(page: Page): Promise<void> {
  const address = page.url()
  await tapLater(page.getByLabel('返回'))
  await page.waitForURL((url) => !url.hash.includes('/tool/'))
  await page.goto(address)
}

test.each([
  ['markdown-editor', '编辑器', ['清空', '清空']],
  // Here it can be undone.
  ['rich-text-editor', '富文本内容', ['清空']],
])('what was written in %s is there again until it is cleared', async (tool, field, clearing) => {
  const textIn = (page: Page) => page.getByRole('textbox', { name: field })
  const write = async (page: Page, text: string) => {
    await textIn(page).tap()
    await page.keyboard.press('Control+a')
    await page.keyboard.insertText(text)
  }
  const first = await openApp(`/#/tool/${tool}`)
  await write(first, '买菜\n洗衣')
  await first.reload()
  expect(await textIn(first).innerText()).toBe('买菜\n洗衣')
  await first.waitForTimeout(500)
  const page = await drop(first)
  expect(await textIn(page).innerText()).toBe('买菜\n洗衣')

  const other = await page.context().newPage()
  await other.goto(page.url())
  await write(other, '另一页')
  await Promise.all([page.reload(), other.reload()])
  expect(await textIn(page).innerText()).toBe('买菜\n洗衣')
  expect(await textIn(other).innerText()).toBe('另一页')

  await page.bringToFront()
  await leave(page)
  expect(await textIn(page).innerText()).toBe('买菜\n洗衣')
  for (const name of clearing) await tapLater(page.getByRole('button', { name }).last())
  await leave(page)
  expect(await textIn(page).innerText()).not.toContain('买菜')
})

test('a match goes on after a reload, and begins anew with the page, which asks first', async () => {
  const page = await openApp('/#/tool/scoreboard')
  await page.getByLabel('主队加 1 分').tap()
  await page.reload()
  await page.getByText('主队 1 : 0 客队').waitFor()
  await tapLater(page.getByLabel('返回'))
  await tapLater(page.getByRole('button', { name: '离开' }))
  await page.waitForURL((url) => !url.hash.includes('/tool/'))
  await page.goto('/#/tool/scoreboard')
  await page.getByText('主队 0 : 0 客队').waitFor()
})

test.each([
  ['countdown', '开始倒计时', '暂停'],
  ['pomodoro-focus', '开始专注', '暂停专注'],
])('the running %s goes on after a reload, and ends only for those who say so', async (tool, start, pause) => {
  const page = await openApp(`/#/tool/${tool}`)
  await page.getByRole('button', { name: start }).tap()
  await signIn(page, tool)
  const running = page.getByRole('button', { name: pause })
  await running.waitFor()
  await page.reload()
  await running.waitFor()
  await tapLater(page.getByLabel('返回'))
  await tapLater(page.getByRole('button', { name: '留下' }))
  await running.waitFor()
  await tapLater(page.getByLabel('返回'))
  await tapLater(page.getByRole('button', { name: '离开' }))
  await page.waitForURL((url) => !url.hash.includes('/tool/'))
})

test('what was typed for the ledger is there again after a reload', async () => {
  const page = await openApp('/#/tool/simple-ledger')
  await page.getByText('收入', { exact: true }).click()
  await page.getByLabel('金额（元）').fill('77')
  await page.reload()
  await expect.poll(() => page.getByLabel('金额（元）').inputValue()).toBe('77')
  await page.getByText('工资').waitFor()
})

test.each([
  ['competition-grouping', '名单'],
  ['random-lottery', '名单'],
  ['qr-code-generator', '文本、网址或联系方式'],
])('what was typed in %s is there again after a reload, and gone with the page', async (tool, label) => {
  const page = await openApp(`/#/tool/${tool}`)
  const field = page.getByRole('textbox', { name: label })
  const start = await field.inputValue()
  await field.fill('张伟\n王芳')
  await page.reload()
  await expect.poll(() => field.inputValue()).toBe('张伟\n王芳')
  await leave(page)
  expect(await field.inputValue()).toBe(start)
})

test.each([
  ['calendar', '公历日期', '1958-07-31', '戊戌年（狗）六月十五'],
  ['timestamp-converter', '选择日期时间', '2026-08-03T19:30', '2026-08-03 11:30:00.000 UTC'],
])('the date that was chosen in %s is there again after a reload', async (tool, label, date, shown) => {
  const page = await openApp(`/#/tool/${tool}`)
  await page.getByLabel(label).fill(date)
  await page.getByText(shown).waitFor()
  await page.reload()
  await page.getByText(shown).waitFor()
  expect(await page.getByLabel(label).inputValue()).toBe(date)
})

test.each([
  ['text-statistics', '输入文本', '中文字符2'],
  ['url-extractor', '来源文本', '没有找到网址'],
])('what %s tells of a text while it is typed stands beside it after a reload', async (tool, label, shown) => {
  const page = await openApp(`/#/tool/${tool}`)
  await page.getByRole('textbox', { name: label }).fill('买菜')
  await page.getByText(shown).waitFor()
  await page.reload()
  await page.getByText(shown).waitFor()
})

test('a colour game goes on after a reload', async () => {
  const page = await openApp('/#/tool/color-recognition-game')
  await signIn(page, 'player')
  const cells = page.getByRole('button', { name: /颜色方块/ })
  await cells.first().waitFor()
  const colours = await cells.evaluateAll((all) => all.map((cell) => cell.style.background))
  await tapLater(cells.nth(colours.findIndex((one) => colours.indexOf(one) === colours.lastIndexOf(one))))
  const score = page.getByTestId('color-score')
  await expect.poll(() => score.innerText()).toBe('1')
  await page.reload()
  expect(await score.innerText()).toBe('1')
})

test.each([
  ['random-lottery', '开始抽奖', '第 1 位'],
  ['competition-grouping', '开始计算', '随机种子'],
  ['random-number', '生成随机数', '共 1 个结果'],
])('what %s has drawn is there again after a reload', async (tool, draw, shown) => {
  const page = await openApp(`/#/tool/${tool}`)
  const names = page.getByRole('textbox', { name: '名单' })
  if (tool !== 'random-number') await names.fill(Array.from({ length: 40 }, (_, at) => `同学${at}`).join('\n'))
  await page.getByRole('button', { name: draw }).tap()
  await signIn(page, tool)
  await page.getByText(shown, { exact: true }).waitFor()
  const result = page.locator('[data-result]')
  const drawn = await result.innerText()
  await page.reload()
  await page.getByText(shown, { exact: true }).waitFor()
  expect(await result.innerText()).toBe(drawn)
})

test('a text is there again after a reload and after a way back, without what is secret', async () => {
  const page = await openApp('/#/tool/aes-converter')
  const text = page.locator('[contenteditable=true]').first()
  await text.fill('买菜')
  await page.getByLabel('密码', { exact: true }).fill('correct horse')
  await page.reload()
  await expect.poll(() => text.innerText()).toContain('买菜')
  expect(await page.getByLabel('密码', { exact: true }).inputValue()).toBe('')
  await leave(page)
  await expect.poll(() => text.innerText()).toContain('买菜')
})

test('a drawing outlives the dropped page, and is lost only to those who say so', async () => {
  const first = await openApp('/#/tool/drawing-board')
  await first.getByRole('img', { name: '画板' }).tap()
  await first.waitForTimeout(500)
  const page = await drop(first)
  const undo = page.getByRole('button', { name: '撤销' })
  await expect.poll(() => undo.isEnabled()).toBe(true)
  await tapLater(page.getByLabel('返回'))
  await tapLater(page.getByRole('button', { name: '离开' }))
  await page.waitForURL((url) => !url.hash.includes('/tool/'))
  await page.goto('/#/tool/drawing-board')
  expect(await undo.isEnabled()).toBe(false)
})

test('below a reloaded page lie those that it was opened from, with what was typed', async () => {
  const page = await openApp('/#/?tab=tools')
  const library = page.getByRole('heading', { name: '工具库' })
  // An address that is entered before the app runs takes the place of the first one.
  await library.waitFor()
  await page.evaluate(() => location.assign('#/search'))
  const search = page.getByPlaceholder('搜索工具、网站或关键词')
  await search.fill('文本行处理')
  await tapLater(page.getByRole('button', { name: '文本行处理中心' }))
  await tapLater(page.getByRole('button', { name: '文本行排序' }))
  await page.locator('[contenteditable=true]').first().fill('买菜')
  await tapLater(page.getByRole('button', { name: '开始排序' }))
  await page.getByRole('button', { name: '账号密码' }).waitFor()
  await page.reload()
  await signIn(page, 'reloader')
  await expect.poll(() => page.locator('[contenteditable=true]').first().innerText()).toContain('买菜')
  await page.waitForTimeout(400)
  await page.goBack()
  await page.getByRole('heading', { name: '文本行处理中心' }).waitFor()
  await page.waitForTimeout(400)
  await page.goBack()
  await expect.poll(() => search.inputValue()).toBe('文本行处理')
  await page.waitForTimeout(400)
  await page.goBack()
  await library.waitFor()
})
