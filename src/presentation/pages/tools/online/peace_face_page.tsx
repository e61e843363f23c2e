/*
 * Lists face presets from a remote service, filtered by one tag, and opens a sheet for the one
 * that is tapped. The chosen tag is the only state the page holds itself: it is the subject of the
 * online answer, so a new choice leads to a new request. Earlier presets stay visible until
 * another answer succeeds, and the thin progress bar shows that a request is under way.
 */
import FaceRounded from '@mui/icons-material/FaceRounded'
import HelpOutlineRounded from '@mui/icons-material/HelpOutlineRounded'
import { useState } from 'react'
import { gatewayAddress, shownAddress } from '@/data/remote/online_address'
import { readFacePresets } from '@/domain/services/online/face_codes'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { GatedToolPage } from '@/presentation/pages/tools/frame/gated_tool_page'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import { explain } from '@/presentation/widgets/dialogs/confirm_dialog'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { FaceCodeSheet } from './face_code_sheet'
import styles from './peace_face_page.module.css'

/**
 * Shown as a choice like the others, but the service does not know it as a tag; `ask` turns it
 * into an empty one.
 */
const all = '全部'
const tags = [all, '二次元', '古风', '大叔', '小鲜肉', '帅哥', '御姐', '恶搞', '美女', '萝莉']
/**
 * The choice field takes a record of value and label, and here both are the same word, as in { 古风:
 * '古风' }.
 */
const choices = Object.fromEntries(tags.map((tag) => [tag, tag]))
const patience = 30_000

export function PeaceFacePage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  // Setting the same tag again would change no state and ask for nothing, so the field's
  // `onRepeat` calls `task.load` for a second tap on the chosen tag.
  const [tag, setTag] = useState(all)
  const task = useOnlineAnswer({
    subject: tag,
    keepShown: true,
    async ask(signal) {
      // The first page is requested for whichever tag is chosen: 全部 gives page=1 with an empty
      // tag, 古风 gives page=1 with tag=古风.
      const address = gatewayAddress('vantor/peace-face', { page: '1', tag: tag === all ? '' : tag })
      // The signal goes on to the HTTP client so that an outdated request can be given up. An
      // answer of the wrong shape fails in `readFacePresets` and reaches the page as the task's
      // error.
      const presets = readFacePresets(await RemoteTextClient.get(address, { timeout: patience, signal }))
      return { presets, source: undefined }
    },
    working: '',
    failed: '',
  })

  const help = () => explain(navigator, '说明', '进入游戏：更换形象 → 编辑 → 更多 → 导入方案，粘贴复制的代码。')

  return (
    <GatedToolPage
      tool={tool}
      task={task}
      headerAction={
        <IconButton aria-label="说明" title="说明" onClick={help}>
          <HelpOutlineRounded />
        </IconButton>
      }
    >
      <div className={styles.tags}>
        <SegmentedChoice label="分类" options={choices} value={tag} onChange={setTag} onRepeat={task.load} chips />
      </div>
      <progress className={styles.progress} aria-label="加载中" data-idle={!task.busy} />
      <p className={styles.note}>捏脸方案和图片由远程服务提供。</p>
      <ul className={styles.presets}>
        {task.result?.presets.map((preset, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: codes and pictures may be missing or come twice
          <li key={`${index} ${preset.picture}`}>
            <button type="button" onClick={() => navigator.show((shown) => <FaceCodeSheet {...preset} {...shown} />)}>
              <RemotePicture address={shownAddress(preset.picture)} broken={FaceRounded} />
              <strong>{preset.name ?? '未命名方案'}</strong>
            </button>
          </li>
        ))}
      </ul>
    </GatedToolPage>
  )
}
