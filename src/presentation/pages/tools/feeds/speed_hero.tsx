import type { CSSProperties } from 'react'
import type { SpeedRun } from '@/platform/download_speed_service'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './speed_hero.module.css'

const ratings: readonly (readonly [from: number, text: string])[] = [
  [500, '极速网络 · 适合超高清内容与大型下载'],
  [100, '高速网络 · 4K 视频与云服务体验流畅'],
  [30, '网络良好 · 满足高清视频与日常使用'],
  [10, '网络一般 · 可满足基础视频和网页浏览'],
  [0, '网络较慢 · 建议检查信号或切换网络'],
]

interface SpeedHeroProps {
  run: SpeedRun
  busy: boolean
  /** How much of the time is over, from 0 to 1. */
  progress: number
  color: string
}

/** The speed in large figures: of this moment while it is measured, then of the last sample. */
export function SpeedHero({ run: { samples, running }, busy, progress, color }: SpeedHeroProps) {
  const last = samples.at(-1)
  const speed = (busy && running) || (last ?? 0)
  const [heading, line] = busy
    ? ['实时下载速度', `正在进行第 ${samples.length + 1} 次采样`]
    : last === undefined
      ? ['网络状态检测', '持续采样，了解真实下载能力']
      : ['本次测速结果', ratings.find(([from]) => last >= from)?.[1]]
  return (
    <SoftPanel className={styles.hero} data-result>
      <div className={styles.status}>
        <h2>{heading}</h2>
        <p className={styles.speed} style={{ '--tool': color } as CSSProperties}>
          <strong>{speed.toFixed(speed < 100 ? 1 : 0)}</strong> Mbps
        </p>
        <p>{line}</p>
        <img src="assets/illustrations/premium/download-speed-test-status.avif" alt="" data-busy={busy} />
      </div>
      {samples.length > 1 ? (
        <SampleChart samples={samples} color={color} />
      ) : (
        <div className={styles.bar} style={{ '--tool': color } as CSSProperties}>
          <div style={{ width: busy ? `${Math.min(progress, 1) * 100}%` : 0 }} />
        </div>
      )}
    </SoftPanel>
  )
}

const chart = { width: 300, height: 48 }

function SampleChart({ samples, color }: { samples: readonly number[]; color: string }) {
  const scale = Math.max(...samples, 1)
  const points = samples.map((sample, index) => {
    const x = (chart.width * index) / (samples.length - 1)
    return `${x},${chart.height - (sample / scale) * chart.height * 0.8 - 4}`
  })
  return (
    <svg
      className={styles.chart}
      viewBox={`0 0 ${chart.width} ${chart.height}`}
      preserveAspectRatio="none"
      role="img"
      aria-label="各次采样的速度"
    >
      <polyline points={points.join(' ')} stroke={color} />
    </svg>
  )
}
