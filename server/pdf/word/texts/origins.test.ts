import { PDFDocument, PDFName } from '@cantoo/pdf-lib'
import { expect, it } from 'vitest'
import { originReader } from './origins'

it('tells which marked texts a document has in one paragraph, whatever it calls these', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage()
  const { context, catalog } = document
  const part = (S: string, P?: ReturnType<typeof context.register>) => context.register(context.obj({ S, P }))
  const [first, second] = [part('Body'), part('P')]
  const texts = [part('Span', first), part('Span', first), part('Span', second)]
  const tree = context.obj({ Kids: [context.obj({ Nums: [7, context.register(context.obj(texts))] })] })
  catalog.set(PDFName.of('StructTreeRoot'), context.obj({ ParentTree: tree, RoleMap: { Body: 'P' } }))
  page.node.set(PDFName.of('StructParents'), context.obj(7))
  const originOf = originReader(document)
  const [one, other, next, none] = [0, 1, 2, 3].map((at) => originOf(`p${page.ref.objectNumber}R_mc${at}`))
  expect(one?.paragraph).toBeDefined()
  expect(one?.paragraph).toBe(other?.paragraph)
  expect(one?.piece).not.toBe(other?.piece)
  expect(next?.paragraph).not.toBe(one?.paragraph)
  expect(none).toBeUndefined()
})
