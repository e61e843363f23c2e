import * as ResultFileExporter from '@/platform/files/result_file_exporter'

/** Saves a part of the page as a PNG picture and gives the place where the user finds it. */
export async function exportWidgetImage(
  region: HTMLElement | null,
  fileName: string,
  { pixelRatio = 2.5 } = {},
): Promise<string> {
  const { domToBlob } = await import('modern-screenshot')
  // The page may have put something else in its place meanwhile.
  if (!region?.offsetHeight) throw new Error('导出区域尚未准备好')
  const picture = await domToBlob(region, {
    type: 'image/png',
    scale: pixelRatio,
    backgroundColor: groundOf(region),
    // The app's fonts are the device's own.
    font: false,
    onCloneEachNode: keepLook,
  }).catch(() => undefined)
  if (!picture?.size) throw new Error('无法生成图片')
  return (await ResultFileExporter.saveBytes(picture, fileName, 'image/png')).location
}

/** What Firefox would lose on the way into a picture: the language, by which it chooses fonts, and margins of 0. */
function keepLook(copy: Node): void {
  if (!(copy instanceof HTMLElement)) return
  copy.lang = document.documentElement.lang
  copy.style.margin ||= '0'
}

/** Without a ground of its own the region keeps the page's, or its texts could not be read elsewhere. */
function groundOf(region: HTMLElement): string | null {
  const isClear = getComputedStyle(region).backgroundColor === 'rgba(0, 0, 0, 0)'
  return isClear ? getComputedStyle(document.documentElement).backgroundColor : null
}
