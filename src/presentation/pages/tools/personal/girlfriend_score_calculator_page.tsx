import CheckBoxOutlineBlankRounded from '@mui/icons-material/CheckBoxOutlineBlankRounded'
import CheckBoxRounded from '@mui/icons-material/CheckBoxRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import StarBorderRounded from '@mui/icons-material/StarBorderRounded'
import StarHalfRounded from '@mui/icons-material/StarHalfRounded'
import StarRounded from '@mui/icons-material/StarRounded'
import { type CSSProperties, useState } from 'react'
import { scoreOf, type Trait, traits, verdictOn } from '@/domain/services/personal/partner_score'
import { useFoundInTab, useTabMemory } from '@/presentation/models/use_tab_memory'
import { GatedToolPage } from '@/presentation/pages/tools/frame/gated_tool_page'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './girlfriend_score_calculator_page.module.css'

/** A score sheet for fun: each ticked trait counts at once. */
export function GirlfriendScoreCalculatorPage({ tool }: ToolPageProps) {
  const found = useFoundInTab<readonly string[]>(tool.id)
  const [chosen, setChosen] = useState<readonly Trait[]>(() => traits.filter(({ label }) => found?.includes(label)))
  useTabMemory(tool.id, () => chosen.map(({ label }) => label))
  const score = scoreOf(chosen)
  const { stars, comment, color } = verdictOn(score)
  const merits = chosen.filter(({ points }) => points > 0).length

  const toggle = (trait: Trait) =>
    setChosen((before) => (before.includes(trait) ? before.filter((other) => other !== trait) : [...before, trait]))

  return (
    <GatedToolPage tool={tool}>
      <SoftPanel className={styles.score}>
        <div className={styles.head}>
          <h2>实时评分</h2>
          <IconButton aria-label="重置" title="重置" onClick={() => setChosen([])}>
            <RefreshRounded />
          </IconButton>
        </div>
        <div className={styles.verdict} style={{ '--verdict': color } as CSSProperties}>
          <strong data-testid="girlfriend-total-score">{score}</strong>
          <StarRating stars={stars} />
          <p>{comment}</p>
        </div>
        <p className={styles.summary}>
          {`已选 ${chosen.length} 项  ·  优点 ${merits}  ·  缺点 ${chosen.length - merits}`}
        </p>
      </SoftPanel>
      <ToolSectionPanel title="特质选择" subtitle="点击条目即可实时计分">
        <div className={styles.traits}>
          {traits.map((trait) => (
            <TraitRow key={trait.label} trait={trait} chosen={chosen.includes(trait)} onToggle={() => toggle(trait)} />
          ))}
        </div>
      </ToolSectionPanel>
    </GatedToolPage>
  )
}

function TraitRow({ trait, chosen, onToggle }: { trait: Trait; chosen: boolean; onToggle: () => void }) {
  const { label, points } = trait
  return (
    <label className={points > 0 ? styles.merit : styles.drawback} data-chosen={chosen}>
      <input type="checkbox" checked={chosen} onChange={onToggle} />
      <Icon icon={chosen ? CheckBoxRounded : CheckBoxOutlineBlankRounded} size={24} />
      <span>{label}</span>
      <b>{points > 0 ? `+${points}` : points}</b>
    </label>
  )
}

function StarRating({ stars }: { stars: number }) {
  return (
    <div className={styles.stars} role="img" aria-label={`${stars} 星`}>
      {[1, 2, 3, 4, 5].map((star) => (
        <Icon
          key={star}
          icon={stars >= star ? StarRounded : stars >= star - 0.5 ? StarHalfRounded : StarBorderRounded}
          size={32}
        />
      ))}
    </div>
  )
}
