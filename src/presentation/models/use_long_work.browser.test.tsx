import { Activity, type ReactNode, useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { useNavigator } from '@/presentation/routing/page_stack'
import { renderPage } from '@/presentation/testing/render_page'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import { systemBack } from '@/presentation/testing/system_back'
import { useHeldPage } from './use_held_page'
import { useLongWork } from './use_long_work'
import { useResultFile } from './use_result_file'
import { useToolTask } from './use_tool_task'

afterEach(() => vi.useRealTimers())

let finish = () => {}

function Home({ page }: { page: ReactNode }) {
  const navigator = useNavigator()
  return (
    <button type="button" onClick={() => navigator.push(page)}>
      打开
    </button>
  )
}

function Page() {
  const task = useToolTask<string>()
  const file = useResultFile(task)
  useLongWork(task, file)
  const work = () =>
    new Promise<string>((resolve) => {
      finish = () => resolve('做好了')
    })
  const save = (text: string) => file.save(text, 'a.txt', 'text/plain')
  return (
    <>
      <button type="button" onClick={() => task.run(work)}>
        开始
      </button>
      <button type="button" onClick={() => save('内容')}>
        保存
      </button>
      <button type="button" onClick={async () => save((await task.run(work)) ?? '')}>
        做完就存
      </button>
      <output>{task.busy ? '处理中' : task.result}</output>
    </>
  )
}

test('only what took long and isn’t saved is not left without a question', async () => {
  const screen = await renderPage(<Home page={<Page />} />)
  const start = screen.getByText('开始')
  const makeIn = async (seconds: number) => {
    await screen.getByText('打开').click()
    await start.click()
    await expect.element(screen.getByText('处理中')).toBeVisible()
    vi.setSystemTime(Date.now() + 1000 * seconds)
    finish()
    await expect.element(screen.getByText('做好了')).toBeVisible()
    await systemBack()
  }
  await makeIn(1)
  await expect.element(start).not.toBeInTheDocument()

  await makeIn(60)
  await expect.element(screen.getByText('离开并丢掉结果？')).toBeVisible()
  await screen.getByRole('button', { name: '留下' }).click()
  await fileSavedBy(screen.getByRole('button', { name: '保存' }))
  await systemBack()
  await expect.element(start).not.toBeInTheDocument()

  await screen.getByText('打开').click()
  const saving = fileSavedBy(screen.getByText('做完就存'))
  await expect.element(screen.getByText('处理中')).toBeVisible()
  vi.setSystemTime(Date.now() + 60_000)
  finish()
  await saving
  await systemBack()
  await expect.element(start).not.toBeInTheDocument()
})

function Part() {
  useHeldPage(true, () => true)
  return null
}

function PageOfParts() {
  const [shown, setShown] = useState(0)
  return (
    <>
      {[0, 1].map((part) => (
        <Activity key={part} mode={part === shown ? 'visible' : 'hidden'}>
          <Part />
        </Activity>
      ))}
      <button type="button" onClick={() => setShown(1 - shown)}>
        换一边
      </button>
    </>
  )
}

test('a page stays when it shows another part of itself that has work too', async () => {
  const screen = await renderPage(<Home page={<PageOfParts />} />)
  await screen.getByText('打开').click()
  const change = screen.getByText('换一边')
  for (let count = 0; count < 3; count++) await change.click()
  await systemBack()
  await expect.element(change).not.toBeInTheDocument()
})
