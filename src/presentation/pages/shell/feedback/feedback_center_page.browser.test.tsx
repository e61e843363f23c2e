import { beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { fillPorts } from '@/core/ports'
import { openRoute } from '@/presentation/routing/app_router'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'
import { noticesFromNow } from '@/presentation/testing/notices'
import { TopNoticeHost } from '@/presentation/widgets/dialogs/top_notice'
import { FeedbackCenterPage } from './feedback_center_page'

const navigator = new Navigator()

beforeEach(() => {
  vi.restoreAllMocks()
  fillPorts({ openRoute: (name) => openRoute(navigator, name), showNotice: () => {}, askForTap: async () => true })
  vi.spyOn(AuthSessionController, 'loggedIn', 'get').mockReturnValue(true)
  vi.spyOn(CloudSyncController, 'connected', 'get').mockReturnValue(true)
  vi.spyOn(CloudSyncController, 'feedbackTickets').mockResolvedValue([])
})

async function openPage() {
  navigator.popToHome()
  const screen = await render(
    <>
      <PageStack navigator={navigator} home={null} />
      <TopNoticeHost />
    </>,
  )
  navigator.push(<FeedbackCenterPage />)
  return screen
}

test('feedback needs five characters; white space around it does not count', async () => {
  const submit = vi.spyOn(CloudSyncController, 'submitFeedback').mockResolvedValue({})
  const screen = await openPage()
  const notices = noticesFromNow()
  await screen.getByLabelText('详细说明').fill('     打不开了')
  await screen.getByRole('button', { name: '提交工单' }).click()
  await expect.poll(() => notices).toEqual(['请至少填写 5 个字的反馈内容'])
  expect(submit).not.toHaveBeenCalled()

  await screen.getByLabelText('详细说明').fill(' 打不开了！ ')
  await screen.getByRole('button', { name: '提交工单' }).click()
  await expect.element(screen.getByText('还没有工单，提交后可在这里追踪处理进度')).toBeVisible()
  expect(submit).toHaveBeenCalledWith('问题反馈', '', '打不开了！')
})

test('feedback stays when it could not be sent, and so does what is typed while it is sent', async () => {
  const submit = vi.spyOn(CloudSyncController, 'submitFeedback').mockRejectedValueOnce(new Error('服务正在维护'))
  const screen = await openPage()
  const notices = noticesFromNow()
  const content = screen.getByLabelText('详细说明')
  const contact = screen.getByLabelText('手机号、邮箱或微信')
  await content.fill('图片打不开')
  await contact.fill('me@example.com')
  await screen.getByRole('button', { name: '提交工单' }).click()
  await expect.poll(() => notices).toEqual(['服务正在维护'])
  await expect.element(content).toHaveValue('图片打不开')

  let arrive = () => {}
  submit.mockReturnValueOnce(
    new Promise((resolve) => {
      arrive = () => resolve({})
    }),
  )
  await screen.getByRole('button', { name: '提交工单' }).click()
  await expect.element(screen.getByRole('button', { name: '提交中…' })).toBeDisabled()
  await content.fill('图片打不开，还有视频')
  arrive()
  await screen.getByText('还没有工单').click()
  await screen.getByRole('button', { name: '提交反馈' }).click()
  await expect.element(content).toHaveValue('图片打不开，还有视频')
  await expect.element(contact).toHaveValue('')

  navigator.popToHome()
  navigator.push(<FeedbackCenterPage />)
  await expect.element(content).toHaveValue('图片打不开，还有视频')
})

test('tickets that can not be had can be asked for again; unknown states are named', async () => {
  vi.spyOn(CloudSyncController, 'feedbackTickets')
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue([{ id: 1 }, { id: 2, category: '其他', content: '你好', status: '转交中' }])
  const screen = await openPage()
  await screen.getByRole('button', { name: '我的工单' }).click()
  await expect.element(screen.getByText('登录后可查看和追踪自己的工单')).toBeVisible()
  await screen.getByRole('button', { name: '重新加载' }).click()
  await expect.element(screen.getByRole('button', { name: '反馈 待受理' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '其他 你好 转交中' })).toBeVisible()
})

test('a reply that could not be sent stays and says why; a closed ticket takes none', async () => {
  const ticket = { id: 7, category: '其他', content: '你好', status: 'resolved', replies: [] }
  vi.spyOn(CloudSyncController, 'feedbackTickets').mockResolvedValue([ticket])
  const request = vi.spyOn(CloudSyncController, 'feedbackTicket').mockResolvedValue(ticket)
  vi.spyOn(CloudSyncController, 'replyFeedback')
    .mockRejectedValueOnce(new Error('网络已断开'))
    .mockImplementation(async () => {
      request.mockResolvedValue({ ...ticket, status: 'closed', replies: [{ author_type: 'user', content: '谢谢' }] })
      return {}
    })
  const screen = await openPage()
  await screen.getByRole('button', { name: '我的工单' }).click()
  await screen.getByRole('button', { name: '其他 你好' }).click()
  const field = screen.getByLabelText('补充信息或回复客服')
  await field.fill('谢谢')
  await screen.getByRole('button', { name: '发送' }).click()
  await expect.element(screen.getByRole('alert')).toHaveTextContent('没有发送：网络已断开')
  await expect.element(field).toHaveValue('谢谢')

  await screen.getByRole('button', { name: '发送' }).click()
  await expect.element(screen.getByText('我的补充')).toBeVisible()
  await expect.element(field).not.toBeInTheDocument()
})
