import { objectIn, readAcceptedReply, textIn } from '@/core/reply'

/** By their labels, in the order shown; "-" for what the service doesn't know. */
export function readPhoneLocation(reply: string): Readonly<Record<string, string>> {
  const result = objectIn(readAcceptedReply(reply), 'result')
  const members = {
    省份: 'mobileprovice',
    城市: 'mobilearea',
    运营商: 'mobiletype',
    区号: 'areacode',
    邮编: 'postcode',
  }
  return Object.fromEntries(Object.entries(members).map(([label, key]) => [label, textIn(result, key) ?? '-']))
}
