import { type ToolPages, whenLoaded } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'angle-measurement': () => import('./angle_measurement_page').then((m) => m.AngleMeasurementPage),
  'authorized-downloader': () => import('./authorized_download_page').then((m) => m.AuthorizedDownloadPage),
  'camera-distance': () => import('./camera_distance_page').then((m) => m.CameraDistancePage),
  'camera-magnifier': () => import('./camera_capability_page').then((m) => m.MagnifierPage),
  'coin-flip': () => import('./enhanced_coin_flip_page').then((m) => whenLoaded(m.EnhancedCoinFlipPage, m.coinFlips)),
  'color-recognition-game': () => import('./color_recognition_game_page').then((m) => m.ColorRecognitionGamePage),
  'device-info': () => import('./device_info_page').then((m) => m.DeviceInfoPage),
  flashlight: () => import('./flashlight_page').then((m) => m.FlashlightPage),
  'girlfriend-score-calculator': () =>
    import('./girlfriend_score_calculator_page').then((m) => m.GirlfriendScoreCalculatorPage),
  'habit-tracker': () => import('./habit_tracker_tool_page').then((m) => whenLoaded(m.HabitTrackerToolPage, m.habits)),
  'kitten-fill-light': () => import('./kitten_fill_light_page').then((m) => m.KittenFillLightPage),
  'live-photo': () => import('./live_photo/live_photo_page').then((m) => m.LivePhotoPage),
  'mirror-camera': () => import('./camera_capability_page').then((m) => m.MirrorPage),
  'pomodoro-focus': () =>
    import('./pomodoro_focus_tool_page').then((m) => whenLoaded(m.PomodoroFocusToolPage, m.settings)),
  scoreboard: () => import('./scoreboard_tool_page').then((m) => m.ScoreboardToolPage),
  'screen-test': () => import('./screen_test_page').then((m) => m.ScreenTestPage),
  'simple-ledger': () => import('./simple_ledger_tool_page').then((m) => whenLoaded(m.SimpleLedgerToolPage, m.ledger)),
  'todo-list': () => import('./todo_list_tool_page').then((m) => whenLoaded(m.TodoListToolPage, m.todos)),
}
