/**
 * Writes the table of countries and regions: `npm run countries`. The names and their order are those of Node's Unicode
 * data, the codes come from packages; no package has the capitals.
 */
import { writeFileSync } from 'node:fs'
import countries from 'i18n-iso-countries'
import { type CountryCode, getCountryCallingCode, Metadata } from 'libphonenumber-js'
import type { CountryReferenceEntry } from '@/domain/services/dates/country_code_tools'

/** By their international names. Two places have none. */
const capitals = `
  AD Andorra la Vella; AE Abu Dhabi; AF Kabul; AG St. John's; AI The Valley; AL Tirana; AM Yerevan; AO Luanda;
  AR Buenos Aires; AS Pago Pago; AT Vienna; AU Canberra; AW Oranjestad; AX Mariehamn; AZ Baku; BA Sarajevo;
  BB Bridgetown; BD Dhaka; BE Brussels; BF Ouagadougou; BG Sofia; BH Manama; BI Gitega; BJ Porto-Novo; BL Gustavia;
  BM Hamilton; BN Bandar Seri Begawan; BO Sucre; BQ; BR Brasilia; BS Nassau; BT Thimphu; BW Gaborone; BY Minsk;
  BZ Belmopan; CA Ottawa; CC West Island; CD Kinshasa; CF Bangui; CG Brazzaville; CH Bern; CI Yamoussoukro;
  CK Avarua; CL Santiago; CM Yaounde; CN Beijing; CO Bogota; CR San Jose; CU Havana; CV Praia; CW Willemstad;
  CX Flying Fish Cove; CY Nicosia; CZ Prague; DE Berlin; DJ Djibouti; DK Copenhagen; DM Roseau; DO Santo Domingo;
  DZ Algiers; EC Quito; EE Tallinn; EG Cairo; EH El-Aaiun; ER Asmara; ES Madrid; ET Addis Ababa; FI Helsinki;
  FJ Suva; FK Stanley; FM Palikir; FO Torshavn; FR Paris; GA Libreville; GB London; GD St. George's; GE Tbilisi;
  GF Cayenne; GG St Peter Port; GH Accra; GI Gibraltar; GL Nuuk; GM Banjul; GN Conakry; GP Basse-Terre;
  GQ Ciudad de la Paz; GR Athens; GT Guatemala City; GU Hagatna; GW Bissau; GY Georgetown; HK Hong Kong;
  HN Tegucigalpa; HR Zagreb; HT Port-au-Prince; HU Budapest; ID Jakarta; IE Dublin; IL Jerusalem; IM Douglas;
  IN New Delhi; IO Diego Garcia; IQ Baghdad; IR Tehran; IS Reykjavik; IT Rome; JE Saint Helier; JM Kingston;
  JO Amman; JP Tokyo; KE Nairobi; KG Bishkek; KH Phnom Penh; KI Tarawa; KM Moroni; KN Basseterre; KP Pyongyang;
  KR Seoul; KW Kuwait City; KY George Town; KZ Astana; LA Vientiane; LB Beirut; LC Castries; LI Vaduz; LK Colombo;
  LR Monrovia; LS Maseru; LT Vilnius; LU Luxembourg; LV Riga; LY Tripoli; MA Rabat; MC Monaco; MD Chisinau;
  ME Podgorica; MF Marigot; MG Antananarivo; MH Majuro; MK Skopje; ML Bamako; MM Nay Pyi Taw; MN Ulaanbaatar;
  MO Macao; MP Saipan; MQ Fort-de-France; MR Nouakchott; MS Plymouth; MT Valletta; MU Port Louis; MV Male;
  MW Lilongwe; MX Mexico City; MY Kuala Lumpur; MZ Maputo; NA Windhoek; NC Noumea; NE Niamey; NF Kingston; NG Abuja;
  NI Managua; NL Amsterdam; NO Oslo; NP Kathmandu; NR Yaren; NU Alofi; NZ Wellington; OM Muscat; PA Panama City;
  PE Lima; PF Papeete; PG Port Moresby; PH Manila; PK Islamabad; PL Warsaw; PM Saint-Pierre; PR San Juan;
  PS East Jerusalem; PT Lisbon; PW Melekeok; PY Asuncion; QA Doha; RE Saint-Denis; RO Bucharest; RS Belgrade;
  RU Moscow; RW Kigali; SA Riyadh; SB Honiara; SC Victoria; SD Khartoum; SE Stockholm; SG Singapore; SH Jamestown;
  SI Ljubljana; SJ Longyearbyen; SK Bratislava; SL Freetown; SM San Marino; SN Dakar; SO Mogadishu; SR Paramaribo;
  SS Juba; ST Sao Tome; SV San Salvador; SX Philipsburg; SY Damascus; SZ Mbabane; TC Cockburn Town; TD N'Djamena;
  TG Lome; TH Bangkok; TJ Dushanbe; TK; TL Dili; TM Ashgabat; TN Tunis; TO Nuku'alofa; TR Ankara; TT Port of Spain;
  TV Funafuti; TW Taipei; TZ Dodoma; UA Kyiv; UG Kampala; US Washington; UY Montevideo; UZ Tashkent; VA Vatican City;
  VC Kingstown; VE Caracas; VG Road Town; VI Charlotte Amalie; VN Hanoi; VU Port Vila; WF Mata Utu; WS Apia;
  YE Sanaa; YT Mamoudzou; ZA Pretoria; ZM Lusaka; ZW Harare
`

/**
 * Both constants have to stand above the rows, whose map runs at once and asks for the names. For
 * a region that it has no name for, Intl.DisplayNames gives back the code itself, so such a row
 * would show two letters instead of a Chinese name.
 */
const names = new Intl.DisplayNames('zh-CN', { type: 'region' })
const { compare } = new Intl.Collator('zh-CN')

/**
 * Semicolons separate the places and none follows the last. One there would make another row with
 * an empty code, at which names.of throws.
 */
const rows = capitals.split(';').map((place): CountryReferenceEntry => {
  // The trim takes away line breaks and indentation. "AD Andorra la Vella" gives the code AD and
  // three words, which are joined again below; "BQ" alone gives an empty capital.
  const [alpha2 = '', ...capital] = place.trim().split(' ')
  // The order of these properties matters: Object.values writes them in this order, and the made
  // file takes each row apart by position. Whoever adds or moves one has to change the template at
  // the end too. A code that the package lacks becomes an empty text and doesn't stop the run.
  return {
    alpha2,
    alpha3: countries.alpha2ToAlpha3(alpha2) ?? '',
    numeric: countries.alpha2ToNumeric(alpha2) ?? '',
    nameZh: names.of(alpha2) ?? '',
    dialCode: dialCode(alpha2 as CountryCode),
    capital: capital.join(' '),
  }
})

/** "+86", and where one area code leads to the whole place, that too: "+1 264". */
function dialCode(place: CountryCode): string {
  // The object keeps the chosen place as its state, so the plan has to be selected before
  // numberingPlan is read.
  const metadata = new Metadata()
  metadata.selectNumberingPlan(place)
  const leadingDigits = metadata.numberingPlan?.leadingDigits() ?? ''
  // The leading digits are a pattern that tells apart places with the same calling code. Only two
  // or three plain digits count as an area code: "264" is added after the calling code, while
  // alternatives such as "33|7" fail the test and leave the calling code alone.
  return `+${getCountryCallingCode(place)}${/^\d{2,3}$/.test(leadingDigits) ? ` ${leadingDigits}` : ''}`
}

/**
 * Sorted by the Chinese collation, so the order can change with the Unicode data of the Node that
 * runs this. A row comes out as ['AD', 'AND', '020', …]; the numeric code stays a text because a
 * number would lose its leading zero.
 */
const written = rows
  .sort((a, b) => compare(a.nameZh, b.nameZh))
  .map((row) => `  [${Object.values(row).map(quoted).join(', ')}],`)

/**
 * Puts a text with an apostrophe, such as St. John's, into double quotes, and others into single
 * ones. Nothing is escaped, so a text must hold neither both kinds of quotes nor a backslash.
 */
function quoted(text: string): string {
  return text.includes("'") ? `"${text}"` : `'${text}'`
}

// The path is relative, so this has to run from the project's root. It replaces the whole table:
// changes made there by hand are lost with the next run.
writeFileSync(
  'src/data/reference/country_reference_data.ts',
  `// Made by \`npm run countries\`.
import type { CountryReferenceEntry } from '@/domain/services/dates/country_code_tools'

const rows = [
${written.join('\n')}
] as const

/** By the sound of their Chinese names. */
export const countryReferenceEntries: readonly CountryReferenceEntry[] = rows.map(
  ([alpha2, alpha3, numeric, nameZh, dialCode, capital]) => ({ alpha2, alpha3, numeric, nameZh, dialCode, capital }),
)
`,
)
