/** What lists of leaked passwords have at their top, in lower case. */
const words = new Set(
  `password passwd pass qwerty qwertyuiop qwer asdf asdfgh asdfghjkl zxcvbn zxcvbnm qazwsx qazwsxedc admin administrator
  root welcome letmein login master hello iloveyou loveyou love monkey dragon sunshine princess football baseball
  superman batman shadow michael jordan charlie daniel jessica ashley thomas computer internet freedom whatever trustno
  starwars pokemon secret changeme default guest test tester user access flower summer winter spring autumn killer soccer
  hunter ranger buster cookie pepper ginger cheese orange banana apple samsung google facebook huawei xiaomi taobao
  woaini woaiwojia aini nihao wodemima mima zhongguo beijing shanghai xiaoming laopo laogong baobao wangyut tiantian
  zhangwei wangwei liwei abc abcd abcde abcdef abcdefg abcabc aaa aaaa aaaaaa xxxxxx asd zxc qwe qaz wsx zaq`.split(
    /\s+/,
  ),
)
const digits = new Set(
  `123 1234 12345 123456 1234567 12345678 123456789 1234567890 0123456789 0123456 987654321 87654321 654321 54321 4321
  111 1111 111111 1111111 11111111 000 0000 000000 00000000 222222 333333 444444 555555 666666 777777 888888 999999
  66666666 88888888 99999999 112233 11223344 121212 123123 123123123 123321 123654 1234321 147258 147258369 147852
  159753 159357 101010 131313 520 521 1314 520520 5201314 1314520 131420 52013 789456 789456123 456789 110110 696969
  007007 100200 20202020`.split(/\s+/),
)

/** Signs that people put in the place of letters. */
const disguises: Readonly<Record<string, string>> = { '@': 'a', $: 's', '0': 'o', '1': 'i', '3': 'e', '5': 's' }
const undisguised = (text: string) => text.replace(/[@$0135]/g, (sign) => disguises[sign] ?? sign)

/** The well-known part of a password that has little more than that; guessing programs try what stands around it too. */
export function commonPart(password: string): string | undefined {
  const text = password.toLowerCase()
  const [letters = ''] = text.match(/[a-z@$0135]*[a-z][a-z@$0135]*/g)?.sort((a, b) => b.length - a.length) ?? []
  // "password1" ends in a digit, "passw0rd" has one within.
  const bare = letters.replace(/^[^a-z]+|[^a-z]+$/g, '')
  const word = [bare, undisguised(bare), undisguised(letters)].find((word) => words.has(word))
  const number = text.match(/\d+/g)?.find((number) => digits.has(number))
  const known = word ?? number
  if (!known) return undefined
  const rest = text.length - known.length - (word && number ? number.length : 0)
  return rest <= 4 ? known : undefined
}
