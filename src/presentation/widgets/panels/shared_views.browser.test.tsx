import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { Slider } from '@/presentation/widgets/fields/slider'
import { KeyboardDismissOverlay, KeyboardTools } from '@/presentation/widgets/pages/keyboard_dismiss_overlay'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

test('a text shrinks to the room beside its neighbours and follows it', async () => {
  const row = (width: number) => (
    <div style={{ display: 'flex', width, fontSize: 20 }}>
      <AutoFitText text="八个字的一行标题" minFontSize={9} />
    </div>
  )
  const screen = await render(row(120))
  const size = () => Number.parseFloat(getComputedStyle(screen.getByText('八个字的一行标题').element()).fontSize)
  await expect.poll(size).toBeCloseTo(14.9)
  await screen.rerender(row(400))
  await expect.poll(size).toBe(20)
})

test('a result can be copied once there is one, however long it is', async () => {
  const onCopy = vi.fn()
  const panel = (value: string) => (
    <ToolResultPanel title="结果" value={value} placeholder="还没有结果" onCopy={onCopy} />
  )
  const screen = await render(panel(''))
  const copy = screen.getByRole('button', { name: '复制结果' })
  await expect.element(screen.getByText('还没有结果')).toBeVisible()
  await expect.element(copy).toBeDisabled()

  const long = '很长的一行\n'.repeat(200_000)
  await screen.rerender(panel(long))
  await expect.element(screen.getByLabelText('结果', { exact: true })).toHaveTextContent('很长的一行')
  expect(document.querySelectorAll('.cm-line').length).toBeLessThan(500)
  await copy.click()
  expect(onCopy).toHaveBeenCalledWith(long)
})

test('a long result that follows another out of sight is not drawn whole', async () => {
  const panel = (value: string) => (
    <div style={{ paddingTop: 5000 }}>
      <ToolResultPanel title="结果" value={value} />
    </div>
  )
  const screen = await render(panel('第一个\n'.repeat(20_000)))
  await expect.element(screen.getByLabelText('结果', { exact: true })).toHaveTextContent('第一个')
  await screen.rerender(panel('第二个\n'.repeat(20_000)))
  await expect.element(screen.getByLabelText('结果', { exact: true })).toHaveTextContent('第二个')
  expect(document.querySelectorAll('.cm-line').length).toBeLessThan(500)
})

test('the on-screen keyboard brings a bar with the tools of the text, which closes it', async () => {
  const screen = await render(
    <KeyboardDismissOverlay>
      <input aria-label="金额" />
      <KeyboardTools editing>
        <p>工具</p>
      </KeyboardTools>
    </KeyboardDismissOverlay>,
  )
  const field = screen.getByLabelText('金额')
  await field.click()
  expect(screen.getByText('完成').query()).toBeNull()

  const height = vi.spyOn(VisualViewport.prototype, 'height', 'get').mockReturnValue(400)
  window.visualViewport?.dispatchEvent(new Event('resize'))
  await expect.poll(() => screen.getByText('工具').element().getBoundingClientRect().bottom).toBeLessThanOrEqual(400)
  await screen.getByText('完成').click()
  await expect.element(field).not.toHaveFocus()
  height.mockRestore()
})

function Seconds() {
  const [value, setValue] = useState(8)
  return <Slider label="秒" {...{ value, min: 0, max: 10 }} onChange={setValue} />
}

test('a slider follows a tap and a sliding finger, but not one that scrolls the page', async () => {
  const slider = (await render(<Seconds />)).getByRole('slider')
  const point = (type: string, clientX: number, clientY: number) =>
    slider.element().dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'touch', clientX, clientY }))
  point('pointerdown', 100, 100)
  await slider.fill('5')
  point('pointermove', 102, 120)
  point('pointercancel', 102, 120)
  await expect.element(slider).toHaveValue('8')
  point('pointerdown', 100, 100)
  await slider.fill('5')
  point('pointerup', 100, 100)
  await expect.element(slider).toHaveValue('5')
  point('pointerdown', 100, 100)
  point('pointermove', 120, 102)
  await slider.fill('6')
  await expect.element(slider).toHaveValue('6')
})
