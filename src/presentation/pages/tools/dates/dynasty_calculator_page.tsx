import AccountBalanceRounded from '@mui/icons-material/AccountBalanceRounded'
import HistoryRounded from '@mui/icons-material/HistoryRounded'
import { chineseNumber } from '@/core/chinese_number'
import { FormatError } from '@/core/errors'
import { narrow, parseInteger } from '@/core/number_text'
import * as DynastyTools from '@/domain/services/dates/dynasty_tools'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './dynasty_calculator_page.module.css'

const eras = { ce: '公元', bce: '公元前' }

export function DynastyCalculatorPage({ tool }: ToolPageProps) {
  const [era, setEra] = useKeptState<keyof typeof eras>('era', 'ce')
  const [year, setYear] = useKeptState('year', '618')
  const task = useToolTask<DynastyTools.DynastyLookupResult>()
  const copy = useCopy(task, '朝代查询结果已复制')
  const { result } = task

  const lookup = () =>
    task.run(
      () => {
        const count = Number(parseInteger(year) ?? 0)
        if (count < 1) throw new FormatError('请输入大于 0 的年份数字')
        return DynastyTools.lookup(era === 'ce' ? count : -count)
      },
      {
        done: ({ matches }) =>
          matches.length > 0 ? `找到 ${matches.length} 个对应时期或政权` : nothing('该年份未命中已收录时间轴'),
        onError: 'clear',
      },
    )

  const chooseEra = (chosen: typeof era) => {
    setEra(chosen)
    task.clear()
  }

  /** A year copied from a text says itself on which side it lies. */
  const type = (text: string) => {
    // "万历十五年" is no year of ours: it stays as it is, and is refused.
    if (!/^(?:公元|前|年|b\.?c|a\.?d|[\s.\-−\d〇零一二三四五六七八九十百千])*$/i.test(narrow(text)))
      return setYear(text)
    const said = /前|bc|^\s*[-−]/i.test(text) ? 'bce' : /公元|ad/i.test(text) ? 'ce' : era
    if (said !== era) chooseEra(said)
    const digits = narrow(text).replace(/[〇零一二三四五六七八九十百千]+/g, (number) => chineseNumber(number) ?? '')
    setYear(digits.replace(/\D/g, ''))
  }

  const clear = () => {
    setYear('')
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="查询朝代"
      primaryIcon={HistoryRounded}
      onPrimary={lookup}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel title="历史年份" icon={HistoryRounded} subtitle="分裂时期会同时列出并存政权">
        <SegmentedChoice label="纪年" options={eras} value={era} onChange={chooseEra} />
        <ToolField label="年份" inputMode="numeric" enterKeyHint="go" trailing="年" value={year} onChange={type} />
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="查询结果"
        icon={AccountBalanceRounded}
        trailing={<CopyButton label="复制结果" onCopy={result && (() => copy(DynastyTools.copyText(result)))} />}
      >
        {result ? <Periods result={result} /> : <EmptyResult text="输入年份查看对应朝代与并存政权" />}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function Periods({ result: { year, matches } }: { result: DynastyTools.DynastyLookupResult }) {
  return (
    <>
      <h3 className={styles.year}>{DynastyTools.formatYear(year)}</h3>
      {matches.length === 0 && <EmptyResult text="暂未收录对应朝代" />}
      <ul className={styles.periods}>
        {matches.map((period) => (
          <li key={period.name}>
            <strong>{period.name}</strong>
            {period.group} · {DynastyTools.rangeText(period)}
          </li>
        ))}
      </ul>
      <p className={styles.note}>早期朝代起止年份存在学术争议，页面采用常见历史分期并作近似展示。</p>
    </>
  )
}
