import { expect, test } from 'vitest'
import { decodePasted } from './pasted_picture'

const uri = 'data:image/png;charset=utf-8;base64,iVBORw=='

test.each([
  uri,
  'iVBORw==',
  '"iVBORw==",',
  `a { background: url(${uri}) no-repeat; }`,
  `<img alt="" src="${uri}">`,
  `![a](${uri})`,
  JSON.stringify({ icon: uri }),
])('%s', (text) => expect([...decodePasted(text).bytes]).toEqual([0x89, 0x50, 0x4e, 0x47]))
