import styles from './rating_chip.module.css'
import { ToolIcon } from './tool_icon'

/** The stars that the user gave a tool; nothing for a tool without any. */
export function RatingChip({ rating, testId }: { rating: number; testId?: string }) {
  return (
    rating > 0 && (
      <span className={styles.chip} data-testid={testId}>
        <ToolIcon name="star_rounded" size={13} />
        {rating}分
      </span>
    )
  )
}
