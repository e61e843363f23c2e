import DataObjectRounded from '@mui/icons-material/DataObjectRounded'
import { failureText } from '@/core/errors'
import { countCodePoints } from '@/core/text'
import { parseVariables } from '@/domain/services/text/reshape_text_tools'
import { reshapeTextService as service } from '@/platform/workers/text/reshape_text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useAfterEdit, useFollowing, useTextFact } from '@/presentation/models/text_input'
import { type Notice, nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { TextFormFrame } from '@/presentation/pages/tools/frame/text_form_frame'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import sharedStyles from './text_pages.module.css'
import styles from './text_template_renderer_tool_page.module.css'

const noPreview = { names: [] as string[], text: '' }

export function TextTemplateRendererToolPage({ tool }: ToolPageProps) {
  const template = useTypedText(`${tool.id} template`)
  const variables = useTypedText(`${tool.id} variables`)
  const hasTemplate = useTextFact(template, ({ length }) => length > 0)
  const variablesError = useTextFact(variables, ({ value }) => errorOf(value))
  const [keepUnknown, setKeepUnknown] = useKeptState('keepUnknown', true)
  const task = useToolTask<{ edition: string; text: string; notice: string | Notice }>()
  // Follows the typing and says nothing.
  const preview = useToolTask<typeof noPreview>()
  const { names, text } = preview.result ?? noPreview
  /** A result is shown until something is edited, then the preview. */
  const editionNow = () => `${template.version} ${variables.version} ${keepUnknown}`

  const render = async (signal: AbortSignal) => {
    const edition = editionNow()
    const { content } = template
    const values = parseVariables(variables.value)
    const used = await service.run('templateVariables', [content], signal)
    const rendered = await service.run('renderTemplate', [content, values, keepUnknown], signal)
    const unassigned = used.filter((name) => !values.has(name))
    return { edition, text: rendered, notice: noticeOf(rendered, used.length, unassigned, keepUnknown) }
  }

  const execute = () => task.run(render, { done: ({ notice }) => notice, failed: '输入格式有误：', onError: 'clear' })

  const showPreview = (keep = keepUnknown) =>
    preview.run(async (signal) => {
      const { content } = template
      const found = await service.run('templateVariables', [content], signal)
      if (found.length === 0 || errorOf(variables.value)) return { names: found, text: '' }
      const values = parseVariables(variables.value)
      return { names: found, text: await service.run('renderTemplate', [content, values, keep], signal) }
    })
  useFollowing(template, () => showPreview())
  useAfterEdit(variables, () => showPreview())

  const clear = () => {
    template.value = ''
    variables.value = ''
    task.clear()
  }

  const changeKeepUnknown = (keep: boolean) => {
    setKeepUnknown(keep)
    showPreview(keep)
  }

  return (
    <TextFormFrame
      tool={tool}
      settingsTitle={names.length > 0 ? `模板变量（${names.length} 个）` : '模板变量'}
      texts={[
        {
          input: template,
          title: '模板内容',
          subtitle: '用 {{name}} 引用上方“模板变量”里定义好的变量',
          hint: '你好 {{name}}，你的订单 {{order}} 已完成。',
        },
      ]}
      task={task}
      result={task.result?.edition === editionNow() ? task.result.text : text}
      resultLook={{ file: fileKinds.txt }}
      action={['渲染模板', DataObjectRounded]}
      onAction={execute}
      ready={hasTemplate}
      onSecondary={clear}
    >
      <div data-testid="template-variables-input">
        <p className={sharedStyles.fieldName}>变量列表（每行一个：变量名=值）</p>
        <ToolTextArea
          label="变量列表（每行一个：变量名=值）"
          hint={'name=张三\norder=123'}
          input={variables}
          minLines={4}
          maxLines={10}
        />
        {variablesError && (
          <p className={styles.error} role="alert">
            {variablesError}
          </p>
        )}
      </div>
      <p className={styles.explanation}>
        {names.length > 0
          ? `模板里检测到 ${names.length} 个变量：${names.map((name) => `{{${name}}}`).join('、')}`
          : '每行定义一个变量名=值；写好后再到下方“模板内容”里用 {{name}} 引用。'}
      </p>
      <ToolOptionSwitch
        title="保留未赋值变量"
        subtitle={
          keepUnknown ? '没有赋值的变量会按 {{变量名}} 原样保留在结果里。' : '没有赋值的变量会被替换为空字符串。'
        }
        value={keepUnknown}
        onChange={changeKeepUnknown}
      />
    </TextFormFrame>
  )
}

/** Why the list of variables can't be read; empty when it can. */
function errorOf(variables: string): string {
  try {
    parseVariables(variables)
    return ''
  } catch (error) {
    return failureText(error)
  }
}

function noticeOf(text: string, used: number, unassigned: readonly string[], keepUnknown: boolean) {
  if (used === 0) return nothing('模板里没有找到 {{变量名}} 占位符，请用 {{name}} 这种写法标注变量')
  const missing =
    unassigned.length > 0 && `，未赋值：${unassigned.join('、')}（${keepUnknown ? '已按原样保留' : '已替换为空'}）`
  return `已替换 ${used - unassigned.length}/${used} 个变量${missing || ''}，共 ${countCodePoints(text)} 个字符`
}
