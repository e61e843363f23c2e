import PaletteOutlined from '@mui/icons-material/PaletteOutlined'
import SpaRounded from '@mui/icons-material/SpaRounded'
import type { CSSProperties } from 'react'
import type { Countdown } from '@/core/countdown'
import { ProgressRing } from '@/presentation/widgets/results/progress_ring'
import styles from './focus_card.module.css'

interface FocusCardProps {
  status: Countdown['status']
  time: string
  /** From 0 to 1. */
  progress: number
  theme: number
  onNextTheme: () => void
}

const themes = [
  ['莓果', '#f7e8ed', '#8b1e63'],
  ['森林', '#e8f5ec', '#287a4b'],
  ['海风', '#e7f1fc', '#2468a8'],
  ['暖阳', '#fff0de', '#b85d13'],
  ['暮紫', '#f0e9fa', '#7142a1'],
] as const

const words = {
  idle: ['为自己留一段专注时间', '准备开始'],
  running: ['请把注意力留在此刻', '专注中'],
  paused: ['慢慢来，准备继续', '已暂停'],
  completed: ['慢慢来，准备继续', '本轮专注已完成'],
} as const

export function FocusCard({ status, time, progress, theme, onNextTheme }: FocusCardProps) {
  const [name, background, foreground] = themes[theme] ?? themes[0]
  const [message, state] = words[status]
  return (
    <section className={styles.card} style={{ '--light': background, '--deep': foreground } as CSSProperties}>
      <div className={styles.heading}>
        <SpaRounded style={{ fontSize: 22 }} />
        <strong>{message}</strong>
        <button type="button" aria-label="切换氛围" title="切换氛围" onClick={onNextTheme}>
          <PaletteOutlined style={{ fontSize: 22 }} />
        </button>
      </div>
      <ProgressRing value={progress} size="220px" stroke={4.5} color="currentColor" className={styles.ring}>
        <strong role="timer">{time}</strong>
        <span>{state}</span>
      </ProgressRing>
      <p>当前氛围 · {name}</p>
    </section>
  )
}
