import AddRounded from '@mui/icons-material/AddRounded'
import EditRounded from '@mui/icons-material/EditRounded'
import RemoveRounded from '@mui/icons-material/RemoveRounded'
import styles from './scoreboard.module.css'

export interface Team {
  readonly name: string
  readonly score: number
}

interface TeamScoreCardProps {
  team: Team
  onRename: () => void
  onScore: (step: 1 | -1) => void
}

export function TeamScoreCard({ team: { name, score }, onRename, onScore }: TeamScoreCardProps) {
  return (
    <div className={styles.team}>
      <button type="button" className={styles.name} aria-label={`修改队名：${name}`} onClick={onRename}>
        <EditRounded style={{ fontSize: 16 }} />
        <span>{name}</span>
      </button>
      {/* It stays itself: screen readers say what changes in it, and hear nothing of a new one. */}
      <output className={styles.score} aria-label={`${name}得分`}>
        <span key={score}>{score}</span>
      </output>
      <div className={styles.steps}>
        <button
          type="button"
          aria-label={`${name}减 1 分`}
          title="减 1 分"
          disabled={score === 0}
          onClick={() => onScore(-1)}
        >
          <RemoveRounded />
        </button>
        <button
          type="button"
          className={styles.plus}
          aria-label={`${name}加 1 分`}
          title="加 1 分"
          onClick={() => onScore(1)}
        >
          <AddRounded />
        </button>
      </div>
    </div>
  )
}
