import { whenUserLeaves } from '@/application/when_user_leaves'
import { ChangeNotifier } from '@/core/change_notifier'

/** What the user searched for since the app was opened, newest first. It is never written to the device. */
class SearchHistory extends ChangeNotifier {
  #items: readonly string[] = []

  load(): readonly string[] {
    return this.#items
  }

  save(items: readonly string[]): void {
    this.#items = items
    this.notifyListeners()
  }
}

export const SearchHistoryStore = new SearchHistory()
whenUserLeaves(() => SearchHistoryStore.save([]))

/** The history after another search: each text once, the newest ten. */
export function withSearch(history: readonly string[], text: string): readonly string[] {
  return [text, ...history.filter((entry) => entry !== text)].slice(0, 10)
}
