import AddBoxRounded from '@mui/icons-material/AddBoxRounded'
import AlternateEmailRounded from '@mui/icons-material/AlternateEmailRounded'
import AutoFixHighRounded from '@mui/icons-material/AutoFixHighRounded'
import BugReportRounded from '@mui/icons-material/BugReportRounded'
import BuildRounded from '@mui/icons-material/BuildRounded'
import CheckRounded from '@mui/icons-material/CheckRounded'
import HandshakeRounded from '@mui/icons-material/HandshakeRounded'
import LightbulbRounded from '@mui/icons-material/LightbulbRounded'
import MoreHorizRounded from '@mui/icons-material/MoreHorizRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import { IconField } from '@/presentation/widgets/fields/icon_field'
import { MessageField } from '@/presentation/widgets/fields/message_field'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './feedback_form.module.css'

/** The label is what the staff see. */
const categories = {
  问题反馈: BugReportRounded,
  开发需求: AddBoxRounded,
  商务合作: HandshakeRounded,
  功能优化: AutoFixHighRounded,
  缺陷修复: BuildRounded,
  产品建议: LightbulbRounded,
  其他: MoreHorizRounded,
}

type Category = keyof typeof categories

const longestText = 4000

export interface Feedback {
  readonly category: Category
  readonly content: string
  readonly contact: string
}

interface FeedbackFormProps {
  feedback: Feedback
  onChange: (change: Partial<Feedback>) => void
}

export function FeedbackForm({ feedback, onChange }: FeedbackFormProps) {
  const { category, content, contact } = feedback
  return (
    <div className={styles.form}>
      <h2 id="feedback-category">请选择反馈类型</h2>
      <div role="radiogroup" aria-labelledby="feedback-category" className={styles.categories}>
        {(Object.keys(categories) as Category[]).map((option) => (
          <label key={option} className={styles.category} data-chosen={option === category}>
            <input
              type="radio"
              name="feedback-category"
              checked={option === category}
              onChange={() => onChange({ category: option })}
            />
            <Icon icon={categories[option]} size={19} />
            <span>{option}</span>
            {option === category && <Icon icon={CheckRounded} size={18} />}
          </label>
        ))}
      </div>
      <SoftPanel className={styles.panel}>
        <div className={styles.heading}>
          <h2 id="feedback-content">详细说明</h2>
          {content.length > 0 && (
            <span>
              {content.length}/{longestText}
            </span>
          )}
        </div>
        <MessageField
          aria-labelledby="feedback-content"
          minLines={6}
          maxLines={10}
          maxLength={longestText}
          placeholder="请描述使用场景、期望结果；问题类反馈请附复现步骤。"
          value={content}
          onChange={(content) => onChange({ content })}
        />
        <h2>联系方式（选填）</h2>
        <IconField
          icon={AlternateEmailRounded}
          hint="手机号、邮箱或微信"
          value={contact}
          onChange={(contact) => onChange({ contact })}
        />
      </SoftPanel>
      <p className={styles.note}>提交后会生成工单。客服回复、处理中、已解决和已关闭等状态会持续显示在“我的工单”。</p>
    </div>
  )
}
