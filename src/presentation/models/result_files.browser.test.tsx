import { zipSync } from 'fflate'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { fillPorts } from '@/core/ports'
import { byName, imageFiles } from '@/platform/files/import_filters'
import { saveBytes, share as shareFile } from '@/platform/files/result_file_exporter'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import { useOpenedFile } from './use_opened_file'
import { useResultFile } from './use_result_file'
import { useToolTask } from './use_tool_task'

const showNotice = vi.fn()
const askForTap = vi.fn(async () => true)

beforeEach(() => fillPorts({ openRoute: async () => undefined, showNotice, askForTap }))

afterEach(() => {
  vi.restoreAllMocks()
  vi.clearAllMocks()
})

function Page() {
  const task = useToolTask<string>()
  const image = useOpenedFile(task, { filter: imageFiles, open: byName(imageFiles) })
  const result = useResultFile(task)
  return (
    <>
      <button type="button" onClick={image.pick}>
        选一张
      </button>
      <button type="button" onClick={() => result.save('你好', 'a/b.txt', 'text/plain')}>
        保存
      </button>
      {result.exported && (
        <button type="button" onClick={result.share}>
          分享
        </button>
      )}
      <output>{image.opened && `${image.opened.name} ${image.opened.size} 字节`}</output>
      <p role="alert">{task.notice && `${task.notice.kind}：${task.notice.text}`}</p>
    </>
  )
}

test('a chosen picture is taken; a cancelled, foreign, empty or huge one keeps it and says why', async () => {
  const screen = await render(<Page />)
  const pick = (...files: File[]) => {
    chooseFiles(...files)
    return screen.getByText('选一张').click()
  }
  await pick(new File(['12345'], 'a.PNG'))
  await expect.element(screen.getByRole('status')).toHaveTextContent('a.PNG 5 字节')

  await pick()
  await expect.poll(() => showNotice.mock.lastCall?.[0]).toBe('未选择文件')

  const huge = Object.defineProperty(new File(['x'], 'b.png'), 'size', { value: 512 * 1024 * 1024 + 1 })
  const refusals = [
    [new File(['x'], 'a.txt'), 'a.txt 不是支持的图片文件；请选择 PNG、JPG、JPEG、WEBP、BMP、GIF 格式'],
    [new File([], 'b.png'), '所选文件内容为空，请重新选择原始图片'],
    [huge, '文件超过 512 MB；当前版本需要路径式媒体处理，请选择较小文件'],
  ] as const
  for (const [file, reason] of refusals) {
    await pick(file)
    await expect.element(screen.getByRole('alert')).toHaveTextContent(`error：${reason}`)
  }
  await expect.element(screen.getByRole('status')).toHaveTextContent('a.PNG 5 字节')
})

test('a result is downloaded under a safe name and can be shared', async () => {
  const share = vi.fn()
  Object.assign(navigator, { canShare: () => true, share })
  const screen = await render(<Page />)
  const file = await fileSavedBy(screen.getByText('保存'))
  await expect.element(screen.getByRole('alert')).toHaveTextContent('info：已导出到 浏览器下载目录（a_b.txt）')
  expect(file.name).toBe('a_b.txt')
  expect(await file.text()).toBe('你好')

  const said = (text: string) => expect.poll(() => showNotice).toHaveBeenLastCalledWith(text, { milliseconds: 4000 })
  await screen.getByText('分享').click()
  await said('已打开系统分享面板')
  expect(share.mock.lastCall?.[0].files[0]).toMatchObject({ name: 'a_b.txt', type: 'text/plain' })

  share.mockRejectedValueOnce(new DOMException('no', 'AbortError'))
  await screen.getByText('分享').click()
  await said('已取消分享，文件仍已保存。')

  Object.assign(navigator, { canShare: () => false })
  await screen.getByText('分享').click()
  await said('文件已保存，但当前没有可用的系统分享应用。')
})

test('apps of a phone get the pictures of an archive, not the archive', async () => {
  const share = vi.fn()
  Object.assign(navigator, { canShare: ({ files }: ShareData) => files?.[0]?.type === 'image/png', share })
  const archiveOf = (names: string[]) => zipSync(Object.fromEntries(names.map((name) => [name, Uint8Array.of(7)])))
  const save = (names: string[]) => saveBytes(new Blob([archiveOf(names).slice()]), 'a.zip', 'application/zip')
  const saved = await save(['1-1.png', '1-2.png'])
  expect(saved).toMatchObject({ isShareable: true, hint: '不想解压的话，点“分享文件”可直接发出这 2 张图片' })
  await shareFile(saved)
  const { files } = share.mock.lastCall?.[0] ?? {}
  expect(files.map(({ name, size }: File) => [name, size])).toEqual([
    ['1-1.png', 1],
    ['1-2.png', 1],
  ])
  expect(await save(['icon.png', 'icon.ico'])).toMatchObject({ isShareable: false })
})

test('a chooser that comes too late after the tap asks for another one', async () => {
  vi.spyOn(navigator.userActivation, 'isActive', 'get').mockReturnValue(false)
  const screen = await render(<Page />)
  chooseFiles(new File(['1'], 'a.png'))
  await screen.getByText('选一张').click()
  await expect.element(screen.getByRole('status')).toHaveTextContent('a.png')
  expect(askForTap).toHaveBeenCalledOnce()
})
