import TuneRounded from '@mui/icons-material/TuneRounded'
import type { AppThemePalette } from '@/domain/entities/app_theme_settings'
import { palettes } from '@/presentation/design_system/app_theme_tokens'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './theme_preview.module.css'

/** What the palette is like, beside a small screen in its colours. */
export function ThemePreview({ palette }: { palette: AppThemePalette }) {
  const { label, description } = palettes[palette]
  return (
    <SoftPanel className={styles.panel} borderColor="color-mix(in srgb, var(--accent) 22%, transparent)">
      <div>
        <p className={styles.title}>
          当前主题：<span>{label}</span>
        </p>
        <p className={styles.description}>{description}</p>
      </div>
      <div className={styles.screen} aria-hidden="true">
        <div className={styles.head}>
          <img src="assets/images/logo_tessel.avif" alt="" width={26} height={26} />
          <Icon icon={TuneRounded} size={14} />
        </div>
        <i className={styles.thinBar} />
        <i className={styles.thickBar} />
        <div className={styles.shortBars}>
          <i style={{ background: '#ff6a2a' }} />
          <i style={{ background: '#54c878' }} />
          <i style={{ background: '#4e9cf7' }} />
        </div>
      </div>
    </SoftPanel>
  )
}
