import ChevronRightRounded from '@mui/icons-material/ChevronRightRounded'
import ErrorOutlineRounded from '@mui/icons-material/ErrorOutlineRounded'
import type { ReactNode } from 'react'
import { roundHalfAway } from '@/core/number_text'
import { mostLiveItems } from '@/domain/services/personal/live_photo/live_photo_models'
import styles from './live_photo_sections.module.css'

/** The line over what stands under the hero. */
export function LiveSectionHeader({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className={styles.header}>
      <h2>{title}</h2>
      {children}
    </div>
  )
}

export function LiveCountActions({ count, onRepick }: { count: number; onRepick: () => void }) {
  return (
    <>
      <span className={styles.count}>
        {count}/{mostLiveItems}
      </span>
      <button type="button" className={styles.link} onClick={onRepick}>
        重新选择
      </button>
    </>
  )
}

export function LivePickerEntry({ onTap }: { onTap: () => void }) {
  return (
    <button type="button" className={styles.entry} onClick={onTap}>
      <img src="assets/function/live_photo/images/live_photo_pick_illustration.avif" width={88} height={88} alt="" />
      <span>
        <strong>选择图片或视频</strong>
        最多{mostLiveItems}个，可混选
      </span>
      <ChevronRightRounded />
    </button>
  )
}

interface LiveProgressBlockProps {
  icon: ReactNode
  title: string
  subtitle?: string
  /** From 0 to 1; nothing while nobody knows how long it takes. */
  progress?: number
}

export function LiveProgressBlock({ icon, title, subtitle, progress }: LiveProgressBlockProps) {
  return (
    <div className={styles.block}>
      <span className={styles.icon}>{icon}</span>
      <div className={styles.words}>
        <strong>{title}</strong>
        <p className={styles.figures}>
          {subtitle}
          {progress !== undefined && <b>{roundHalfAway(progress * 100)}%</b>}
        </p>
      </div>
      <div
        className={styles.bar}
        role="progressbar"
        aria-label={title}
        aria-valuenow={progress && roundHalfAway(progress * 100)}
      >
        <i
          className={progress === undefined ? styles.wandering : ''}
          style={progress === undefined ? undefined : { width: `${progress * 100}%` }}
        />
      </div>
    </div>
  )
}

export function LiveErrorBlock({ message, onChange }: { message?: string; onChange: () => void }) {
  return (
    <div className={styles.block} role="alert">
      <span className={`${styles.icon} ${styles.error}`}>
        <ErrorOutlineRounded style={{ fontSize: 36 }} />
      </span>
      <div className={styles.words}>
        <strong>本次制作未完成</strong>
        <p>{message || '请重试，或更换素材'}</p>
      </div>
      <button type="button" className={styles.link} onClick={onChange}>
        更换素材
      </button>
    </div>
  )
}

type LiveStatusKind = 'ready' | 'saving' | 'saved' | 'expired'

interface LiveStatusBlockProps {
  icon: ReactNode
  kind: LiveStatusKind
  title: string
  message: string
  /** What it means, in the bar below. */
  children: ReactNode
  /** What one can do now beside the page's main actions. */
  more?: { readonly label: string; readonly onTap: () => unknown }
}

export function LiveStatusBlock({ icon, kind, title, message, children, more }: LiveStatusBlockProps) {
  return (
    <>
      <div className={styles.status}>
        <span className={styles[kind]}>{icon}</span>
        <p>
          <strong>{title}</strong>
          {message}
        </p>
      </div>
      <p className={styles.pill}>{children}</p>
      {more && (
        <button type="button" className={styles.more} onClick={more.onTap}>
          {more.label}
        </button>
      )}
    </>
  )
}
