// Run by the build: draws the home page of somebody new to the app, which index.html shows before the scripts are here.
import { renderToString } from 'react-dom/server'
import { applyTheme } from './presentation/design_system/apply_theme'
import { Navigator } from './presentation/routing/navigator'
import { TesselApp } from './presentation/tessel_app'

applyTheme()

/** Pictures are asked for where they stand: the list that React puts in front would only repeat them. */
export const html = renderToString(<TesselApp navigator={new Navigator()} />).replace(/^(<link[^>]*>)*/, '')
