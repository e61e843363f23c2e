import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp } from './phone'

async function openEditor(text: string): Promise<Page> {
  const page = await openApp('/#/tool/rich-text-editor')
  await page.getByLabel('富文本内容').tap()
  await page.keyboard.press('Control+a')
  await page.keyboard.insertText(text)
  await page.keyboard.press('Control+Home')
  return page
}

const textIn = (page: Page) => page.getByLabel('富文本内容').innerText()

test('right after a selection was drawn out, it can be styled and written over', async () => {
  const page = await openEditor('一二三四五六')
  const drawOut = async () => {
    await page.evaluate(() => getSelection()?.modify('extend', 'forward', 'character'))
    await page.evaluate(() => new Promise(requestAnimationFrame))
  }
  await drawOut()
  await drawOut()
  await page.getByRole('button', { name: '粗体' }).tap()
  await page.getByRole('button', { name: '斜体' }).tap()
  await page.getByText('6 个字符 · 2 个样式标记').waitFor()
  await drawOut()
  for (const letter of '甲乙丙') await page.keyboard.insertText(letter)
  expect(await textIn(page)).toBe('甲乙丙四五六')
})

test('taking back a word that is being composed leaves the text around it alone', async () => {
  const page = await openEditor('一二三四五六')
  const devTools = await page.context().newCDPSession(page)
  const compose = () => devTools.send('Input.imeSetComposition', { text: 'ling', selectionStart: 4, selectionEnd: 4 })
  await compose()
  await page.getByRole('button', { name: '撤销' }).tap()
  await compose()
  await page.keyboard.insertText('零')
  expect(await textIn(page)).toBe('零一二三四五六')
})

test('a link can be set while the keyboard is open', async () => {
  const page = await openEditor('一二三四五六')
  await page.keyboard.press('Control+a')
  await page.evaluate(() => {
    Object.defineProperty(window.visualViewport, 'height', { get: () => 400 })
    window.visualViewport?.dispatchEvent(new Event('resize'))
  })
  await page.getByRole('button', { name: '链接' }).tap()
  const apply = await page.getByRole('button', { name: '应用' }).boundingBox()
  expect(apply?.y).toBeLessThan(300)
  await page.keyboard.type('a.example\n')
  await page.getByText('6 个字符 · 1 个样式标记').waitFor()
  await page.keyboard.insertText('甲')
  expect(await textIn(page)).toBe('甲')
})
