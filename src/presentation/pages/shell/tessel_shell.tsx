import { useEffect, useState } from 'react'
import { AppPreferencesController } from '@/application/app_preferences_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import { whenAtRest } from '@/platform/when_idle'
import { LazyPage, PageCode } from '@/presentation/routing/lazy_page'
import { useNavigator } from '@/presentation/routing/page_stack'
import { BottomNav } from './bottom_nav'
import { HomeTab } from './home/home_tab'
import { leadsHome, openLink, tabOf } from './launch_link'
import { type ShellTabName, ShellTabs, shellTabs, shellTabTitles } from './shell_tabs'
import styles from './tessel_shell.module.css'

const laterTabs = {
  tools: new PageCode(shellTabTitles.tools, async () => (await import('./library/tool_library_tab')).ToolLibraryTab),
  favorites: new PageCode(
    shellTabTitles.favorites,
    async () => (await import('./favorites/favorites_tab')).FavoritesTab,
  ),
  profile: new PageCode(shellTabTitles.profile, async () => (await import('./profile/profile_tab')).ProfileTab),
}

/** The app's home. Beneath a page that the app was opened with it is built when the user rests, or goes back. */
export function TesselShell() {
  const navigator = useNavigator()
  const [isBuilt, setIsBuilt] = useState(leadsHome(navigator.launchAddress))

  useEffect(() => {
    navigator.onAddress = (address) => {
      if (leadsHome(address)) {
        ShellTabs.show('home')
        navigator.popToHome()
      }
      openLink(address)
    }
    const [home, ...pages] = navigator.launchPath
    if (home) ShellTabs.show(tabOf(home) ?? 'home')
    for (const page of pages) ports.openRoute(page).catch(() => {})
    openLink(navigator.launchAddress)
    if (!home && !tabOf(navigator.launchAddress)) showDefaultTab().catch(() => {})
    whenAtRest(() => {
      setIsBuilt(true)
      for (const tab of Object.values(laterTabs)) tab.bring().catch(() => {})
      import('./profile/app_update_dialog').then(({ offerAppUpdate }) => offerAppUpdate(navigator)).catch(() => {})
    })
    const buildWhenSeen = () => {
      if (navigator.layers.every(({ over }) => over)) setIsBuilt(true)
    }
    buildWhenSeen()
    return navigator.addListener(buildWhenSeen)
  }, [navigator])

  return isBuilt && <Tabs />
}

/** Four tabs over the bottom bar, each built when it is first chosen and kept from then on. */
function Tabs() {
  const navigator = useNavigator()
  const { current } = useNotifier(ShellTabs)
  const [visited, setVisited] = useState<readonly ShellTabName[]>(['home', current])
  if (!visited.includes(current)) setVisited([...visited, current])

  useEffect(() => {
    navigator.homeAddress = current === 'home' ? '/' : `/?tab=${current}`
  }, [navigator, current])

  return (
    <div className={styles.shell}>
      {shellTabs.map((name) => (
        <main key={name} className={styles.tab} hidden={name !== current}>
          {visited.includes(name) && <Tab name={name} />}
        </main>
      ))}
      <BottomNav current={current} />
    </div>
  )
}

/** The tab that the user wants to start with, unless another was chosen before the preferences were read. */
async function showDefaultTab(): Promise<void> {
  await AppPreferencesController.loadAndRecordLaunch()
  const name = shellTabs[AppPreferencesController.defaultTab]
  if (name && ShellTabs.current === 'home') ShellTabs.show(name)
}

function Tab({ name }: { name: ShellTabName }) {
  if (name === 'home') return <HomeTab />
  return <LazyPage code={laterTabs[name]}>{(Page) => <Page />}</LazyPage>
}
