import AnalyticsRounded from '@mui/icons-material/AnalyticsRounded'
import { useState } from 'react'
import type { NetworkResponseResult } from '@/platform/http/network_request_client'
import { useCopy } from '@/presentation/models/use_copy'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

interface HttpResponseProps {
  response: NetworkResponseResult
  task: Pick<ToolTask<unknown>, 'say'>
}

/** What a site answered. */
export function HttpResponse({ response, task }: HttpResponseProps) {
  const { statusCode, reasonPhrase, elapsedMilliseconds, headers, body, bytes, isCut } = response
  const [isPicture, setIsPicture] = useState(/^image\//.test(headers['content-type'] ?? ''))
  const copy = useCopy(task, '')
  const headerLines = Object.entries(headers).map(([name, value]) => `${name}: ${value}`)
  return (
    <>
      <ToolSectionPanel title="响应概览" icon={AnalyticsRounded} data-result>
        <FactList
          facts={[
            ['状态', `${statusCode} ${reasonPhrase}`],
            ['耗时', `${elapsedMilliseconds} ms`],
          ]}
        />
      </ToolSectionPanel>
      <ToolResultPanel
        title="响应头"
        value={headerLines.join('\n')}
        placeholder="（无响应头）"
        copyLabel="复制响应头"
        onCopy={copy}
        monospace
      />
      {isPicture ? (
        <ToolSectionPanel title="响应正文">
          <FilePicture
            file={{ bytes, mimeType: headers['content-type'] ?? '' }}
            label="响应的图片"
            onError={() => setIsPicture(false)}
          />
        </ToolSectionPanel>
      ) : (
        <ToolResultPanel
          title="响应正文"
          value={body}
          placeholder="（无响应正文）"
          copyLabel="复制响应正文"
          onCopy={copy}
          monospace
          footer={isCut && '正文较长，只显示前 10 MB'}
        />
      )}
    </>
  )
}
