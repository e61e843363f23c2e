/** What a market service is asked, behind its address. The page asks the local server the same. */

/** Daily prices of gold, of that many days up to the last one. */
export function goldPath(days: number | string): string {
  const fields = 'fields1=f1%2Cf2%2Cf3%2Cf4%2Cf5%2Cf6&fields2=f51%2Cf52%2Cf53%2Cf54%2Cf55%2Cf56'
  return `/api/qt/stock/kline/get?secid=118.AU9999&${fields}&klt=101&fqt=1&end=20500000&lmt=${days}`
}

/** The twenty shares that rose most. */
export const stocksPath =
  '/api/qt/clist/get?pn=1&pz=20&po=1&np=1&fltt=2&invt=2&fid=f3&fs=m:0+t:6,m:0+t:80,m:1+t:2&fields=f12,f14,f2,f3,f4'
