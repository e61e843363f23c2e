import AddRounded from '@mui/icons-material/AddRounded'
import HelpOutlineRounded from '@mui/icons-material/HelpOutlineRounded'
import ScoreboardRounded from '@mui/icons-material/ScoreboardRounded'
import { useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { useKept, withDraft } from '@/presentation/models/draft'
import { entryName } from '@/presentation/models/use_entries'
import { useHeldPage } from '@/presentation/models/use_held_page'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import { ToolbarButton } from '@/presentation/widgets/basics/toolbar_button'
import { confirm, confirmLeaving, explain } from '@/presentation/widgets/dialogs/confirm_dialog'
import { editFields } from '@/presentation/widgets/dialogs/fields_dialog'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './scoreboard.module.css'
import { type Team, TeamScoreCard } from './team_score_card'

interface Match {
  readonly home: Team
  readonly away: Team
}

interface Board {
  readonly matches: readonly Match[]
  /** The place of the one that is shown. */
  readonly current: number
}

const newMatch: Match = { home: { name: '主队', score: 0 }, away: { name: '客队', score: 0 } }
const longestName = 12

const isBegun = ({ home, away }: Match) =>
  home.score > 0 || away.score > 0 || home.name !== newMatch.home.name || away.name !== newMatch.away.name

/** The matches last as long as the page, also when the phone drops it. */
export const ScoreboardToolPage = withDraft<Board>({ name: 'matches', until: 'left' }, ({ tool, draft }) => {
  const navigator = useNavigator()
  const [board, setBoard] = useState<Board>(draft.found[0] ?? { matches: [newMatch], current: 0 })
  useKept(draft, () => [board], board)
  const { matches, current } = board
  const match = matches[current] ?? newMatch
  const { home, away } = match
  const task = useToolTask<never>()
  const hasBegun = matches.some(isBegun)
  useHeldPage(hasBegun, () => !hasBegun || confirmLeaving(navigator, '离开并清除比分？', '离开后比分和队名不能恢复。'))

  const change = (side: keyof Match, changed: (team: Team) => Partial<Team>) =>
    setBoard(({ matches }) => ({
      matches: matches.map((each, place) =>
        place === current ? { ...each, [side]: { ...each[side], ...changed(each[side]) } } : each,
      ),
      current,
    }))

  const addMatch = () => {
    setBoard({ matches: [...matches, newMatch], current: matches.length })
    navigator.endTap()
    task.say(`已新增第 ${matches.length + 1} 场`)
  }

  const rename = async (side: keyof Match) => {
    const name = entryName('队伍名称', { start: match[side].name, limit: longestName })
    const edited = await editFields(navigator, '修改队伍名称', { name })
    if (edited) change(side, () => edited)
  }

  const confirmReset = async () => {
    const text = `确定将“${home.name} vs ${away.name}”恢复为 0 : 0 吗？`
    if (!(await confirm(navigator, { title: '重置本场比分', text, yes: '重置', severe: true }))) return
    for (const side of ['home', 'away'] as const) change(side, () => ({ score: 0 }))
  }

  const showHelp = () =>
    explain(navigator, '记分牌使用说明', '点击队名可修改名称；使用加减按钮记录比分；新增场次可同时保留多场比赛。')

  const cardOf = (side: keyof Match) => (
    <TeamScoreCard
      team={match[side]}
      onRename={() => rename(side)}
      onScore={(step) => change(side, ({ score }) => ({ score: Math.min(Math.max(score + step, 0), 999) }))}
    />
  )

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="新增一场"
      primaryIcon={AddRounded}
      onPrimary={addMatch}
      secondaryLabel="重置本场"
      onSecondary={confirmReset}
    >
      <ToolSectionPanel
        title="对战场次"
        subtitle="支持同时记录多场比分，切换场次不会丢失当前分数"
        trailing={<ToolbarButton icon={HelpOutlineRounded} label="使用说明" onPress={showHelp} />}
      >
        <SegmentedChoice
          chips
          label="对战场次"
          options={Object.fromEntries(matches.map((_, place) => [place, `第 ${place + 1} 场`]))}
          value={String(current)}
          onChange={(place) => setBoard({ matches, current: Number(place) })}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="实时比分" icon={ScoreboardRounded}>
        <div key={current} className={styles.board}>
          {cardOf('home')}
          <strong className={styles.versus}>VS</strong>
          {cardOf('away')}
        </div>
      </ToolSectionPanel>
      <ToolResultPanel
        emphasize
        title="本场结果"
        value={`${home.name} ${home.score} : ${away.score} ${away.name}`}
        onCopy={copyWithLoginGate}
      />
    </ToolPageChrome>
  )
})
