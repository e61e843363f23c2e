import { useState } from 'react'
import { hex } from '@/core/color_tools'
import { ports } from '@/core/ports'
import { newRound } from '@/domain/services/personal/color_game'
import { useFoundInTab, useTabMemory } from '@/presentation/models/use_tab_memory'
import { GatedToolPage } from '@/presentation/pages/tools/frame/gated_tool_page'
import type { Shown } from '@/presentation/routing/navigator'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Dialog } from '@/presentation/widgets/dialogs/dialog'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './color_recognition_game_page.module.css'

const newGame = () => ({ score: 0, round: newRound(0) })

/** One cell differs a little from the others; whoever finds it goes on. */
export function ColorRecognitionGamePage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  const found = useFoundInTab<ReturnType<typeof newGame>>(tool.id)
  const [game, setGame] = useState(found ?? newGame)
  useTabMemory(tool.id, () => game)
  const { score, round } = game
  const { size, base, odd, oddCell } = round

  const choose = async (cell: number) => {
    if (cell !== oddCell) {
      await navigator.show((shown) => <GameOverDialog score={score} {...shown} />)
      setGame(newGame())
      return
    }
    const next = newRound(score + 1)
    setGame({ score: score + 1, round: next })
    navigator.endTap()
    ports.showNotice(next.size > size ? '正确，难度提升！' : '找到了！继续下一组', { milliseconds: 550 })
  }

  return (
    <GatedToolPage tool={tool}>
      <SoftPanel className={styles.score}>
        <strong style={{ color: tool.color }} data-testid="color-score">
          {score}
        </strong>
        <p>当前得分</p>
        <ul>
          <li>
            难度 {size} × {size}
          </li>
          <li>找出唯一异色</li>
        </ul>
      </SoftPanel>
      <SoftPanel padding={12}>
        <div className={styles.grid} style={{ gridTemplateColumns: `repeat(${size}, 1fr)` }}>
          {Array.from({ length: size * size }, (_, cell) => (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
              key={cell}
              type="button"
              aria-label={`颜色方块 ${cell + 1}`}
              data-testid={`color-cell-${cell}`}
              style={{ background: hex(cell === oddCell ? odd : base) }}
              onClick={() => choose(cell)}
            />
          ))}
        </div>
      </SoftPanel>
      <p className={styles.hint}>每答对 3 次增加一行一列，颜色差异也会逐渐缩小。</p>
    </GatedToolPage>
  )
}

/** Closes only by its button or a system back: a tap beside it may be one meant for a cell. */
function GameOverDialog({ score, open, close }: { score: number } & Shown<void>) {
  return (
    <Dialog
      open={open}
      title="本局结束"
      actions={
        <Button variant="contained" onClick={() => close()}>
          再来一局
        </Button>
      }
    >
      <p className={styles.over}>{`最终得分：${score}\n再仔细一点，异色会随着得分越来越接近。`}</p>
    </Dialog>
  )
}
