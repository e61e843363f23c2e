import { type KeyboardEvent, type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef } from 'react'
import { topOfKeyboard } from '@/platform/on_screen_keyboard'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import styles from './choose_from_menu.module.css'
import { useModal } from './use_modal'

type Options<Value extends string> = Readonly<Record<Value, ReactNode>>

/**
 * Opens a menu at a button. Ends with the chosen value, or with nothing when the user closed the menu. When the button has
 * left the focus in a text, the menu leaves it there too: the selection stays, and so does the on-screen keyboard.
 */
export function chooseFromMenu<Value extends string>(
  navigator: Navigator,
  button: HTMLElement,
  options: Options<Value>,
  chosen?: Value,
): Promise<Value | undefined> {
  const editing = document.activeElement?.matches('input, textarea, [contenteditable]')
  const ButtonMenu = editing ? MenuBesideText : Menu
  return navigator.show<Value>((shown) => <ButtonMenu {...{ button, options, chosen }} {...shown} />)
}

interface MenuProps<Value extends string> extends Shown<Value> {
  button: HTMLElement
  options: Options<Value>
  chosen?: Value
}

function Menu<Value extends string>({ open, close, ...menu }: MenuProps<Value>) {
  const modal = useModal<HTMLDivElement>(open, () => close())
  const list = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const items = list.current
    const first = items?.querySelector<HTMLElement>('[aria-current]') ?? items?.firstElementChild
    if (!(first instanceof HTMLElement)) return
    first.focus({ preventScroll: true })
    // In a long menu the chosen one may be far down.
    first.scrollIntoView({ block: 'nearest' })
  }, [])

  const walk = (event: KeyboardEvent) => {
    const { activeElement } = document
    const next = {
      ArrowDown: activeElement?.nextElementSibling ?? list.current?.firstElementChild,
      ArrowUp: activeElement?.previousElementSibling ?? list.current?.lastElementChild,
      Home: list.current?.firstElementChild,
      End: list.current?.lastElementChild,
    }[event.key]
    if (!(next instanceof HTMLElement)) return
    event.preventDefault()
    next.focus()
  }

  return (
    <div className={styles.layer} {...modal}>
      <MenuList ref={list} {...menu} onKeyDown={walk} choose={close} />
    </div>
  )
}

function MenuBesideText<Value extends string>({ open, close, ...menu }: MenuProps<Value>) {
  // Keys still reach the text, so none of them can choose here: the first one closes the menu.
  useEffect(() => {
    if (!open) return
    const end = () => close()
    document.addEventListener('keydown', end)
    return () => document.removeEventListener('keydown', end)
  }, [open, close])

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a tap beside the menu closes it; the keys do so above
    // biome-ignore lint/a11y/useKeyWithClickEvents: as above
    <div
      className={styles.layer}
      inert={!open}
      data-keeps-keyboard
      onMouseDown={(event) => event.preventDefault()}
      onClick={(event) => event.target === event.currentTarget && close()}
    >
      <MenuList {...menu} choose={close} />
    </div>
  )
}

interface MenuListProps<Value extends string> extends Pick<MenuProps<Value>, 'button' | 'options' | 'chosen'> {
  ref?: RefObject<HTMLDivElement | null>
  onKeyDown?: (event: KeyboardEvent) => void
  choose: (option: Value) => void
}

/** The distance that a menu keeps from the edges of the screen. */
const margin = 16

function MenuList<Value extends string>(props: MenuListProps<Value>) {
  const { ref, button, options, chosen, onKeyDown, choose } = props
  const own = useRef<HTMLDivElement>(null)
  const list = ref ?? own

  // At the button: below it, or above it when the keyboard is open, as far as the screen reaches.
  useLayoutEffect(() => {
    const menu = list.current
    if (!menu) return
    const { left, top, bottom } = button.getBoundingClientRect()
    const keyboard = topOfKeyboard()
    const wanted = keyboard === undefined ? bottom : top - menu.offsetHeight
    const lowest = (keyboard ?? window.innerHeight) - menu.offsetHeight - margin
    const rightmost = document.documentElement.clientWidth - menu.offsetWidth - margin
    menu.style.left = `${Math.max(margin, Math.min(left, rightmost))}px`
    menu.style.top = `${Math.max(margin, Math.min(wanted, lowest))}px`
  }, [button, list])

  return (
    <div ref={list} role="menu" tabIndex={-1} className={styles.menu} onKeyDown={onKeyDown}>
      {(Object.keys(options) as Value[]).map((option) => (
        <button
          key={option}
          type="button"
          role="menuitem"
          className={styles.item}
          aria-current={option === chosen || undefined}
          onClick={() => choose(option)}
        >
          {options[option]}
        </button>
      ))}
    </div>
  )
}
