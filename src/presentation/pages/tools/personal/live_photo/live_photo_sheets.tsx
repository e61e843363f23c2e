import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import ImageRounded from '@mui/icons-material/ImageRounded'
import PhotoAlbumRounded from '@mui/icons-material/PhotoAlbumRounded'
import SmartphoneRounded from '@mui/icons-material/SmartphoneRounded'
import { ports } from '@/core/ports'
import { writeClipboard } from '@/platform/clipboard'
import { deviceSummaryLines, readDeviceSummary } from '@/platform/device_summary'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import styles from './live_photo_sheets.module.css'
import { LiveSheet } from './live_sheet'

export function showLiveMomentsSheet(navigator: Navigator, onOpenWechat: () => unknown): Promise<void> {
  return navigator.show<void>((shown) => <MomentsSheet onOpenWechat={onOpenWechat} {...shown} />)
}

export function showLiveUsageSheet(navigator: Navigator): Promise<void> {
  return navigator.show<void>((shown) => <UsageSheet {...shown} />)
}

function MomentsSheet({ onOpenWechat, open, close }: Shown<void> & { onOpenWechat: () => unknown }) {
  return (
    <LiveSheet open={open} close={close} title="发朋友圈">
      <ol className={styles.steps}>
        <li>
          实况已保存到相册
          <CheckCircleRounded />
        </li>
        <li>打开微信，进入朋友圈</li>
        <li>从相册选择刚保存的实况</li>
      </ol>
      <Button variant="contained" className={`${styles.button} ${styles.wechat}`} onClick={onOpenWechat}>
        <img src="assets/function/live_photo/images/live_photo_wechat.avif" width={26} height={26} alt="" />
        打开微信
      </Button>
      <p className={styles.note}>发布操作需在微信内完成。</p>
    </LiveSheet>
  )
}

const usage = [
  { icon: <ImageRounded />, title: '选择素材（最多9个）', subtitle: '图片、视频可混选' },
  { icon: <PhotoAlbumRounded />, title: '点击开始制作' },
  { icon: <DownloadRounded />, title: '保存实况到相册' },
]

function UsageSheet({ open, close }: Shown<void>) {
  return (
    <LiveSheet open={open} close={close} title="使用说明">
      <ul className={styles.usage}>
        {usage.map(({ icon, title, subtitle }) => (
          <li key={title}>
            <span>{icon}</span>
            <p>
              <strong>{title}</strong>
              {subtitle}
            </p>
          </li>
        ))}
      </ul>
      <p className={styles.note}>发朋友圈时，从微信相册选择已保存的实况。</p>
      <section className={styles.device}>
        <h3>
          <SmartphoneRounded />
          机型适配
        </h3>
        <p>
          实况效果由手机厂商系统决定。如果保存后相册里打开还是静态图片，可以点下面告诉我们你的机型，我们会尽快适配；反馈里会自动带上本机型号和系统版本。
        </p>
        <Button onClick={() => reportDevice(close)}>相册没显示实况？点击反馈</Button>
      </section>
      <Button variant="contained" className={styles.button} onClick={() => close()}>
        知道了
      </Button>
    </LiveSheet>
  )
}

/** Takes the user to the feedback with a text about the device to paste. */
async function reportDevice(close: () => void): Promise<void> {
  const summary = await readDeviceSummary()
  console.debug('[LivePhoto] feedback device', summary)
  const report = [
    '【问题】Live动图保存到相册后，打开是静态图片，没有动图效果。',
    ...deviceSummaryLines(summary),
    '【相册里其他实况照片能播放】是 / 否（保留一项即可）',
  ]
  close()
  const copied = await writeClipboard(report.join('\n')).catch(() => false)
  if (copied) ports.showNotice('机型信息已复制，可粘贴到反馈内容里')
  await ports.openRoute('/profile/feedback')
}
