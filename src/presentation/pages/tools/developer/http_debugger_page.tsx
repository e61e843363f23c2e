import DataObjectRounded from '@mui/icons-material/DataObjectRounded'
import HttpRounded from '@mui/icons-material/HttpRounded'
import NotesRounded from '@mui/icons-material/NotesRounded'
import SendRounded from '@mui/icons-material/SendRounded'
import TimerRounded from '@mui/icons-material/TimerRounded'
import { ServiceOrigins } from '@/core/env/build_settings'
import { UnsupportedError } from '@/core/errors'
import { bareAddress } from '@/domain/services/developer/bare_address'
import { requestHeaders } from '@/domain/services/developer/http_headers'
import type { NetworkResponseResult } from '@/platform/http/network_request_client'
import * as NetworkRequestClient from '@/platform/http/network_request_client'
import { NetworkError } from '@/platform/http/relay_fetch'
import { developerService } from '@/platform/workers/developer/developer_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { HttpResponse } from './http_response'

const methods = { GET: 'GET', POST: 'POST', PUT: 'PUT', DELETE: 'DELETE' }
const sampleUrl = `${ServiceOrigins.echo}/get`
const sampleBody = '{\n  "hello": "tessel"\n}'

export function HttpDebuggerPage({ tool }: ToolPageProps) {
  const [method, setMethod] = useKeptState<keyof typeof methods>('method', 'GET')
  const [url, setUrl] = useKeptState('url', sampleUrl)
  const [timeoutSeconds, setTimeoutSeconds] = useKeptState('timeoutSeconds', 15)
  const headers = useTypedText('headers', '{\n  "Accept": "application/json"\n}')
  const body = useTypedText('body', sampleBody)
  const task = useToolTask<NetworkResponseResult>()
  const { result, busy } = task

  const send = () => {
    task.dropResult()
    task.say(`正在发送 ${method} 请求`, 'plain')
    const exchange = async (signal: AbortSignal) => {
      const request = {
        method,
        url: bareAddress(url),
        headers: requestHeaders(headers.value),
        body: body.value,
        timeoutSeconds,
      }
      const response = await NetworkRequestClient.send(request, { signal }).catch(explain)
      return { ...response, body: await developerService.run('prettyBody', [response.body], signal) }
    }
    return task.run(exchange, {
      done: ({ statusCode, elapsedMilliseconds }) => `响应 ${statusCode} · ${elapsedMilliseconds} ms`,
      failed: '请求失败：',
    })
  }

  const clear = () => {
    setUrl('')
    headers.value = ''
    body.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '请求中' : '发送请求'}
      primaryIcon={SendRounded}
      onPrimary={send}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel title="请求配置" icon={HttpRounded} subtitle="仅允许 HTTP(S)；Web 端受目标服务 CORS 策略约束">
        <SegmentedChoice label="请求方法" options={methods} value={method} onChange={setMethod} />
        <ToolField
          label="请求 URL"
          inputMode="url"
          enterKeyHint="go"
          sample={sampleUrl}
          value={url}
          onChange={setUrl}
        />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="Headers"
        icon={DataObjectRounded}
        subtitle="填写 JSON 对象，或每行一个“名称: 值”；请勿粘贴长期密钥或生产环境令牌"
      >
        <ToolTextArea input={headers} label="Headers" minLines={3} maxLines={8} monospace />
      </ToolSectionPanel>
      {method !== 'GET' && (
        <ToolSectionPanel title="请求 Body" icon={NotesRounded}>
          <ToolTextArea input={body} label="请求 Body" sample={sampleBody} minLines={4} maxLines={12} monospace />
        </ToolSectionPanel>
      )}
      <ToolSectionPanel title="超时控制" icon={TimerRounded}>
        <ToolSlider
          label="最长等待"
          value={timeoutSeconds}
          min={1}
          max={60}
          valueText={`${timeoutSeconds} 秒`}
          onChange={setTimeoutSeconds}
        />
      </ToolSectionPanel>
      {result && <HttpResponse response={result} task={task} />}
    </ToolPageChrome>
  )
}

function explain(error: unknown): never {
  if (error instanceof NetworkError && error.blocked) {
    throw new UnsupportedError('请求被浏览器或目标服务阻止，请检查 CORS、HTTPS 与网络连接')
  }
  throw error
}
