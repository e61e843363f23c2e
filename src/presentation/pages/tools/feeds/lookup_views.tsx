import CancelRounded from '@mui/icons-material/CancelRounded'
import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import LocalMoviesRounded from '@mui/icons-material/LocalMoviesRounded'
import PaidRounded from '@mui/icons-material/PaidRounded'
import type { CSSProperties } from 'react'
import type { Row } from '@/domain/services/feeds/lookup_replies'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { NotePanel } from '@/presentation/widgets/panels/note_panel'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolBanner } from '@/presentation/widgets/panels/tool_banner'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { ShortFigures } from '@/presentation/widgets/results/short_figures'
import styles from './lookup_views.module.css'

interface RowsProps {
  result: readonly Row[]
}

const good = '#2f8f4e'
const bad = '#c43d47'

const figuresOf = (row: Row, ...labels: string[]) =>
  Object.fromEntries(labels.map((label) => [label, row[label] ?? '-']))

export function IpView({ result: [place = {}] }: RowsProps) {
  const { IP: address = '-', ...facts } = place
  return (
    <>
      <ToolBanner title="查询地址">
        <strong className={styles.large}>{address}</strong>
      </ToolBanner>
      <SoftPanel>
        <FactList facts={Object.entries(facts)} />
      </SoftPanel>
    </>
  )
}

export function IdiomView({ result }: RowsProps) {
  return result.map((idiom) => (
    <SoftPanel key={idiom.成语} className={styles.idiom}>
      <h2>{idiom.成语}</h2>
      <p>{idiom.拼音}</p>
      {Object.entries({ 释义与典故: idiom['释义/典故'], 出处: idiom.出处, 例句: idiom.例句 }).map(([title, text]) => (
        <section key={title}>
          <h3>{title}</h3>
          <p>{text}</p>
        </section>
      ))}
    </SoftPanel>
  ))
}

export function HistoryView({ result }: RowsProps) {
  return (
    <ol className={styles.timeline}>
      {result.map(({ 年份: year, 事件: event, 详情: details }) => (
        <li key={`${year}${event}`}>
          <SoftPanel>
            <strong className={styles.year}>{year}</strong>
            <h2>{event}</h2>
            {details && <p className={styles.details}>{details}</p>}
          </SoftPanel>
        </li>
      ))}
    </ol>
  )
}

const medals: Readonly<Record<string, string>> = { 1: '#b8860b', 2: '#7d8792', 3: '#a5673f' }

export function BoxOfficeView({ result }: RowsProps) {
  return (
    <>
      <ToolBanner title="实时票房榜" icon={LocalMoviesRounded} />
      {result.map((film) => (
        <SoftPanel key={film.排名} className={styles.entry}>
          <span className={styles.rank} style={{ '--tone': medals[film.排名 ?? ''] } as CSSProperties}>
            {film.排名}
          </span>
          <div className={styles.name}>
            <strong>{film.影片}</strong>
            <small>{film.上映信息}</small>
          </div>
          <ShortFigures figures={figuresOf(film, '累计票房', '票房占比', '排片场次')} />
        </SoftPanel>
      ))}
    </>
  )
}

export function GoldView({ result }: RowsProps) {
  const [first = {}] = result
  return (
    <>
      <ToolBanner title="黄金参考价格" icon={PaidRounded} color="#8f6a12">
        <strong className={styles.large}>¥{first.买入价}</strong>
        <small>{first.日期}</small>
      </ToolBanner>
      {result.map((price) => (
        <SoftPanel key={price.名称} className={styles.entry}>
          <strong className={styles.name}>{price.名称}</strong>
          {price.涨跌 !== '-' && (
            <span
              className={styles.change}
              style={{ '--tone': price.涨跌?.startsWith('+') ? bad : good } as CSSProperties}
            >
              {price.涨跌}
            </span>
          )}
          <ShortFigures figures={figuresOf(price, '买入价', '回收价', '最高/最低')} />
        </SoftPanel>
      ))}
    </>
  )
}

export function BloodView({ result: [types = {}] }: RowsProps) {
  return (
    <>
      <Highlight title="可能血型" value={types.可能血型} icon={CheckCircleRounded} color={good} />
      <Highlight title="不可能血型" value={types.不可能血型} icon={CancelRounded} color={bad} />
      <NotePanel text="结果基于 ABO 血型遗传组合，仅用于科普参考。" />
    </>
  )
}

function Highlight(props: { title: string; value?: string; icon: IconSource; color: string }) {
  return (
    <div className={styles.highlight} style={{ '--tone': props.color } as CSSProperties}>
      <Icon icon={props.icon} size={32} />
      <p>
        {props.title}
        <strong>{props.value}</strong>
      </p>
    </div>
  )
}
