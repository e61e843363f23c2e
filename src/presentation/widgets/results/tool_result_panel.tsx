import { type ComponentProps, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { CopyButton } from './copy_button'
import styles from './tool_result_panel.module.css'

interface ToolResultPanelProps {
  title: string
  value: string
  /** Goes on behind the value, such as a clock: shown and copied with it. */
  running?: string
  placeholder?: string
  /** Copies the value that it gets and tells whether it did; called once the user is signed in. */
  onCopy?: (value: string) => Promise<boolean>
  copyLabel?: string
  monospace?: boolean
  emphasize?: boolean
  /** The page shows the same in another form already: this is for copying, and a tap shows the text. */
  folded?: boolean
  footer?: ReactNode
}

/** Longer texts would hold up the page; the text field draws only what is in view. */
const longestPlainText = 5000

export function ToolResultPanel(props: ToolResultPanelProps) {
  const { title, value, placeholder = '结果会显示在这里', monospace = false, emphasize = false, folded, footer } = props
  const { running, onCopy, copyLabel = '复制结果' } = props
  const current = useRef(props)
  useLayoutEffect(() => {
    current.current = props
  })

  const copy = async () => {
    // What is shown after the sign-in page has closed is copied, not what was there at the tap.
    if (!(await AuthSessionController.ensureLoginForAction('登录后即可复制结果，数据自动同步云端'))) return false
    const { onCopy, value, running = '' } = current.current
    return onCopy ? onCopy(value + running) : false
  }

  const look = [styles.value, monospace && styles.monospace, emphasize && styles.emphasized, !value && styles.empty]
  const text =
    value.length > longestPlainText ? (
      <LongValue label={title} value={value} monospace={monospace} />
    ) : (
      // The page's frame or its notice tells of a result, once.
      <output key={value} aria-live="off" className={look.filter(Boolean).join(' ')}>
        {value || placeholder}
        {running}
      </output>
    )
  return (
    <SoftPanel className={styles.panel} color={value ? undefined : 'var(--surface)'} data-result>
      <div className={styles.heading}>
        <h2 className={styles.title}>{title}</h2>
        <CopyButton label={copyLabel} onCopy={value && onCopy ? copy : undefined} />
      </div>
      {folded ? <Folded>{text}</Folded> : text}
      {footer && <div className={styles.footer}>{footer}</div>}
    </SoftPanel>
  )
}

function Folded({ children }: { children: ReactNode }) {
  const [wasOpened, setWasOpened] = useState(false)
  return (
    <details onToggle={() => setWasOpened(true)}>
      <summary className={styles.summary}>查看文字</summary>
      {wasOpened && children}
    </details>
  )
}

type LongResult = typeof import('./long_result').LongResult

/** Pages without a text field load its code with their first long result. */
function LongValue(props: ComponentProps<LongResult>) {
  const [View, setView] = useState<LongResult>()
  const [failed, setFailed] = useState(false)
  // With `lazy`, React would keep the placeholder for 0.3 s, however soon the code is there.
  useLayoutEffect(() => {
    import('./long_result').then(
      ({ LongResult }) => setView(() => LongResult),
      () => setFailed(true),
    )
  }, [])
  if (View) return <View {...props} />
  return <p className={styles.empty}>{failed ? '网络不通，较长的结果显示不出来，但仍可复制' : '正在显示…'}</p>
}
