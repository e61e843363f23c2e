import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { noticesFromNow } from '@/presentation/testing/notices'
import { showToast, ToastHost } from './app_toast'

test('a new toast takes the place of the one before and goes by itself', async () => {
  const screen = await render(<ToastHost />)
  const notices = noticesFromNow()
  showToast('第一条', { kind: 'info' })
  await expect.element(screen.getByRole('status')).toHaveTextContent('第一条')
  showToast('第二条', { kind: 'error', milliseconds: 300 })
  await expect.poll(() => notices).toEqual(['第一条', '第二条'])
  await expect.element(screen.getByText('第一条')).not.toBeInTheDocument()
  await expect.element(screen.getByText('第二条')).not.toBeInTheDocument()
})
