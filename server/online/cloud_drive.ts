import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { escapeMarkup } from '@/core/markup'
import { shareLinkIn } from '@/domain/services/online/cloud_drive'
import type { Ask } from './ask'

/** The page runs scripts of others. Without an origin of its own it reaches nothing that the app has stored. */
const sandbox =
  'sandbox allow-scripts allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox'
const patience = 20_000

/** The page of the operator's service that finds the file behind a share link of the cloud drive. */
export function cloudDrive(ask: Ask): Hono {
  return new Hono().get('/api/v1/vantor/lanzou-bridge', async (c) => {
    c.header('Content-Security-Policy', sandbox)
    const target = c.req.query('target') ?? ''
    if (shareLinkIn(target) !== target) return c.html(messagePage('这不是蓝奏云的 HTTPS 分享链接'), 400)
    try {
      const path = `?target=${encodeURIComponent(target)}`
      const { answer } = await ask('CLOUD_DRIVE', { path, read: pageOf, stored: false, patience })
      return c.html(answer)
    } catch (error) {
      if (!(error instanceof HTTPException)) throw error
      return c.html(messagePage(error.message, target), error.status as 502 | 503)
    }
  })
}

function pageOf(text: string): string {
  if (!/<\w/.test(text)) throw new Error('no page')
  return text
}

function messagePage(message: string, target?: string): string {
  // An empty address is the page's own.
  const links =
    target &&
    `<a href="">重试</a>
<a href="${escapeMarkup(target)}" target="_blank" rel="noopener noreferrer">打开分享页面</a>`
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>蓝奏云</title>
<style>
  body { display: grid; place-content: center; gap: 20px; min-height: 90vh; padding: 0 24px; font: 16px/1.5 sans-serif; text-align: center }
  a { padding: 12px 24px; border-radius: 99px; background: #1b5fc1; color: #fff; text-decoration: none }
</style>
<p>${escapeMarkup(message)}</p>
${links ?? ''}
</html>`
}
