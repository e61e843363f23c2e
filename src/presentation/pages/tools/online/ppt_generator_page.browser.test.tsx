/*
 * Drives the presentation page from a topic to a saved file, with one failure on the way to the
 * file and one on the download. The service's answers sit in a record that is changed between
 * clicks, so the same button first fails and then succeeds. The order matters, as the button under
 * test takes its next role only after the step before it has worked.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.unstubAllGlobals())

test('from a topic to an outline and a file; what fails can be tried again', async () => {
  // Stands in for a signed-in user: calls that need a token get the word 'token' at once.
  vi.spyOn(CloudSyncController, 'authorized').mockImplementation((call) => call('token'))
  vi.spyOn(CloudSyncController, 'connected', 'get').mockReturnValue(true)
  const answers: Record<string, () => { body: unknown }> = {
    '/api/v1/ppt/templates': () => ({ body: { data: [{ id: 'a', name: '甲' }] } }),
    '/api/v1/ppt/outline': () => ({ body: '# 题\\n## 章' }),
    '/api/v1/ppt/create': () => ({ body: { code: 500, msg: '忙' } }),
    '/api/v1/ppt/query': () => ({ body: { data: { status: 'success' } } }),
  }
  const asked = playOnlineService(answers)
  const screen = await renderTool('ppt-generator')
  const generate = screen.getByRole('button', { name: '生成 PPT 大纲' })
  const topic = screen.getByRole('textbox', { name: '演示主题' })
  // Four characters with the full stop, one short of the minimum, so the outline service must not
  // be asked.
  await topic.fill('四个字。')
  await generate.click()
  await expect.element(screen.getByText('主题内容不能少于 5 个字')).toBeVisible()
  expect(asked).not.toContain('/api/v1/ppt/outline')
  await topic.fill('这是五个字')
  await generate.click()
  // The answer spells its line break as a backslash and an n, and neither may show up in the
  // field.
  await expect.element(screen.getByRole('textbox', { name: 'PPT 大纲' })).toHaveTextContent('# 题## 章')

  const create = screen.getByRole('button', { name: '创建 PPT 文件' })
  await create.click()
  await expect.element(screen.getByText('PPT 生成失败：Exception: 忙')).toBeVisible()
  // Replacing the entry is enough for the retry, because the outline is still there and the button
  // still creates.
  answers['/api/v1/ppt/create'] = () => ({ body: { code: 200, data: { task_id: 't' } } })
  await create.click()
  const download = screen.getByRole('button', { name: '下载 PPT 文件' })
  await expect.element(download, { timeout: 10_000 }).toBeVisible()

  // No answer is set up for the download yet, so this first click has to fail and leave the button
  // usable.
  await download.click()
  await expect.element(screen.getByText('下载失败：暂时连不上来源，请稍后重试')).toBeVisible()
  answers['/api/v1/ppt/download'] = () => ({ body: 'file' })
  const file = await fileSavedBy(download)
  expect([file.name, await file.text()]).toEqual(['AI-PPT.pptx', 'file'])
  expect(asked.at(-1)).toBe('/api/v1/ppt/download?task_id=t')
})
