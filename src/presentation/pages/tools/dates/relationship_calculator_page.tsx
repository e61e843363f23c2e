import AccountTreeRounded from '@mui/icons-material/AccountTreeRounded'
import ChevronRightRounded from '@mui/icons-material/ChevronRightRounded'
import CloseRounded from '@mui/icons-material/CloseRounded'
import FamilyRestroomRounded from '@mui/icons-material/FamilyRestroomRounded'
import PersonAddRounded from '@mui/icons-material/PersonAddRounded'
import PersonOutlineRounded from '@mui/icons-material/PersonOutlineRounded'
import UndoRounded from '@mui/icons-material/UndoRounded'
import * as RelationshipTools from '@/domain/services/dates/relationship_tools'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { Headline } from '@/presentation/widgets/results/headline'
import styles from './relationship_calculator_page.module.css'

const { relations, reverseTitleFor } = RelationshipTools
const kinRelations = Object.keys(relations) as RelationshipTools.KinRelation[]
const longestChain = 5

export function RelationshipCalculatorPage({ tool }: ToolPageProps) {
  const [sex, setSex] = useKeptState<'male' | 'female'>('sex', 'male')
  const [chain, setChain] = useKeptState<readonly RelationshipTools.KinRelation[]>('chain', [])
  const task = useToolTask<RelationshipTools.RelationshipResult>()
  const copy = useCopy(task, '关系称谓已复制')
  const { result } = task

  const change = (changed: typeof chain) => {
    setChain(changed)
    task.clear()
  }

  const add = (relation: RelationshipTools.KinRelation) => {
    if (chain.length < longestChain) change([...chain, relation])
    else task.say('最多支持五层关系，请先撤销一层', 'error')
  }

  const calculate = () =>
    task.run(() => RelationshipTools.resolve(chain), {
      done: ({ found }) => (found ? '已找到常用称谓' : nothing('该组合已保留，但词典暂未收录称谓')),
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="计算称谓"
      primaryIcon={FamilyRestroomRounded}
      primaryEnabled={chain.length > 0}
      onPrimary={calculate}
      secondaryLabel="清空"
      onSecondary={() => change([])}
    >
      <ToolSectionPanel title="我的性别" icon={PersonOutlineRounded} subtitle="用于推算“对方如何称呼我”">
        <SegmentedChoice label="我的性别" options={{ male: '男', female: '女' }} value={sex} onChange={setSex} />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="关系链"
        icon={AccountTreeRounded}
        subtitle="从“我”开始，按顺序选择对方与上一人的关系"
        trailing={
          <IconButton
            aria-label="撤销上一层"
            title="撤销上一层"
            disabled={chain.length === 0}
            onClick={() => change(chain.slice(0, -1))}
          >
            <UndoRounded />
          </IconButton>
        }
      >
        <div className={styles.chain}>
          <strong>我</strong>
          {chain.length === 0 && '选择下方关系开始'}
          {chain.map((relation, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the same relation may stand there twice
            <span key={at}>
              <ChevronRightRounded />
              <Button
                variant="soft"
                endIcon={<CloseRounded />}
                title={`移除第 ${at + 1} 层`}
                onClick={() => change(chain.toSpliced(at, 1))}
              >
                {relations[relation][0]}
              </Button>
            </span>
          ))}
        </div>
      </ToolSectionPanel>
      <ToolSectionPanel title="添加下一层关系" icon={PersonAddRounded}>
        <div className={styles.relations}>
          {kinRelations.map((relation) => (
            <Button key={relation} variant="outlined" onClick={() => add(relation)}>
              {relations[relation][0]}
            </Button>
          ))}
        </div>
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="计算结果"
        icon={FamilyRestroomRounded}
        trailing={<CopyButton label="复制称谓" onCopy={result && (() => copy(RelationshipTools.copyText(result)))} />}
      >
        {result ? (
          <>
            <Headline text={result.title} caption={result.chainText} />
            <p>对方称呼我：{reverseTitleFor(result.title, sex === 'male')}</p>
            {!result.found && <p className={styles.warning}>复杂亲属关系可能受地区和家庭习惯影响。</p>}
          </>
        ) : (
          <EmptyResult text="选择关系链后计算称谓" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
