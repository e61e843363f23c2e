import Menu, { type MenuProps } from '@mui/material/Menu'
import MenuItem from '@mui/material/MenuItem'
import { type ReactNode, useEffect } from 'react'
import { topOfKeyboard } from '@/platform/on_screen_keyboard'
import type { Navigator } from '@/presentation/routing/navigator'

/**
 * Opens a menu at a button. Ends with the chosen value, or with nothing when the user closed the menu. When the button has
 * left the focus in a text, the menu leaves it there too: the selection stays, and so does the on-screen keyboard.
 */
export function chooseFromMenu<Value extends string>(
  navigator: Navigator,
  button: HTMLElement,
  options: Readonly<Record<Value, ReactNode>>,
  chosen?: Value,
): Promise<Value | undefined> {
  const editing = document.activeElement?.matches('input, textarea, [contenteditable]')
  const ButtonMenu = editing ? MenuBesideText : Menu
  return navigator.show<Value>(({ open, close }) => (
    <ButtonMenu open={open} anchorEl={button} onClose={() => close()}>
      {(Object.keys(options) as Value[]).map((option) => (
        <MenuItem key={option} selected={option === chosen} onClick={() => close(option)}>
          {options[option]}
        </MenuItem>
      ))}
    </ButtonMenu>
  ))
}

function MenuBesideText({ open, onClose, ...menu }: MenuProps & { onClose: () => void }) {
  // Keys still reach the text, so none of them can choose here: the first one closes the menu.
  useEffect(() => {
    if (!open) return
    document.addEventListener('keydown', onClose)
    return () => document.removeEventListener('keydown', onClose)
  }, [open, onClose])

  const overKeyboard: Partial<MenuProps> = {
    anchorOrigin: { vertical: 'top', horizontal: 'left' },
    transformOrigin: { vertical: 'bottom', horizontal: 'left' },
  }
  return (
    <Menu
      {...menu}
      {...(topOfKeyboard() !== undefined && overKeyboard)}
      open={open}
      onClose={onClose}
      autoFocus={false}
      disableAutoFocus
      disableEnforceFocus
      disableRestoreFocus
      data-keeps-keyboard
      onMouseDown={(event) => event.preventDefault()}
    />
  )
}
