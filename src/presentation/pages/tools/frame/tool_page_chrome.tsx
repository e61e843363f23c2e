import { type KeyboardEvent, type ReactNode, useMemo, useRef } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { heightOfKeyboard } from '@/platform/on_screen_keyboard'
import type { ResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { isEnter } from '@/presentation/widgets/fields/enter_key'
import { MediaUploadPlaceholder } from '@/presentation/widgets/fields/media_upload_placeholder'
import { PickButton } from '@/presentation/widgets/fields/pick_button'
import { ThemedPageScaffold } from '@/presentation/widgets/pages/themed_page_scaffold'
import { ExportedFileCard } from './exported_file_card'
import { SpokenResult } from './spoken_result'
import { SteadyContent } from './steady_content'
import { ToolActionBar } from './tool_action_bar'
import { looksLikeProcessing, noticeOf } from './tool_notice'
import styles from './tool_page_chrome.module.css'
import { ToolPageHeader } from './tool_page_header'
import { ToolStatusNotice } from './tool_status_notice'
import { useLastUse } from './use_last_use'
import { usePrimaryAction } from './use_primary_action'
import { useResultInView } from './use_result_in_view'

interface PageFrameProps {
  tool: ToolItem
  children: ReactNode
  /** A button of the page's own in the header. */
  headerAction?: ReactNode
  /**
   * What `useToolTask` gives: its notice, busy state and progress are shown, and a result that the bar's button brought comes into
   * view. Mark where results stand with `data-result`; `ToolResultPanel` and `FoundItemsPanel` are.
   */
  task?: Pick<ToolTask<unknown>, 'busy' | 'notice' | 'results' | 'progress'>
  /** The notice of a page without a task. Its words tell whether it is a failure. */
  statusText?: string
  /** Whether the page works beside its task. Without a task and this the primary label tells, as in "生成中…". */
  busy?: boolean
  /** For pages on which one taps thing after thing: the notice shows itself for a while over the page, which never moves. */
  briefNotice?: boolean
  /** What `useResultFile` gives: the saved file is shown, ready to be shared. */
  resultFile?: ResultFile

  /** When not given, the button rests while the page works. */
  primaryEnabled?: boolean
  secondaryLabel?: string
  /** Without it the secondary button is disabled. */
  onSecondary?: () => unknown
}

interface PrimaryAction {
  primaryLabel: string
  primaryIcon: IconSource
  /** Runs for signed-in users; others are asked to sign in first. */
  onPrimary: () => unknown
}

/** A page without a primary action has no action bar. */
type ToolPageChromeProps = PageFrameProps & (PrimaryAction | { [Part in keyof PrimaryAction]?: undefined })

/** Tools whose pages begin with choosing a file: until then the frame shows where to tap. */
const mediaOfTool: Readonly<Record<string, 'video' | 'audio'>> = { 'video-workbench': 'video', 'audio-editor': 'audio' }

/** The frame of a tool page: header, notice, saved file, the page's own content and the action bar. */
export function ToolPageChrome(props: ToolPageChromeProps) {
  const { tool, children, task, statusText, briefNotice, resultFile, primaryLabel = '' } = props
  const busy = task?.busy || (props.busy ?? (!task && looksLikeProcessing(primaryLabel)))
  const { primaryEnabled = !busy, secondaryLabel, onSecondary } = props
  const content = useRef<HTMLDivElement>(null)
  const lastUse = useLastUse(content)
  useResultInView(content, task?.results ?? 0, lastUse)
  const atBar = (action: (() => unknown) | undefined) =>
    action &&
    (() => {
      lastUse.current = 'bar'
      return action()
    })
  const onPrimary = usePrimaryAction(tool, atBar(primaryEnabled ? props.onPrimary : undefined))
  const said = task?.notice ?? statusText
  const notice = useMemo(() => noticeOf(said), [said])
  const awaitedMedia = !busy && /选择|添加/.test(primaryLabel) && mediaOfTool[tool.id]

  const runOnEnter = (event: KeyboardEvent) => {
    const { target } = event
    if (!isEnter(event) || !(target instanceof HTMLInputElement) || target.getAttribute('enterkeyhint') !== 'go') return
    // What the action brings would stand behind the on-screen keyboard.
    if (heightOfKeyboard() > 0) target.blur()
    onPrimary()
  }

  const bar = {
    busy,
    progress: task?.progress,
    primaryEnabled,
    onPrimary,
    secondaryLabel,
    onSecondary: atBar(onSecondary),
  }
  return (
    <ThemedPageScaffold
      bottomBar={
        props.primaryLabel !== undefined && (
          <ToolActionBar {...bar} primaryLabel={props.primaryLabel} primaryIcon={props.primaryIcon} />
        )
      }
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the key was pressed in a field of the page */}
      <div ref={content} className={styles.content} onKeyDown={runOnEnter}>
        <ToolPageHeader tool={tool} action={props.headerAction} />
        <ToolStatusNotice notice={notice} brief={briefNotice} />
        {resultFile?.exported?.isShareable && <ExportedFileCard file={resultFile} exported={resultFile.exported} />}
        {awaitedMedia && (
          <PickButton className={styles.media} busy={!primaryEnabled} onPick={onPrimary}>
            <MediaUploadPlaceholder kind={awaitedMedia} />
          </PickButton>
        )}
        <SteadyContent className={styles.own} lastUse={lastUse}>
          {children}
        </SteadyContent>
        <SpokenResult content={content} results={task?.results ?? 0} notice={notice} />
      </div>
    </ThemedPageScaffold>
  )
}
