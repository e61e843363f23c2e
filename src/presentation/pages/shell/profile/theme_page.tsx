import AnimationRounded from '@mui/icons-material/AnimationRounded'
import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import BrightnessAutoRounded from '@mui/icons-material/BrightnessAutoRounded'
import DarkModeRounded from '@mui/icons-material/DarkModeRounded'
import LayersRounded from '@mui/icons-material/LayersRounded'
import LightModeRounded from '@mui/icons-material/LightModeRounded'
import WallpaperRounded from '@mui/icons-material/WallpaperRounded'
import { useState } from 'react'
import { AppThemeController } from '@/application/app_theme_controller'
import { type AppThemeSettings, themeChoices } from '@/domain/entities/app_theme_settings'
import { palettes } from '@/presentation/design_system/app_theme_tokens'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { Button } from '@/presentation/widgets/basics/button'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToggleSettingRow } from '@/presentation/widgets/fields/toggle_setting_row'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { RowPanel } from '@/presentation/widgets/panels/row_panel'
import { saveTheme } from './save_theme'
import { SettingsSection } from './settings_section'
import { ColorChoiceCard, ThemeModeCard } from './theme_cards'
import styles from './theme_page.module.css'
import { ThemePreview } from './theme_preview'
import { useTriedTheme } from './use_tried_theme'

const modes: Readonly<Record<AppThemeSettings['themeMode'], { label: string; icon: IconSource }>> = {
  system: { label: '跟随系统', icon: BrightnessAutoRounded },
  light: { label: '浅色模式', icon: LightModeRounded },
  dark: { label: '深色模式', icon: DarkModeRounded },
}

interface ThemeSwitch {
  readonly icon: IconSource
  readonly label: string
  isOn(draft: AppThemeSettings): boolean
  turn(on: boolean): Partial<AppThemeSettings>
}

const switches: readonly ThemeSwitch[] = [
  {
    icon: WallpaperRounded,
    label: '柔和圆角',
    isOn: ({ radiusScale }) => radiusScale !== 'small',
    turn: (on) => ({ radiusScale: on ? 'standard' : 'small' }),
  },
  {
    icon: LayersRounded,
    label: '阴影效果',
    isOn: ({ shadowScale }) => shadowScale !== 'none',
    turn: (on) => ({ shadowScale: on ? 'medium' : 'none' }),
  },
  {
    icon: AutoAwesomeRounded,
    label: '装饰纹理',
    isOn: ({ decorationsEnabled }) => decorationsEnabled,
    turn: (on) => ({ decorationsEnabled: on }),
  },
  {
    icon: AnimationRounded,
    label: '动效模式',
    isOn: ({ motionScale }) => motionScale === 'standard',
    turn: (on) => ({ motionScale: on ? 'standard' : 'reduced' }),
  },
]

const textScales = { compact: '小', standard: '标准', relaxed: '大' }
const radiusScales = { small: '小', standard: '标准', soft: '柔和' }
const shadowScales = {
  none: '关闭',
  subtle: '极轻',
  light: '轻度',
  medium: '轻中',
  standard: '标准',
  strong: '重度',
}

/** The page itself is the preview: it is shown in the look that is being chosen, the rest of the app once it is saved. */
export function ThemeAppearancePage() {
  const [draft, setDraft] = useState(AppThemeController.settings)
  const change = (choice: Partial<AppThemeSettings>) => setDraft({ ...draft, ...choice })
  const page = useTriedTheme(draft)
  const isShown = useIsShown()

  const save = async () => {
    const notice = await saveTheme(draft)
    if (isShown()) showTopNotice(notice)
  }

  return (
    <div ref={page}>
      <SubPageScaffold title="主题外观" centeredTitle>
        <div className={styles.sections}>
          <ThemePreview palette={draft.palette} />

          <SettingsSection title="主题模式">
            <div className={styles.cards}>
              {themeChoices.themeMode.map((themeMode) => (
                <ThemeModeCard
                  key={themeMode}
                  {...modes[themeMode]}
                  selected={themeMode === draft.themeMode}
                  onTap={() => change({ themeMode })}
                />
              ))}
            </div>
          </SettingsSection>

          <SettingsSection title="主题色选择">
            <div className={styles.cards}>
              {themeChoices.palette.map((palette) => (
                <ColorChoiceCard
                  key={palette}
                  label={palette === 'warm' ? '暖橙默认' : palettes[palette].label}
                  color={palettes[palette].accent}
                  selected={palette === draft.palette}
                  onTap={() => change({ palette })}
                />
              ))}
            </div>
          </SettingsSection>

          <RowPanel>
            {switches.map(({ icon, label, isOn, turn }) => (
              <ToggleSettingRow
                key={label}
                icon={icon}
                label={label}
                value={isOn(draft)}
                onChange={(on) => change(turn(on))}
              />
            ))}
          </RowPanel>

          <SettingsSection title="字体大小">
            <SegmentedChoice
              label="字体大小"
              options={textScales}
              value={draft.textScale}
              onChange={(textScale) => change({ textScale })}
            />
          </SettingsSection>
          <SettingsSection title="圆角大小">
            <SegmentedChoice
              label="圆角大小"
              options={radiusScales}
              value={draft.radiusScale}
              onChange={(radiusScale) => change({ radiusScale })}
            />
          </SettingsSection>
          <SettingsSection title="阴影强度">
            <SegmentedChoice
              label="阴影强度"
              options={shadowScales}
              value={draft.shadowScale}
              onChange={(shadowScale) => change({ shadowScale })}
            />
          </SettingsSection>

          <div className={styles.save}>
            <Button variant="contained" fullWidth onClick={save}>
              保存设置
            </Button>
          </div>
        </div>
      </SubPageScaffold>
    </div>
  )
}
