import { inkOn, parseHex } from '@/core/color_tools'
import styles from './test_picture.module.css'

export type Pattern = 'solid' | 'grayscale' | 'gradient' | 'grid' | 'text'

export const colors = [
  { name: '白色', color: '#FFFFFF' },
  { name: '黑色', color: '#000000' },
  { name: '红色', color: '#FF0000' },
  { name: '绿色', color: '#00C853' },
  { name: '蓝色', color: '#2962FF' },
  { name: '灰色', color: '#9E9E9E' },
] as const

interface TestPictureProps {
  pattern: Pattern
  /** Of the colour, for a solid one. */
  index: number
  /** What a tap does, on a colour. */
  hint?: string | undefined
  onTap?: (() => void) | undefined
}

export function TestPicture({ pattern, index, hint, onTap }: TestPictureProps) {
  const { name, color } = colors[index] ?? colors[0]
  const Frame = onTap ? 'button' : 'div'
  if (pattern !== 'solid') {
    return (
      <Frame className={styles[pattern]} onClick={onTap}>
        {pattern === 'text' && <ClaritySample />}
      </Frame>
    )
  }
  return (
    <Frame className={styles.solid} style={{ background: color }} aria-label={name} onClick={onTap}>
      {hint && (
        <span className={styles.badge} data-ink={inkOn(parseHex(color), 0.5)}>
          {name} · {hint}
        </span>
      )}
    </Frame>
  )
}

/** In sizes of its own, whatever text size the user likes. */
function ClaritySample() {
  return (
    <>
      <span className={styles.huge}>Aa</span>
      <span className={styles.big}>32px 大号文字</span>
      <span className={styles.normal}>16px 标准正文 · 边缘锐度</span>
      <span className={styles.small}>12px 细小文字 0O0o 1111</span>
    </>
  )
}
