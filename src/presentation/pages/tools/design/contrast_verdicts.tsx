import CancelRounded from '@mui/icons-material/CancelRounded'
import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import { type ContrastResult, ratioText } from '@/domain/services/design/contrast'
import { Icon } from '@/presentation/widgets/basics/icon'
import styles from './contrast_verdicts.module.css'

/** Which rules of readable text a pair of colours keeps. */
export function ContrastVerdicts({ result }: { result: ContrastResult }) {
  const { ratio, normalAA, normalAAA, largeAA, largeAAA } = result
  const rows = [
    ['对比度', ratioText(ratio), normalAA],
    ['普通文本 AA', '至少 4.5:1', normalAA],
    ['普通文本 AAA', '至少 7:1', normalAAA],
    ['大号文本 AA', '至少 3:1', largeAA],
    ['大号文本 AAA', '至少 4.5:1', largeAAA],
  ] as const
  return (
    <ul className={styles.verdicts}>
      {rows.map(([title, subtitle, passes]) => (
        <li key={title} data-passes={passes}>
          <Icon icon={passes ? CheckCircleRounded : CancelRounded} size={24} />
          <span>
            {title}
            <small>{subtitle}</small>
          </span>
          <strong>{passes ? '通过' : '未通过'}</strong>
        </li>
      ))}
    </ul>
  )
}
