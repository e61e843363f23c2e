/*
 * Turns a topic into an outline and the outline into a presentation file, each step a remote call
 * run through one shared task that keeps the notice and the progress. A single button serves the
 * three steps; which one it performs follows from whether the outline has text and whether a file
 * has been made. Topic and outline live in typed texts keyed by the tool's id, while the chosen
 * template and the file's server name are plain page state. Each step makes sure of the login
 * before its remote work begins.
 */
import SlideshowRounded from '@mui/icons-material/SlideshowRounded'
import { useState } from 'react'
import { asUser } from '@/application/as_user'
import { AuthSessionController } from '@/application/auth_session_controller'
import { asReason } from '@/core/errors'
import { trim } from '@/core/text'
import {
  beginPresentation,
  presentationFile,
  presentationMade,
  presentationTemplates,
  writeOutline,
} from '@/data/remote/presentation_api'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useTextFact } from '@/presentation/models/text_input'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { usePageSignal } from '@/presentation/models/use_page_signal'
import { useResultFile } from '@/presentation/models/use_result_file'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolBanner } from '@/presentation/widgets/panels/tool_banner'
import styles from './ppt_generator_page.module.css'
import { TemplateStrip } from './template_strip'

/**
 * Compared with the trimmed string's `length`, which counts UTF-16 units: a common Chinese
 * character counts as one, an emoji usually as two.
 */
const shortestTopic = 5
const mimeType = 'application/vnd.openxmlformats-officedocument.presentationml.presentation'

/** From a topic to an outline, which the user may edit or bring along, and from that to a file. */
export function PptGeneratorPage({ tool }: ToolPageProps) {
  const topic = useTypedText(`${tool.id} topic`)
  const outline = useTypedText(`${tool.id} outline`)
  // Depends only on blank or not blank, which is what the choice of step needs from the outline.
  const hasOutline = useTextFact(outline, ({ isBlank }) => !isBlank)
  // An index into `templates`, so the first one is taken until the user picks another.
  const [chosen, setChosen] = useState(0)
  /** The name under which the server keeps the file. */
  const [made, setMade] = useState<string>()
  // The template list is fetched apart from the main task, so its loading does not occupy the
  // notice and progress of the outline and file steps.
  const loading = useOnlineAnswer({
    ask: async (signal) => ({ templates: await presentationTemplates(signal), source: undefined }),
  })
  const task = useToolTask<unknown>()
  const file = useResultFile(task, '下载')
  const pageSignal = usePageSignal()
  const templates = loading.result?.templates ?? []
  // Either kind of work blocks the button: without templates no file can be started, and a second
  // run must not overlap the first.
  const busy = loading.busy || task.busy

  const signedIn = async (hint: string) => {
    // The signal is taken before the login is awaited. If the user leaves the page meanwhile, it
    // is aborted and the step ends quietly even though the login succeeded.
    const page = pageSignal()
    return (await AuthSessionController.ensureLoginForAction(hint)) && !page.aborted
  }

  const generateOutline = async () => {
    const subject = trim(topic.value)
    // Checked before the login, so nobody is asked to sign in for a topic that would be refused
    // anyway.
    if (subject.length < shortestTopic) return task.say(`主题内容不能少于 ${shortestTopic} 个字`, 'error')
    if (!(await signedIn('登录后即可生成 PPT'))) return
    // The old outline and the old file's name go together, after the login and before the request.
    // If the request then fails, the outline is blank and the button offers to generate once more.
    outline.value = ''
    setMade(undefined)
    task.say('正在生成 PPT 大纲…', 'plain')
    const work = (signal: AbortSignal, report: (progress: number) => void) => {
      report(0.1)
      return asUser((token) => writeOutline(subject, token, signal)).catch(reason)
    }
    const written = await task.run(work, { done: '大纲已生成，可编辑后创建 PPT', failed: '生成大纲失败：' })
    // A failed run yields nothing to write, so the field is left as it is.
    if (written) outline.value = written
  }

  const createPpt = async () => {
    const template = templates[chosen]
    // Read before the login is awaited, so the file is made from the outline as it stood at the
    // click.
    const content = trim(outline.value)
    // An empty template list leaves `template` undefined, and the click then does nothing.
    if (!template || !(await signedIn('登录后即可生成 PPT'))) return
    task.say('正在创建 PPT 任务…', 'plain')
    // Two remote stages in one run: the first starts the job and returns its name, the second
    // waits until the server has made the file. The name is returned only after that, so `made`
    // cannot point to a file still in the making.
    const work = async (signal: AbortSignal, report: (progress: number) => void) => {
      report(0.45)
      const name = await asUser((token) => beginPresentation(template, content, token, signal)).catch(reason)
      await presentationMade(name, signal, (progress) => {
        report(progress)
        // The fraction is rounded to whole percent: 0.456 is shown as 46%.
        task.say(`正在生成 PPT… ${Math.round(100 * progress)}%`, 'plain')
      })
      return name
    }
    // After a failure the run gives undefined, so `made` stays empty and the button keeps offering
    // to create.
    setMade(await task.run(work, { done: 'PPT 已生成，可以下载', failed: 'PPT 生成失败：' }))
  }

  const downloadPpt = async (name: string) => {
    if (!(await signedIn('登录后即可下载生成的文件'))) return
    const fetching = '正在下载 PPT 文件…'
    task.say(fetching, 'plain')
    const work = (signal: AbortSignal) => presentationFile(name, signal).catch(reason)
    // On success the progress notice is handed to `nothing` in place of a closing message, because
    // saving follows at once and reports its own result.
    const bytes = await task.run(work, { done: () => nothing(fetching), failed: '下载失败：' })
    if (bytes) await file.save(bytes, 'AI-PPT.pptx', mimeType, '已下载到')
  }

  // The outline is looked at first: once it is blank, the button generates again even if a file
  // was made. With an outline, a known file name means download and its absence means create.
  const [label, next] = !hasOutline
    ? ['生成 PPT 大纲', generateOutline]
    : made
      ? ['下载 PPT 文件', () => downloadPpt(made)]
      : ['创建 PPT 文件', createPpt]

  return (
    <ToolPageChrome tool={tool}>
      <ToolBanner icon={SlideshowRounded} title="AI 帮你完成演示文稿" color={tool.color}>
        输入主题、选择模板，先生成大纲再创建 PPT
      </ToolBanner>
      <h2 className={styles.step}>{'01  你的演示主题'}</h2>
      <ToolTextArea input={topic} label="演示主题" hint="例如：新能源汽车行业趋势分析" minLines={2} maxLines={4} />
      <h2 className={styles.step}>{'02  选择视觉模板'}</h2>
      <progress className={styles.progress} aria-label="请稍候" data-idle={!busy} />
      {!busy && templates.length === 0 && <p>来源模板服务暂未返回数据，请稍后刷新。</p>}
      {templates.length > 0 && <TemplateStrip templates={templates} chosen={chosen} onChoose={setChosen} />}
      <Button variant="contained" fullWidth disabled={busy} onClick={next}>
        {label}
      </Button>
      <div
        role="status"
        aria-live={task.notice?.counts ? 'off' : 'polite'}
        className={styles.status}
        data-kind={task.notice?.kind}
      >
        {task.notice?.text}
        {task.busy && <progress className={styles.progress} aria-label="进度" value={task.progress} />}
      </div>
      <h2 className={styles.step}>{'03  PPT 大纲（可编辑）'}</h2>
      <ToolTextArea
        input={outline}
        label="PPT 大纲"
        hint="点击上方按钮自动生成；失败时可手动粘贴大纲（# 标题、## 章节、### 小节）"
        minLines={4}
        maxLines={12}
      />
      <p className={styles.note}>流程：主题 → 模板 → 大纲 → 文件；内容与文件由远程服务生成。</p>
    </ToolPageChrome>
  )
}

/**
 * Rethrows every failure as the kind of error `asReason` makes. The `never` return type lets
 * `.catch(reason)` keep the type of the successful result.
 */
function reason(error: unknown): never {
  throw asReason(error)
}
