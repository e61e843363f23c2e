import CompostRounded from '@mui/icons-material/CompostRounded'
import DeleteRounded from '@mui/icons-material/DeleteRounded'
import ForumRounded from '@mui/icons-material/ForumRounded'
import InsightsRounded from '@mui/icons-material/InsightsRounded'
import LightbulbRounded from '@mui/icons-material/LightbulbRounded'
import LocalFireDepartmentRounded from '@mui/icons-material/LocalFireDepartmentRounded'
import LocationOnRounded from '@mui/icons-material/LocationOnRounded'
import RecyclingRounded from '@mui/icons-material/RecyclingRounded'
import SentimentVerySatisfiedRounded from '@mui/icons-material/SentimentVerySatisfiedRounded'
import VerifiedRounded from '@mui/icons-material/VerifiedRounded'
import WarningRounded from '@mui/icons-material/WarningRounded'
import type { ComponentProps, CSSProperties } from 'react'
import type { Dialogue, GarbageResult, LotteryDraw, TrademarkResult } from '@/domain/services/feeds/query_replies'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { NotePanel } from '@/presentation/widgets/panels/note_panel'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolBanner } from '@/presentation/widgets/panels/tool_banner'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FactList } from '@/presentation/widgets/results/fact_list'
import type { AnswerViewProps } from './query'
import styles from './query_views.module.css'

export function LotteryView({ result }: AnswerViewProps<readonly LotteryDraw[]>) {
  return result.map((draw, index) => (
    <SoftPanel key={draw.issue} className={styles.draw} color={index === 0 ? 'var(--accent-soft)' : undefined}>
      <h2>
        第 {draw.issue} 期{index === 0 && <span className={styles.newest}>最新</span>}
      </h2>
      <p>
        {draw.openTime}
        {draw.saleMoney !== '-' && ` · 销售额 ${draw.saleMoney}`}
      </p>
      <ul className={styles.balls}>
        {[...draw.reds.map((ball) => [ball, '#d83b45']), ...draw.blues.map((ball) => [ball, '#3478c7'])].map(
          ([ball, color], place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a red ball can have the number of a blue one
            <li key={place} style={{ '--tone': color } as CSSProperties}>
              {ball}
            </li>
          ),
        )}
      </ul>
    </SoftPanel>
  ))
}

const rest = ['其他垃圾', '#60656b', DeleteRounded] as const
const garbageKinds: readonly (readonly [name: string, color: string, icon: IconSource])[] = [
  ['可回收物', '#2878c8', RecyclingRounded],
  ['有害垃圾', '#c43d47', WarningRounded],
  ['厨余垃圾', '#6a8a39', CompostRounded],
]

export function GarbageView({ result }: AnswerViewProps<readonly GarbageResult[]>) {
  return result.map((item) => {
    const [kind, color, icon] = garbageKinds[item.type] ?? rest
    return (
      <div key={item.name} className={styles.garbage} style={{ '--tone': color } as CSSProperties}>
        <Icon icon={icon} size={36} />
        <div>
          <h2>{item.name}</h2>
          <strong>{kind}</strong>
          {item.explain && <p>{item.explain}</p>}
          {item.tip && <p>投放提示：{item.tip}</p>}
        </div>
      </div>
    )
  })
}

export function TrademarksView({ result }: AnswerViewProps<readonly TrademarkResult[]>) {
  return (
    <>
      <NotePanel text="查询结果仅供参考，商标状态以国家知识产权局登记为准。" />
      {result.map(({ name, intCls, status, regNo, applicant, appDate }) => (
        <ToolSectionPanel
          key={`${regNo}/${intCls}`}
          title={name}
          icon={VerifiedRounded}
          subtitle={`第 ${intCls} 类 · ${status}`}
        >
          <FactList facts={Object.entries({ 注册号: regNo, 申请人: applicant, 申请日期: appDate })} />
        </ToolSectionPanel>
      ))}
    </>
  )
}

export function PhonePlaceView({ result }: AnswerViewProps<Readonly<Record<string, string>>>) {
  const { 省份: province, 城市: city, 运营商: carrier } = result
  // The newest numbers have a carrier and no place yet.
  const place = province === '-' ? '归属地暂未收录' : `${province} · ${city}`
  return (
    <ToolSectionPanel title={place} icon={LocationOnRounded} subtitle={carrier}>
      <ul className={styles.chips}>
        {Object.entries(result).map(([label, value]) => (
          <li key={label}>
            {label}&ensp;{value}
          </li>
        ))}
      </ul>
    </ToolSectionPanel>
  )
}

export function HonorPowerView({ result }: AnswerViewProps<Readonly<Record<string, string>>>) {
  return (
    <ToolSectionPanel
      title="战力榜参考"
      icon={InsightsRounded}
      subtitle="数据来自第三方实时接口，游戏内规则调整可能造成差异"
    >
      <FactList facts={Object.entries(result)} />
    </ToolSectionPanel>
  )
}

export function DialogueView({ result: { question, answer }, copy }: AnswerViewProps<Dialogue>) {
  const parts = [
    ['Q', question, '#197a72'],
    ['A', answer, '#6a4aa3'],
  ] as const
  return (
    <ToolSectionPanel title="弱智吧问答" icon={LightbulbRounded} subtitle="脑洞问题与一本正经的回答">
      {parts.map(([badge, text, color]) => (
        <div key={badge} className={styles.speech} style={{ '--tone': color } as CSSProperties}>
          <span>{badge}</span>
          <p>{text}</p>
        </div>
      ))}
      <Button variant="soft" onClick={() => copy(`Q：${question}\nA：${answer}`)}>
        复制问答
      </Button>
    </ToolSectionPanel>
  )
}

export function CrazyThursdayView(props: AnswerViewProps<string>) {
  const look = { title: 'V我50创意文案', icon: LocalFireDepartmentRounded, color: '#b5161b', titleColor: '#ffe5b8' }
  return <TextCard {...props} {...look} />
}

export function QuirkyDialogueView(props: AnswerViewProps<string>) {
  return <TextCard {...props} title="今日奇葩对话" icon={ForumRounded} color="#6845a3" titleColor="#ece2ff" />
}

export function JokeView(props: AnswerViewProps<string>) {
  return (
    <TextCard {...props} title="今日一笑" icon={SentimentVerySatisfiedRounded} color="#b3561a" titleColor="#ffe9d6" />
  )
}

function TextCard({ result, copy, ...look }: AnswerViewProps<string> & ComponentProps<typeof ToolBanner>) {
  return (
    <ToolBanner {...look}>
      <p className={styles.text}>{result}</p>
      <Button variant="outlined" className={styles.copy} onClick={() => copy(result)}>
        复制全文
      </Button>
    </ToolBanner>
  )
}
