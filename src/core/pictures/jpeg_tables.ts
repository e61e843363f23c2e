/** The format's own example tables, as they stand in a file: bytes in hexadecimal. */

/** Steps of the brightness and of the colours for a quality of 50, in zigzag order. */
export const stepsAtHalf = [
  '100b0c0e0c0a100e0d0e1211101318281a181616183123251d283a333d3c3933383740485c4e404457453738506d51575f626768673e4d71797064785c656763',
  '1112121815182f1a1a2f634238426363636363636363636363636363636363636363636363636363636363636363636363636363636363636363636363636363',
] as const

/** How many codes there are of each length from 1 to 16 bits, then what they stand for. */
interface Codes {
  readonly counts: string
  readonly symbols: string
}

const differences = '000102030405060708090a0b'

/** For the first coefficient of a block: how many bits its difference from the last block's has. */
export const firstCodes: readonly [Codes, Codes] = [
  { counts: '00010501010101010100000000000000', symbols: differences },
  { counts: '00030101010101010101010000000000', symbols: differences },
]

/** For all others: how many zeros stand before one, and how many bits it has. */
export const otherCodes: readonly [Codes, Codes] = [
  {
    counts: '0002010303020403050504040000017d',
    symbols:
      '01020300041105122131410613516107227114328191a1082342b1c11552d1f02433627282090a161718191a25262728292a3435363738393a' +
      '434445464748494a535455565758595a636465666768696a737475767778797a838485868788898a92939495969798999aa2a3a4a5a6a7a8a9' +
      'aab2b3b4b5b6b7b8b9bac2c3c4c5c6c7c8c9cad2d3d4d5d6d7d8d9dae1e2e3e4e5e6e7e8e9eaf1f2f3f4f5f6f7f8f9fa',
  },
  {
    counts: '00020102040403040705040400010277',
    symbols:
      '000102031104052131061241510761711322328108144291a1b1c109233352f0156272d10a162434e125f11718191a262728292a3536373839' +
      '3a434445464748494a535455565758595a636465666768696a737475767778797a82838485868788898a92939495969798999aa2a3a4a5a6a7' +
      'a8a9aab2b3b4b5b6b7b8b9bac2c3c4c5c6c7c8c9cad2d3d4d5d6d7d8d9dae2e3e4e5e6e7e8e9eaf2f3f4f5f6f7f8f9fa',
  },
]
