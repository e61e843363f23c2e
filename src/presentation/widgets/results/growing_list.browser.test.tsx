import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { GrowingList } from './growing_list'

test('a long list draws what is near the screen, and all of it for who scrolls on', async () => {
  const items = Array.from({ length: 300 }, (_, at) => `第 ${at} 项`)
  const screen = await render(
    <div data-testid="page" style={{ height: 400, overflowY: 'auto' }}>
      <GrowingList items={items}>{(item) => <li style={{ height: 40 }}>{item}</li>}</GrowingList>
    </div>,
  )
  const page = screen.getByTestId('page').element()
  expect(page.querySelectorAll('li').length).toBeLessThan(200)
  await expect
    .poll(() => {
      page.scrollTop = page.scrollHeight
      return page.textContent
    })
    .toContain('第 299 项')
})
