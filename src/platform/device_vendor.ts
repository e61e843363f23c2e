/** Phones name their maker only through the maker's own browser. */
const vendorBrowsers: readonly (readonly [browser: RegExp, vendor: string])[] = [
  [/HuaweiBrowser/i, 'HUAWEI'],
  [/HonorBrowser/i, 'HONOR'],
  [/MiuiBrowser/i, 'Xiaomi'],
  [/HeyTapBrowser/i, 'OPPO'],
  [/VivoBrowser/i, 'vivo'],
  [/MZBrowser/i, 'Meizu'],
]

/** The phone's maker, empty when it isn't known. */
export function deviceVendor(): string {
  return vendorBrowsers.find(([browser]) => browser.test(navigator.userAgent))?.[1] ?? ''
}
