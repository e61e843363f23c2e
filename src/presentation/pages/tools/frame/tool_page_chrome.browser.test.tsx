import FilterListRounded from '@mui/icons-material/FilterListRounded'
import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { AuthSessionController } from '@/application/auth_session_controller'
import { ToolRatingController } from '@/application/tool_rating_controller'
import { fillPorts } from '@/core/ports'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { renderPage } from '@/presentation/testing/render_page'
import { MergedToolCenterPage } from '../merged_tool_center_page'
import { ToolPageChrome } from './tool_page_chrome'

const openRoute = vi.fn(async () => {})
const showNotice = vi.fn()

beforeEach(() => {
  fillPorts({ openRoute, showNotice, askForTap: async () => true })
  vi.spyOn(AuthSessionController, 'ensureLoginForAction').mockResolvedValue(true)
})
afterEach(() => vi.restoreAllMocks())

function tool(id: string): ToolItem {
  const found = ToolRegistry.findById(id)
  if (!found) throw new Error(`no tool ${id}`)
  return found
}

function CountingPage({ work }: { work: (count: number, report: (progress: number) => void) => unknown }) {
  const [count, setCount] = useState(1)
  const task = useToolTask<unknown>()
  const run = () => task.run((_, report) => work(count, report), { done: `数到 ${count}` })
  return (
    <ToolPageChrome
      tool={tool('text-deduplicate')}
      task={task}
      primaryLabel="开始"
      primaryIcon={FilterListRounded}
      onPrimary={run}
      secondaryLabel="加一"
      onSecondary={() => setCount(count + 1)}
    >
      <div style={{ height: 2000 }} />
      <button type="button" onClick={() => task.say('请先输入', 'error')}>
        页面底部
      </button>
    </ToolPageChrome>
  )
}

test('after sign-in the newest state of the page runs, and not at all without sign-in', async () => {
  let end: (signedIn: boolean) => void = () => {}
  vi.mocked(AuthSessionController.ensureLoginForAction).mockImplementation(() => new Promise((done) => (end = done)))
  const work = vi.fn()
  const screen = await renderPage(<CountingPage work={work} />)

  await screen.getByText('开始').click()
  expect(AuthSessionController.ensureLoginForAction).toHaveBeenCalledWith('登录后即可使用「文本去重」的全部功能')
  end(false)
  await screen.getByText('开始').click()
  await screen.getByText('加一').click()
  end(true)
  await expect.element(screen.getByRole('status')).toHaveTextContent('数到 2')
  expect(work.mock.calls).toEqual([[2, expect.anything()]])
})

test("the keyboard's go key runs the main action and closes the keyboard, which would hide what it brings", async () => {
  const run = vi.fn()
  const frame = { tool: tool('text-deduplicate'), primaryLabel: '开始', primaryIcon: FilterListRounded, onPrimary: run }
  const screen = await renderPage(
    <ToolPageChrome {...frame}>
      <input aria-label="金额" enterKeyHint="go" />
    </ToolPageChrome>,
  )
  const field = screen.getByLabelText('金额')
  await field.click()
  // In Safari, the key that takes over a word while it is written in Pinyin.
  field.element().dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', keyCode: 229, bubbles: true }))
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => run.mock.calls.length).toBe(1)
  await expect.element(field).toHaveFocus()
  vi.spyOn(VisualViewport.prototype, 'height', 'get').mockReturnValue(400)
  await userEvent.keyboard('{Enter}')
  await expect.element(field).not.toHaveFocus()
  expect(run).toHaveBeenCalledTimes(2)
})

test('the primary button rests while the page works, and shows how far it is', async () => {
  let report: (progress: number) => void = () => {}
  let end = () => {}
  const work = (_: number, tell: typeof report) => {
    report = tell
    return new Promise<void>((done) => (end = done))
  }
  const screen = await renderPage(<CountingPage work={work} />)
  const button = screen.getByRole('button', { name: '开始' })
  await button.click()
  await expect.element(button).toBeDisabled()
  await expect.element(screen.getByRole('progressbar')).toBeVisible()
  report(0.435)
  await expect.element(button).toHaveTextContent('43%')
  end()
  await expect.element(button).toBeEnabled()
  await expect.element(button).not.toHaveTextContent('%')
})

function SavingPage({ saveOne }: { saveOne: () => Promise<void> }) {
  const task = useToolTask<void>()
  const save = async () => {
    for (const at of [1, 2]) {
      task.say(`正在保存 ${at}/2…`, 'plain')
      await saveOne()
    }
  }
  return (
    <ToolPageChrome
      tool={tool('text-deduplicate')}
      task={task}
      primaryLabel="保存"
      primaryIcon={FilterListRounded}
      onPrimary={() => task.run(save, { done: '已保存 2 张' })}
    >
      {null}
    </ToolPageChrome>
  )
}

test('a count that goes on is read out once, and so is its end', async () => {
  let next = () => {}
  const screen = await renderPage(<SavingPage saveOne={() => new Promise((done) => (next = done))} />)
  await screen.getByRole('button', { name: '保存' }).click()
  const status = screen.getByRole('status')
  const notices = { '正在保存 1/2…': 'polite', '正在保存 2/2…': 'off', '已保存 2 张': 'polite' }
  for (const [text, live] of Object.entries(notices)) {
    await expect.element(status).toHaveTextContent(text)
    await expect.element(status).toHaveAttribute('aria-live', live)
    next()
  }
})

test('a notice is seen at the bottom of a long page, and the page stays where it is', async () => {
  const screen = await renderPage(<CountingPage work={() => {}} />)
  const button = screen.getByText('页面底部')
  button.element().scrollIntoView()
  const place = () => button.element().getBoundingClientRect().top
  const before = place()
  await button.click()
  const notice = screen.getByRole('status')
  await expect.element(notice).toHaveTextContent('请先输入')
  await expect.element(notice).toBeInViewport()
  expect(place()).toBe(before)
})

function DroppedResultPage({ height }: { height: string }) {
  const [hasResult, setHasResult] = useState(true)
  return (
    <ToolPageChrome
      tool={tool('text-deduplicate')}
      primaryLabel="开始"
      primaryIcon={FilterListRounded}
      onPrimary={() => {}}
    >
      <div style={{ height }} />
      <button type="button" onClick={() => setHasResult(!hasResult)}>
        设置
      </button>
      {hasResult && <div style={{ height: '90vh' }} />}
    </ToolPageChrome>
  )
}

test.each(['90vh', '40vh'])('a setting stays under the finger when the result below it goes', async (height) => {
  const screen = await renderPage(<DroppedResultPage height={height} />)
  const setting = screen.getByText('设置')
  setting.element().scrollIntoView()
  const place = () => setting.element().getBoundingClientRect().top
  const before = place()
  await setting.click()
  await expect.poll(place).toBe(before)
  await setting.click()
  await expect.poll(place).toBe(before)
})

/** Its work waits for the test; its result stands below two screens. */
function FarResultPage({ ends }: { ends: ((result: string | Error) => void)[] }) {
  const task = useToolTask<string>()
  const run = () =>
    task.run(
      () =>
        new Promise<string>((resolve, reject) =>
          ends.push((end) => (end instanceof Error ? reject(end) : resolve(end))),
        ),
    )
  return (
    <ToolPageChrome
      tool={tool('text-deduplicate')}
      task={task}
      primaryLabel="开始"
      primaryIcon={FilterListRounded}
      onPrimary={run}
    >
      <input aria-label="文本" onChange={run} />
      <div style={{ height: 2000 }} />
      <p data-result>结果：{task.result}</p>
    </ToolPageChrome>
  )
}

test('the page moves to what its button brought, and leaves alone whoever goes on in it', async () => {
  const ends: ((result: string | Error) => void)[] = []
  const screen = await renderPage(<FarResultPage ends={ends} />)
  const field = screen.getByLabelText('文本')
  const button = screen.getByRole('button', { name: '开始' })
  const ended = async (result: string | Error) => {
    await expect.poll(() => ends.length).toBe(1)
    ends.pop()?.(result)
    await expect.element(button).toBeEnabled()
    // Long enough for a movement to begin.
    await new Promise((next) => setTimeout(next, 300))
  }

  await field.fill('a')
  await ended('随输入')
  await expect.element(field).toBeInViewport()

  await button.click()
  await ended(new Error('不行'))
  await expect.element(field).toBeInViewport()

  await button.click()
  await field.click()
  await ended('太晚')
  await expect.element(field).toBeInViewport()

  await button.click()
  await ended('到了')
  await expect.element(screen.getByText('结果：到了')).toBeInViewport()
})

test('a rating is stored and shown beside the title at once', async () => {
  const screen = await renderPage(<CountingPage work={() => {}} />)
  await screen.getByRole('button', { name: '更多' }).click()
  await screen.getByRole('button', { name: '4 星' }).click()
  await expect.element(screen.getByText('4分')).toBeVisible()
  expect(ToolRatingController.ratingFor('text-deduplicate')).toBe(4)

  await screen.getByRole('button', { name: '更多' }).click()
  await screen.getByText('清除评分').click()
  await expect.element(screen.getByText('4分')).not.toBeInTheDocument()
})

test('marking a favourite says so', async () => {
  const screen = await renderPage(<CountingPage work={() => {}} />)
  await screen.getByRole('button', { name: '收藏' }).click()
  await screen.getByRole('button', { name: '取消收藏' }).click()
  await expect.element(screen.getByRole('button', { name: '收藏', exact: true })).toBeVisible()
  await expect.poll(() => showNotice.mock.calls.map(([text]) => text)).toEqual(['已收藏“文本去重”', '已取消收藏'])
})

test('a media page shows where to tap until a file is chosen', async () => {
  const choose = vi.fn()
  const page = (label: string) => (
    <ToolPageChrome
      tool={tool('video-workbench')}
      primaryLabel={label}
      primaryIcon={FilterListRounded}
      onPrimary={choose}
    >
      内容
    </ToolPageChrome>
  )
  const placed = await renderPage(page('选择视频'))
  await placed.getByRole('img', { name: '点击选择视频' }).click()
  await expect.poll(() => choose).toHaveBeenCalledOnce()
  await placed.unmount()
  const chosen = await renderPage(page('开始转换'))
  expect(chosen.getByRole('img', { name: '点击选择视频' }).query()).toBeNull()
})

test('a merged centre lists its members in order and opens the chosen one', async () => {
  const screen = await renderPage(<MergedToolCenterPage tool={tool('qr-generator-center')} />)
  const titles = ['qr', 'qr-code-generator'].map((id) => tool(id).title)
  expect(
    screen
      .getByRole('listitem')
      .all()
      .map((item) => item.getByRole('button').element().textContent),
  ).toEqual(titles)
  await screen.getByRole('listitem').first().getByRole('button').click()
  expect(openRoute).toHaveBeenCalledWith('/tool/qr')
})
