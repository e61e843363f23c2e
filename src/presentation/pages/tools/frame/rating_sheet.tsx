import DeleteOutlineRounded from '@mui/icons-material/DeleteOutlineRounded'
import StarOutlineRounded from '@mui/icons-material/StarOutlineRounded'
import StarRounded from '@mui/icons-material/StarRounded'
import { useId, useState } from 'react'
import { ToolRatingController } from '@/application/tool_rating_controller'
import type { ToolItem } from '@/domain/entities/tool_item'
import * as AppHaptics from '@/platform/app_haptics'
import type { Shown } from '@/presentation/routing/navigator'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { BottomSheet } from '@/presentation/widgets/dialogs/bottom_sheet'
import styles from './rating_sheet.module.css'

/** Where the user gives a tool one to five stars, or takes them back. */
export function RatingSheet({ tool, open, close }: Shown<void> & { tool: ToolItem }) {
  const titleId = useId()
  const [rating] = useState(() => ToolRatingController.ratingFor(tool.id))

  const rate = async (stars: number) => {
    AppHaptics.select()
    await ToolRatingController.rate(tool.id, stars)
    AppHaptics.success()
    close()
  }

  const clear = async () => {
    await ToolRatingController.remove(tool.id)
    close()
  }

  return (
    <BottomSheet open={open} onClose={close} labelledBy={titleId}>
      <div className={styles.sheet}>
        <h2 id={titleId} className={styles.title}>
          给“{tool.title}”评分
        </h2>
        <p className={styles.hint}>评分保存在本机，后续可同步到服务器</p>
        <div className={styles.stars}>
          {[1, 2, 3, 4, 5].map((stars) => {
            const Star = stars <= rating ? StarRounded : StarOutlineRounded
            return (
              <IconButton
                key={stars}
                className={styles.star}
                aria-label={`${stars} 星`}
                aria-pressed={stars === rating}
                title={`${stars} 星`}
                data-testid={`rate-${tool.id}-${stars}`}
                onClick={() => rate(stars)}
              >
                <Star style={{ fontSize: 31 }} />
              </IconButton>
            )
          })}
        </div>
        {rating > 0 && (
          <Button variant="text" startIcon={<DeleteOutlineRounded />} onClick={clear}>
            清除评分
          </Button>
        )}
      </div>
    </BottomSheet>
  )
}
