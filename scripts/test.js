import './install.js'
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { findChromium } from './find_chromium.js'
import { run } from './run.js'

function hasChineseFont() {
  if (process.platform !== 'linux') return true
  return Boolean(spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout?.trim())
}

/** @param {readonly string[]} packages */
function installPackages(packages) {
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return false
  console.log(`正在安装 ${packages.join(' ')}…`)
  const settings = { DEBIAN_FRONTEND: 'noninteractive' }
  return (
    run('apt-get', ['update'], settings) &&
    run('apt-get', ['install', '-y', '--no-install-recommends', ...packages], settings)
  )
}

const missing = [...(findChromium() ? [] : ['chromium']), ...(hasChineseFont() ? [] : ['fontconfig', 'fonts-noto-cjk'])]
if (missing.length > 0 && !installPackages(missing)) {
  console.error(`测试需要 Chromium 浏览器和中文字体，请先安装：${missing.join(' ')}`)
  process.exit(1)
}

// Types and lint first, since they take seconds. Further words, such as "--project unit", go to the test runner.
const passed = run('npm', ['run', '--silent', 'check']) && run('vitest', ['run', ...process.argv.slice(2)])
process.exit(passed ? 0 : 1)
