import { execFileSync } from 'node:child_process'
import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { PDFDocument } from '@cantoo/pdf-lib'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'

type Given = readonly (readonly [name: string, content: Uint8Array | string])[]

async function signedIn() {
  const { app, register, connect } = testServer()
  const { access_token: token } = await connect((await register('a')).access_token)
  const call = async (apiKey: string, files: Given, fields: Record<string, string> = {}, session = token) => {
    const body = new FormData()
    for (const [name, value] of Object.entries({ apiKey, ...fields })) body.append(name, value)
    for (const [name, content] of files) body.append('files[]', new Blob([content as BlobPart]), name)
    const headers = { Authorization: `Bearer ${session}` }
    const answer = await app.request('/api/functions/call', { method: 'POST', headers, body })
    return { status: answer.status, ...(await answer.json()) }
  }
  const fetchResult = async (url: string) => {
    const answer = await app.request(`/api/v1/http/cors?url=${encodeURIComponent(url)}`)
    return { status: answer.status, bytes: new Uint8Array(await answer.arrayBuffer()) }
  }
  return { call, fetchResult }
}

async function pages(...texts: string[]): Promise<Uint8Array> {
  const document = await PDFDocument.create()
  for (const text of texts) document.addPage([300, 200]).drawText(text, { x: 20, y: 100 })
  return document.save()
}

/** What a program that wasn't written here says of a file. */
function ask(program: string, file: Uint8Array, ...options: string[]): string {
  const path = join(mkdtempSync(join(tmpdir(), 'tessel-')), 'file.pdf')
  writeFileSync(path, file)
  const where = program === 'pdftotext' ? [path, '-'] : [path]
  return execFileSync(program, [...options, ...where], { encoding: 'utf8' })
}

test('files are merged in their order; the result is there once, and for its owner only', async () => {
  const { call, fetchResult } = await signedIn()
  const files: Given = [
    ['报告 1.pdf', await pages('one', 'two')],
    ['b.pdf', await pages('three')],
  ]
  expect(await call('pdf-merge', files, {}, 'guess')).toMatchObject({ status: 401 })
  const { data } = await call('pdf-merge', files)
  expect(data.filename).toBe('报告 1-merged.pdf')
  const { bytes } = await fetchResult(data.url)
  expect(ask('pdftotext', bytes).match(/\w+/g)).toEqual(['one', 'two', 'three'])
  expect(await fetchResult(data.url)).toMatchObject({ status: 404 })
})
