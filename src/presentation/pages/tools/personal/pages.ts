import type { ToolPages } from '@/presentation/routing/tool_pages'

// What the user keeps comes with the page.
export const pages: ToolPages = {
  'coin-flip': async () => {
    const { EnhancedCoinFlipPage, coinFlips } = await import('./enhanced_coin_flip_page')
    await coinFlips.loaded
    return EnhancedCoinFlipPage
  },
  'habit-tracker': async () => {
    const { HabitTrackerToolPage, habits } = await import('./habit_tracker_tool_page')
    await habits.loaded
    return HabitTrackerToolPage
  },
  'pomodoro-focus': async () => {
    const { PomodoroFocusToolPage, settings } = await import('./pomodoro_focus_tool_page')
    await settings.loaded
    return PomodoroFocusToolPage
  },
  scoreboard: () => import('./scoreboard_tool_page').then((m) => m.ScoreboardToolPage),
  'simple-ledger': async () => {
    const { SimpleLedgerToolPage, ledger } = await import('./simple_ledger_tool_page')
    await ledger.loaded
    return SimpleLedgerToolPage
  },
  'todo-list': async () => {
    const { TodoListToolPage, todos } = await import('./todo_list_tool_page')
    await todos.loaded
    return TodoListToolPage
  },
}
