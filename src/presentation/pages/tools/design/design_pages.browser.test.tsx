import { expect, test } from 'vitest'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { renderTool } from '@/presentation/testing/render_tool'

test('the preview wears what is copied, and an unreadable colour is never copied', async () => {
  const screen = await renderTool('box-shadow-generator')
  const code = (text: string | RegExp) => screen.getByText(text)
  await expect.element(code('box-shadow: 0px 8px 24px 0px rgba(22, 119, 255, 0.18);')).toBeVisible()
  await screen.getByLabelText('内阴影').click()
  await expect.element(code(/^box-shadow: inset 0px/)).toBeVisible()
  const worn = () => getComputedStyle(screen.getByText('Preview').element()).boxShadow
  expect(worn()).toBe('rgba(22, 119, 255, 0.18) 0px 8px 24px 0px inset')
  const typed = screen.getByLabelText('阴影颜色', { exact: true })
  await typed.fill('abc')
  await expect.element(screen.getByLabelText('选择阴影颜色')).toHaveValue('#aabbcc')
  await typed.fill('red; background: url(x)')
  await expect.element(code('/* 请输入有效的 HEX 颜色 */')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '复制 CSS' }).last()).toBeDisabled()
  expect(worn()).toContain('inset')
})

test('a step that gives no CSS says why', async () => {
  const screen = await renderTool('type-scale-generator')
  await expect.element(screen.getByText(/--font-size-8: 30.52px;/)).toBeVisible()
  await screen.getByRole('slider', { name: '参数 A' }).fill('0')
  await expect.element(screen.getByText('基准字号需大于 0，比例需大于 1')).toBeVisible()
})

test('favourite colours stay', async () => {
  await LocalToolStateStore.write('vantor_color_palette_settings', '{"favorites":["#FFB7C5"]}')
  const screen = await renderTool('color-palette')
  await screen.getByRole('button', { name: '收藏颜色：珊瑚红' }).click()
  await expect.element(screen.getByText('收藏 2')).toBeVisible()
  await expect
    .poll(() => LocalToolStateStore.read('vantor_color_palette_settings'))
    .toBe('{"favorites":["#FFB7C5","#FF7F50"]}')
  await screen.getByText('收藏 2').click()
  await screen.getByRole('button', { name: /^珊瑚红/ }).click()
  await expect.element(screen.getByLabelText('基础 HEX', { exact: true })).toHaveValue('#FF7F50')
  await expect.element(screen.getByText('3 #FF7F50')).toBeInViewport()
})

test('a label that names the size goes on naming it, another one stays', async () => {
  const screen = await renderTool('placeholder-image-generator')
  const label = screen.getByLabelText('显示文字')
  await screen.getByLabelText('宽度 px').fill('800')
  await expect.element(label).toHaveValue('800 × 630')
  await label.fill('首页')
  await screen.getByLabelText('高度 px').fill('400')
  await expect.element(label).toHaveValue('首页')
})

test('a made picture belongs to the settings that are shown', async () => {
  const screen = await renderTool('solid-color-generator')
  await screen.getByRole('button', { name: '生成 PNG' }).click()
  await expect.element(screen.getByText('已生成 1080 × 1080 PNG 图片')).toBeVisible()
  await screen.getByLabelText('宽度 px').fill('8.5')
  await screen.getByRole('button', { name: '生成 PNG' }).click()
  await expect.element(screen.getByText('请输入有效的整数宽高')).toBeVisible()
  await screen.getByLabelText('宽度 px').fill('4096')
  await screen.getByLabelText('高度 px').fill('4000')
  await screen.getByRole('button', { name: '生成 PNG' }).click()
  await expect.element(screen.getByText(/总像素不超过 1600 万/)).toBeVisible()
  await screen.getByRole('button', { name: '#13A36D' }).click()
  await screen.getByRole('button', { name: '方形 1080' }).click()
  await screen.getByRole('button', { name: '生成 PNG' }).click()
  await screen.getByRole('button', { name: '导出 PNG' }).click()
  await expect.element(screen.getByText(/solid-13A36D-1080x1080.png/).first()).toBeVisible()
})

test('an SVG is shown and saved as an image', async () => {
  const screen = await renderTool('svg-preview')
  await screen.getByRole('button', { name: '更新预览' }).click()
  await expect.element(screen.getByRole('img', { name: 'SVG 预览' })).toBeVisible()
  await screen.getByRole('textbox', { name: '源代码' }).fill('<svg><script>alert(1)</script></svg>')
  await expect.element(screen.getByRole('img', { name: 'SVG 预览' })).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '导出 PNG' }).click()
  await expect.element(screen.getByText('为保证本地预览安全，不支持 <script> 节点')).toBeVisible()
  await screen.getByLabelText('宽度 px').fill('5000')
  await screen
    .getByRole('textbox', { name: '源代码' })
    .fill('<svg viewBox="0 0 9 9"><foreignObject width="9" height="9"/></svg>')
  await screen.getByRole('button', { name: '导出 PNG' }).click()
  await expect.element(screen.getByText('PNG 宽高需在 1–4096，且总像素不超过 1600 万')).toBeVisible()
  await screen.getByLabelText('宽度 px').fill('1280')
  await screen.getByRole('button', { name: '导出 PNG' }).click()
  await expect.element(screen.getByText(/tessel-svg-1280x720.png/).first()).toBeVisible()
})

test('a long press on a traditional colour copies it, a tap chooses it', async () => {
  const screen = await renderTool('color-atlas')
  const tile = screen.getByRole('button', { name: '青骊 #422517' })
  await tile.click({ button: 'right' })
  await expect.element(screen.getByText('已复制 #422517')).toBeInTheDocument()
  await tile.click()
  await expect.element(screen.getByRole('button', { name: '复制 #422517' })).toBeVisible()
  await screen.getByRole('button', { name: '收藏颜色' }).click()
  await expect.poll(() => LocalToolStateStore.read('tessel_color_atlas_favorites')).toBe('["青骊"]')
})

test('iPhones tell of no long press, and a finger that rests on a colour copies it there too', async () => {
  const screen = await renderTool('color-atlas')
  const target = screen.getByRole('button', { name: '青骊 #422517' }).element()
  const finger = new Touch({ identifier: 1, target })
  target.dispatchEvent(new TouchEvent('touchstart', { touches: [finger], bubbles: true }))
  await new Promise((rested) => setTimeout(rested, 520))
  target.dispatchEvent(new TouchEvent('touchend', { bubbles: true }))
  await expect.element(screen.getByText('已复制 #422517')).toBeInTheDocument()
})
