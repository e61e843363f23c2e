import { type Theme, ThemeProvider } from '@mui/material/styles'
import { type ReactNode, type RefObject, useMemo } from 'react'
import { materialTheme } from '@/presentation/design_system/material_theme'

interface MaterialScopeProps {
  /** Dialogs, menus and tooltips are drawn in here, so that they are covered together with their page. */
  container: RefObject<HTMLElement | null>
  children: ReactNode
}

/** Gives the controls below it the app's look and their page as the place to open in. */
export default function MaterialScope({ container, children }: MaterialScopeProps) {
  const theme = useMemo((): Theme => {
    const inPage = { defaultProps: { container: () => container.current } }
    return {
      ...materialTheme,
      components: { ...materialTheme.components, MuiModal: inPage, MuiPopover: inPage, MuiPopper: inPage },
    }
  }, [container])
  return <ThemeProvider theme={theme}>{children}</ThemeProvider>
}
