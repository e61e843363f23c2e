import SelfImprovementRounded from '@mui/icons-material/SelfImprovementRounded'
import styles from './wooden_fish.module.css'

interface WoodenFishProps {
  /** How often it was struck: it shakes anew with each time. */
  strikes: number
  /** Called when the finger comes down, for a drum doesn't wait until it leaves. */
  onStrike: () => void
  onTap: () => void
}

export function WoodenFish({ strikes, onStrike, onTap }: WoodenFishProps) {
  return (
    <button
      type="button"
      className={styles.fish}
      aria-label="木鱼"
      onPointerDown={(event) => event.button === 0 && onStrike()}
      // A click without a finger comes from the keyboard or a screen reader.
      onClick={({ detail }) => (detail === 0 ? onStrike() : onTap())}
    >
      <span key={strikes} className={styles.body} data-struck={strikes > 0}>
        <SelfImprovementRounded style={{ fontSize: 46 }} />
        <span className={styles.slot} />
      </span>
    </button>
  )
}
