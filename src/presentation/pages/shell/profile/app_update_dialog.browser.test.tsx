import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'
import { showAppUpdateDialog } from './app_update_dialog'

const navigator = new Navigator()
const update = {
  hasUpdate: true,
  updateRequired: false,
  versionName: '2.0',
  changelog: ['更快'],
  targets: [{ url: 'market://details?id=tessel' }],
}

test('an update that only a web address could bring says so, and can be put off', async () => {
  const screen = await render(<PageStack navigator={navigator} home={null} />)
  const closed = showAppUpdateDialog(navigator, update)
  await screen.getByRole('button', { name: '立即更新' }).click()
  await expect
    .element(screen.getByRole('alert'))
    .toHaveTextContent('暂时无法打开更新地址，请检查网络后重试或联系客服。')
  await expect.element(screen.getByRole('button', { name: '重试' })).toBeEnabled()
  await screen.getByRole('button', { name: '稍后再说' }).click()
  await closed
})

test('a required update returns when a system back closes it', async () => {
  const screen = await render(<PageStack navigator={navigator} home={null} />)
  showAppUpdateDialog(navigator, { ...update, updateRequired: true })
  await expect.element(screen.getByText('此版本必须更新后继续使用')).toBeVisible()
  expect(screen.getByRole('button', { name: '稍后再说' }).query()).toBeNull()

  const [first] = navigator.layers
  navigator.pop()
  await expect.poll(() => navigator.layers.filter(({ open }) => open)).toHaveLength(1)
  expect(navigator.layers.at(-1)?.key).not.toBe(first?.key)
})
