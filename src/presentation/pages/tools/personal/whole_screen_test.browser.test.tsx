import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { renderTool } from '@/presentation/testing/render_tool'

test('the colours fill the whole screen, one after the other, and then end', async () => {
  vi.spyOn(document.documentElement, 'requestFullscreen').mockResolvedValue()
  const screen = await renderTool('screen-test')
  await screen.getByRole('button', { name: '大屏检测' }).click()
  const layer = screen.getByRole('dialog', { name: '大屏检测' })
  for (const color of ['白色', '黑色', '红色', '绿色', '蓝色', '灰色']) {
    const picture = layer.getByRole('button', { name: color })
    await expect.element(picture).toBeVisible()
    expect(picture.element().getBoundingClientRect()).toMatchObject({
      x: 0,
      y: 0,
      width: innerWidth,
      height: innerHeight,
    })
    await new Promise((next) => setTimeout(next, 350))
    await picture.click()
  }
  await expect.element(layer).not.toBeInTheDocument()

  await screen.getByText('网格').click({ force: true })
  await screen.getByRole('button', { name: '大屏检测' }).click()
  await expect.element(layer).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(layer).not.toBeInTheDocument()
})
