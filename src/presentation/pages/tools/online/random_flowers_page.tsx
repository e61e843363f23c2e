/*
 * Draws random flower pictures into a gallery of this session and saves single ones as files. The
 * gallery is the result of the online answer itself: each request receives the previous gallery
 * and returns a new one with the fresh flower in front. Saving runs beside it with its own flag,
 * yet reports through the same task, so the page has one place for messages. Each card shows its
 * picture from the bytes already fetched, and a large view can lead to the same saving step.
 */
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import LocalFloristOutlined from '@mui/icons-material/LocalFloristOutlined'
import LocalFloristRounded from '@mui/icons-material/LocalFloristRounded'
import PhotoLibraryOutlined from '@mui/icons-material/PhotoLibraryOutlined'
import { useState } from 'react'
import { type Flower, randomFlower } from '@/data/remote/flower_api'
import { useFileAddress } from '@/presentation/models/use_file_address'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { useResultFile } from '@/presentation/models/use_result_file'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import { showPicture } from '@/presentation/widgets/dialogs/picture_dialog'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import styles from './random_flowers_page.module.css'

const mostFlowers = 10

interface Gallery {
  /** The newest first. */
  readonly flowers: readonly Flower[]
  /**
   * Present because an online answer's result has this field; there is no source to name here.
   */
  readonly source: undefined
}

export function RandomFlowersPage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer<Gallery>({
    // The second argument is the result so far. The first draw has none, so it starts from an
    // empty gallery.
    async ask(signal, { flowers } = { flowers: [], source: undefined }) {
      const next = await randomFlower(signal)
      // The address identifies a flower. Removing an earlier copy keeps addresses unique, which
      // the list also needs because it uses them as React keys.
      const others = flowers.filter(({ address }) => address !== next.address)
      // With flowers 10 to 1 shown, a new one makes eleven and the last is cut off. Drawing 5
      // again leaves nine others, so ten remain and none is lost.
      return { flowers: [next, ...others].slice(0, mostFlowers), source: undefined }
    },
    working: '正在抽取一张鲜花图片',
    // The count is the gallery's size, not the number of draws, so it stops at ten and does not
    // grow on a repeat.
    done: ({ flowers }) => `已获取新的鲜花图片 · 本次会话 ${flowers.length} 张`,
    failed: '加载失败：',
  })
  const file = useResultFile(task)
  const [saving, setSaving] = useState(false)
  // Before the first answer there is no result, and the empty list saves the rendering below from
  // checking for it.
  const { busy, result: { flowers } = { flowers: [] } } = task

  const save = async ({ picture, extension }: Flower) => {
    // The large view calls `onSave` without going through the card's disabled button, so a running
    // save is checked here as well.
    if (saving) return
    setSaving(true)
    task.say('正在导出鲜花图片', 'plain')
    // The millisecond timestamp gives the file its name, and both extension and type come from the
    // fetched picture, not from the ending of its address.
    await file.save(picture, `random-flower-${Date.now()}.${extension}`, picture.type, '鲜花图片已导出到')
    // Cleared after the save has settled; until then the save buttons of all cards are off, as
    // they are during a draw.
    setSaving(false)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={busy ? '处理中' : flowers.length > 0 ? '换一张' : '获取随机鲜花'}
      primaryIcon={LocalFloristRounded}
      onPrimary={task.load}
      secondaryLabel="清空"
    >
      <ToolSectionPanel title="来源说明" icon={InfoOutlined}>
        <p>
          图片来自第三方随机接口，页面仅接受 HTTPS
          图片；图片统一经本应用代理取回，网页版也能正常显示和下载。下载前请确认个人使用场景及图片版权，不用于未经授权的商业用途。
        </p>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="鲜花画廊"
        icon={PhotoLibraryOutlined}
        subtitle={
          flowers.length > 0
            ? `本次会话 ${flowers.length} 张 · 点击图片查看大图`
            : `最多保留本次会话最近 ${mostFlowers} 张`
        }
      >
        {flowers.length > 0 ? (
          <ToolSpacedResultList>
            {flowers.map((flower) => (
              <FlowerCard key={flower.address} flower={flower} disabled={busy || saving} onSave={() => save(flower)} />
            ))}
          </ToolSpacedResultList>
        ) : (
          <div className={styles.empty}>
            <EmptyResult
              icon={<Icon icon={LocalFloristOutlined} size={56} />}
              text={busy ? '正在抽取鲜花图片…' : '点击下方按钮抽取一张鲜花图片'}
            />
          </div>
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

interface FlowerCardProps {
  flower: Flower
  disabled: boolean
  onSave: () => unknown
}

/**
 * One flower with its picture, address and save button. The picture is shown through a local
 * address for the fetched bytes, so displaying it needs no second download.
 */
function FlowerCard({ flower, disabled, onSave }: FlowerCardProps) {
  const navigator = useNavigator()
  // May still be missing, in which case the card shows no picture and a tap on it does nothing.
  const address = useFileAddress(flower.picture)
  const preview = async () => {
    // The dialog's answer is truthy when the user chose to save there, and saving starts only
    // after the dialog has closed.
    if (address && (await showPicture(navigator, { address, label: '随机鲜花', save: '下载原图' }))) onSave()
  }
  return (
    <SoftPanel className={styles.card} padding={0} shadowed={false}>
      <button type="button" className={styles.picture} aria-label="查看大图" onClick={preview}>
        {address && <RemotePicture address={address} />}
      </button>
      <p className={styles.words}>
        <strong>随机鲜花</strong>
        <small>{flower.address}</small>
      </p>
      <SaveButton label="下载原图" onSave={disabled ? undefined : onSave} />
    </SoftPanel>
  )
}
