import { useId } from 'react'
import { ports } from '@/core/ports'
import * as AppHaptics from '@/platform/app_haptics'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './feedback_feature_card.module.css'

/** Leads to the feedback centre whoever didn't find a tool. */
export function FeedbackFeatureCard() {
  const open = () => {
    AppHaptics.tap()
    ports.openRoute('/profile/feedback')
  }
  return (
    <button type="button" className={styles.card} onClick={open}>
      <FeedbackIllustration />
      <span className={styles.text}>
        <strong className={styles.title}>
          <AutoFitText text="反馈要加的功能给作者" minFontSize={9} />
        </strong>
        <span className={styles.hint}>没有搜到想要的？把需求告诉作者</span>
        <span className={styles.pill}>去反馈</span>
      </span>
    </button>
  )
}

/** A chat card with a note and a sparkle. */
export function FeedbackIllustration() {
  const gradient = useId()
  return (
    <svg className={styles.illustration} width={92} height={92} viewBox="0 0 100 100" aria-hidden="true">
      <linearGradient id={gradient} x2="1" y2="1">
        <stop stopColor="#ffe4b9" />
        <stop offset="1" stopColor="#fff6de" />
      </linearGradient>
      <rect x="8" y="42" width="66" height="48" rx="16" fill={`url(#${gradient})`} />
      <g color="#ff6a2ae6" transform="translate(26 51)">
        <ToolIcon name="chat_bubble_rounded" size={30} />
      </g>
      <g transform="rotate(-10.3 71 33)">
        <rect className={styles.note} x="50" y="8" width="42" height="50" rx="12" />
        <g color="#54c878" transform="translate(59 21)">
          <ToolIcon name="edit_rounded" size={24} />
        </g>
      </g>
      <g color="#ffc857" transform="translate(6 15)">
        <ToolIcon name="auto_awesome_rounded" size={20} />
      </g>
    </svg>
  )
}
