import './install.js'
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { findChromium } from './find_chromium.js'
import { run } from './run.js'

const hasChineseFont = () =>
  process.platform !== 'linux' || spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout?.trim()

const missing = [...(findChromium() ? [] : ['chromium']), ...(hasChineseFont() ? [] : ['fontconfig', 'fonts-noto-cjk'])]
if (missing.length > 0) {
  const mayInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  const packages = missing.join(' ')
  if (mayInstall) console.log(`正在安装 ${packages}…`)
  process.env.DEBIAN_FRONTEND = 'noninteractive'
  if (
    !mayInstall ||
    !run('apt-get', 'update') ||
    !run('apt-get', 'install', '-y', '--no-install-recommends', ...missing)
  ) {
    console.error(`测试需要 Chromium 和中文字体，请先安装：${packages}`)
    process.exit(1)
  }
}

// Types and lint first; they take seconds. Further words, such as "--project unit", go to the test runner.
process.exit(run('npm', 'run', '--silent', 'check') && run('vitest', 'run', ...process.argv.slice(2)) ? 0 : 1)
