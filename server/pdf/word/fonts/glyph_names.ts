import { dingbatList, glyphList } from './glyph_list'

/** Signs that the fonts of TeX name in their own way. */
const signs =
  'Acute:´ Breve:˘ Caron:ˇ Circumflex:ˆ Dbar:Đ Dieresis:¨ Digamma:Ϝ Dotaccent:˙ FFIsmall:ffi FFLsmall:ffl ' +
  'FFsmall:ff FIsmall:fi FLsmall:fl Finv:Ⅎ Germandbls:SS Germandblssmall:ss Gmir:⅁ Grave:` Hungarumlaut:˝ ' +
  'Ifractur:ℑ Lslashsmall:ł Macron:¯ Ng:Ŋ OEsmall:œ Omegainv:℧ Rfractur:ℜ Ring:˚ SS:SS SSsmall:ss Scaronsmall:š ' +
  'Tilde:˜ Yen:¥ Zcaronsmall:ž angbracketleft:⟨ angbracketright:⟩ anticlockwise:⟲ approxorequal:≊ archleftdown:↶ ' +
  'archrightdown:↷ arrowbothv:↕ arrowdblbothv:⇕ arrowparrleftright:⇆ arrowparrrightleft:⇄ arrowtailleft:↢ ' +
  'arrowtailright:↣ arrowtripleleft:⇚ arrowtripleright:⇛ arrowvertexdbl:‖ asteriskcentered:∗ baht:฿ barshort:∣ ' +
  'beth:ℶ between:≬ bigcircle:◯ born:* ceilingleft:⌈ ceilingright:⌉ check:✓ circleR:® circleS:Ⓢ circleasterisk:⊛ ' +
  'circledivide:⊘ circledot:⊙ circleequal:⊜ circleminus:⊖ circlering:⊚ clockwise:⟳ complement:∁ coproduct:∐ ' +
  'copyrightserif:© ct:ct curlyleft:↫ curlyright:↬ daleth:ℸ dbar:đ dblarrowdwn:⇊ dblarrowheadleft:↞ ' +
  'dblarrowheadright:↠ dblarrowup:⇈ dblbracketleft:⟦ dblbracketright:⟧ defines:≜ diamondmath:⋄ diamondsolid:♦ ' +
  'died:† difference:≏ discount:⁒ dividemultiply:⋇ divorced:⚮ dotlessj:ȷ dotplus:∔ downfall:⋎ downslope:⧹ ' +
  'epsilon1:ϵ epsiloninv:϶ equaldotleftright:≒ equaldotrightleft:≓ equalorfollows:⋟ equalorgreater:⪖ equalorless:⪕ ' +
  'equalorprecedes:⋞ equalorsimilar:≂ equalsdots:≑ equivasymptotic:≍ flat:♭ floorleft:⌊ floorright:⌋ ' +
  'follownotdbleqv:⪺ follownotslnteql:⪶ followornoteqvlnt:⋩ follows:≻ followsequal:⪰ followsorcurly:≽ ' +
  'followsorequal:≿ forces:⊩ forcesbar:⊪ fork:⋔ frown:⌢ geomequivalent:≎ greaterdbleqlless:⪌ greaterdblequal:≧ ' +
  'greaterdot:⋗ greaterlessequal:⋛ greatermuch:≫ greaternotdblequal:⪊ greaternotequal:⪈ greaterorapproxeql:⪆ ' +
  'greaterorequalslant:⩾ greaterornotdbleql:≩ greaterornotequal:≩ greaterornotsimilar:⋧ greaterorsimilar:≳ ' +
  'guarani:₲ harpoondownleft:⇃ harpoondownright:⇂ harpoonleftright:⇌ harpoonrightleft:⇋ harpoonupleft:↿ ' +
  'harpoonupright:↾ hyphenchar:- hyphendbl:⹀ hyphenminus:- integerdivide:∖ interrobang:‽ interrobangdown:⸘ ' +
  'intersectiondbl:⋒ intersectionsq:⊓ latticetop:⊤ leadsto:⇝ lessdbleqlgreater:⪋ lessdblequal:≦ lessdot:⋖ ' +
  'lessequalgreater:⋚ lessmuch:≪ lessnotdblequal:⪉ lessnotequal:⪇ lessorapproxeql:⪅ lessorequalslant:⩽ ' +
  'lessornotdbleql:≨ lessornotequal:≨ lessornotsimilar:⋦ lessorsimilar:≲ llbracket:⟦ longdbls:ſſ longsh:ſh ' +
  'longsi:ſi longsl:ſl longst:ſt lscript:ℓ maltesecross:✠ mapsto:↦ married:⚭ measuredangle:∡ mho:℧ multicloseleft:⋉ ' +
  'multicloseright:⋊ multimap:⊸ multiopenleft:⋋ multiopenright:⋌ naira:₦ nand:⊼ natural:♮ negationslash:\u0338 ng:ŋ ' +
  'nomero:№ notapproxequal:≇ notarrowboth:↮ notarrowleft:↚ notarrowright:↛ notbar:∤ notdblarrowboth:⇎ ' +
  'notdblarrowleft:⇍ notdblarrowright:⇏ notexistential:∄ notfollows:⊁ notfollowsoreql:⪰\u0338 notforces:⊮ ' +
  'notforcesextra:⊯ notgreaterdblequal:≧\u0338 notgreaterequal:≱ notgreaterorslnteql:⩾\u0338 ' +
  'notlessdblequal:≦\u0338 notlessequal:≰ notlessorslnteql:⩽\u0338 notprecedesoreql:⪯\u0338 notsatisfies:⊭ ' +
  'notshortbar:∤ notshortparallel:∦ notsimilar:≁ notsubseteql:⊈ notsubsetordbleql:⫅\u0338 notsubsetoreql:⊊ ' +
  'notsuperseteql:⊉ notsupersetordbleql:⫆\u0338 notsupersetoreql:⊋ nottriangeqlleft:⋬ nottriangeqlright:⋭ ' +
  'nottriangleleft:⋪ nottriangleright:⋫ notturnstile:⊬ ohm:Ω onefitted:1 orunderscore:⊻ owner:∋ parallelshort:∥ ' +
  'permyriad:‱ perpcorrespond:⩞ pertenthousand:‱ peso:₱ pi1:ϖ precedenotdbleqv:⪹ precedenotslnteql:⪵ ' +
  'precedeornoteqvlnt:⋨ precedesequal:⪯ precedesorcurly:≼ precedesorequal:≾ primereverse:‵ punctdash:— ' +
  'quillbracketleft:⁅ quillbracketright:⁆ rangedash:– recipe:℞ registerserif:® revasymptequal:⋍ revsimilar:∽ rho1:ϱ ' +
  'rightanglene:⌝ rightanglenw:⌜ rightanglese:⌟ rightanglesw:⌞ ringinequal:≖ rrbracket:⟧ satisfies:⊨ servicemark:℠ ' +
  'sharp:♯ shiftleft:↰ shiftright:↱ simequal:≃ similarequal:≃ slurabove:⌢ slurbelow:⌣ smile:⌣ sphericalangle:∢ ' +
  'square:□ squaredot:⊡ squareimage:⊏ squareminus:⊟ squaremultiply:⊠ squareoriginal:⊐ squareplus:⊞ ' +
  'squaresmallsolid:▪ squaresolid:■ squiggleleftright:↭ squiggleright:⇝ st:st star:⋆ subsetdbl:⋐ subsetdblequal:⫅ ' +
  'subsetnoteql:⊊ subsetornotdbleql:⫋ subsetornoteql:⊊ subsetsqequal:⊑ supersetdbl:⋑ supersetdblequal:⫆ ' +
  'supersetnoteql:⊋ supersetornotdbleql:⫌ supersetornoteql:⊋ supersetsqequal:⊒ threequartersemdash:— tie:⁀ ' +
  'trademarkserif:™ triangle:△ triangledownsld:▼ triangleinv:▽ triangleleft:◁ triangleleftequal:⊴ triangleleftsld:◀ ' +
  'triangleright:▷ trianglerightequal:⊵ trianglerightsld:▶ trianglesolid:▲ turnstileleft:⊢ turnstileright:⊣ ' +
  'twelveudash:– uniondbl:⋓ unionmulti:⊎ unionsq:⊔ uprise:⋏ upslope:⧸ vec:\u20d7 vector:\u20d7 visiblespace:␣ ' +
  'visualspace:␣ wreathproduct:≀'

function readList(list: string): Map<string, string> {
  const pairs = [...list.matchAll(/(\S+):(\S+)/g)]
  return new Map(pairs.map(([, name = '', code = '']) => [name, String.fromCodePoint(Number.parseInt(code, 16))]))
}

const characters = readList(glyphList)
const dingbats = readList(dingbatList)
for (const [, name = '', text = ''] of signs.matchAll(/(\S+):(\S+)/g)) characters.set(name, text)

/** What a glyph's name says that it shows: "f_i" is "fi", "four.oldstyle" is "4", "uni4E2D" is "中". */
export function charactersOfName(name: string, isDingbat = false): string | undefined {
  if (isDingbat) return dingbats.get(name)
  const [base = ''] = name.split('.')
  if (!base) return undefined
  const parts = base.split('_').map((part) => characters.get(part) ?? numbered(part) ?? arabic(part))
  return parts.includes(undefined) ? undefined : parts.join('')
}

/** Some fonts name the shapes that letters take in words: "behmedial" is one of "beharabic". */
function arabic(name: string): string | undefined {
  return characters.get(name.replace(/(isolated|initial|medial|final)$/, 'arabic'))
}

function numbered(name: string): string | undefined {
  const [, several, one] = /^(?:uni((?:[\dA-F]{4})+)|u([\dA-F]{4,6}))$/.exec(name) ?? []
  const codes = several?.match(/.{4}/g) ?? (one ? [one] : [])
  const points = codes.map((code) => Number.parseInt(code, 16))
  return points.length > 0 && points.every((point) => point <= 0x10ffff) ? String.fromCodePoint(...points) : undefined
}
