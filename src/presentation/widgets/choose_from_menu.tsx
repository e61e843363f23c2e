import Menu from '@mui/material/Menu'
import MenuItem from '@mui/material/MenuItem'
import type { ReactNode } from 'react'
import type { Navigator } from '@/presentation/routing/navigator'

/** Opens a menu at a button. Ends with the chosen value, or with nothing when the user closed the menu. */
export function chooseFromMenu<Value extends string>(
  navigator: Navigator,
  button: HTMLElement,
  options: Readonly<Record<Value, ReactNode>>,
  chosen?: Value,
): Promise<Value | undefined> {
  return navigator.show<Value>(({ open, close }) => (
    <Menu open={open} anchorEl={button} onClose={() => close()}>
      {(Object.keys(options) as Value[]).map((option) => (
        <MenuItem key={option} selected={option === chosen} onClick={() => close(option)}>
          {options[option]}
        </MenuItem>
      ))}
    </Menu>
  ))
}
