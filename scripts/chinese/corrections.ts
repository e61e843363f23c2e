const listed = (text: string) => text.split(/\s+/).filter(Boolean)
const pairs = (text: string) => listed(text).map((pair) => pair.split(':') as [string, string])

/** Of several traditional forms, the second is what people write in Taiwan. */
export const variants = new Map(
  listed(`
    僞偽 喫吃 嬀媯 幺么 樑梁 污汙 潙溈 爲為 痹痺 皁皂 睾睪 糉粽 纔才 脣唇 蔿蒍 裏裡 踊踴 鍼針 麪麵 啓啟 嫺嫻 峯峰 棱稜 檐簷
    泄洩 潨潀 牀床 癡痴 着著 竈灶 繮韁 羣群 蔘參 衆眾 覈核 鉢缽 鮎鯰 齶顎 祕秘 孃娘
  `).map(([from = '', to = '']) => [from, to]),
)

/** Before these, a character is a family name. */
const titles = pairs(
  '先生:先生 女士:女士 小姐:小姐 太太:太太 老师:老師 医生:醫生 教授:教授 经理:經理 局长:局長 同学:同學 总:總 董:董 某:某 姐:姐 哥:哥 工:工 叔:叔 阿姨:阿姨 师傅:師傅 主任:主任 校长:校長 院长:院長 书记:書記 律师:律師 博士:博士',
)

/** Family names that are otherwise written in another way, with the names that people write most. */
const names = pairs(`
  于谦:于謙 于和伟:于和偉 于正:于正 于丹:于丹 于右任:于右任 于文文:于文文 于成龙:于成龍 于凤至:于鳳至 于适:于適 于小彤:于小彤 于朦胧:于朦朧
  余华:余華 余秋雨:余秋雨 余光中:余光中 余承东:余承東 余文乐:余文樂 余男:余男 余英时:余英時 余叔岩:余叔岩 余诗曼:余詩曼 余秀华:余秀華 余则成:余則成
  姓余:姓余 小余:小余 老余:老余 老于:老于 老于世故:老於世故 由于谦:由於謙
  于总好:于總好 于总您:于總您 于总说:于總說 于总请:于總請 于总，:于總， 于总。:于總。 于总！:于總！ 于总：:于總： 于总、:于總、
`)

/** What the dictionary lacks, or converts as few people would write. */
export const simplifiedCorrections = {
  characters: pairs('范:范 签:簽 岳:岳'),
  phrases: pairs(`
    舍入:捨入 克制:克制 托朋友:託朋友 这出戏:這齣戲 那出戏:那齣戲 冲了一杯:沖了一杯 冲一杯:沖一杯 换发:換發 石制:石製 胡同:胡同
    水干了:水乾了 衣服干了:衣服乾了 头发干了:頭髮乾了 头发都没干:頭髮都沒乾 皮肤干了:皮膚乾了 嘴唇干了:嘴唇乾了 眼泪干了:眼淚乾了 油漆干了:油漆乾了
    喉咙干:喉嚨乾 嗓子干:嗓子乾 干辣椒:乾辣椒 干葱:乾蔥
    方便面:方便麵 的面好吃:的麵好吃 面发好:麵發好 把面放:把麵放
    古人云:古人云 古语云:古語云 诗云:詩云 叫于:叫于 姓于:姓于 游标:游標 有关系:有關係 书签名称:書籤名稱
    天后宫:天后宮 天后庙:天后廟 乐坛天后:樂壇天后 歌坛天后:歌壇天后 影坛天后:影壇天后 流行天后:流行天后
    子丑:子丑 还没干:還沒乾 系在:繫在 这出悲剧:這齣悲劇 这出喜剧:這齣喜劇 海里有:海裡有 煮的面:煮的麵 回复原状:回復原狀
    最多只:最多只 至多只:至多只 两里:兩里 百里挑一:百里挑一 干的:幹的 是干的:是乾的
    不准:不准 不准确:不準確 不准时:不準時 说不准:說不準 拿不准:拿不準 算不准:算不準 看不准:看不準 发音不准:發音不準 时间不准:時間不準
    面粉刷:面粉刷 对面粉刷:對面粉刷 正面粉刷:正面粉刷 面粉碎:面粉碎 面粉红:面粉紅
    面太咸:麵太鹹 面凉了:麵涼了 困了想:睏了想 很困:很睏 困得睁:睏得睜 困得眼:睏得眼
    显示表:顯示表 旧表:舊表 调表:調表 换签:換簽 自动表:自動表 马里昂:馬里昂 马里兰:馬里蘭 湖里区:湖里區 澄江:澄江
  `).concat(
    names,
    [...'于余郁朴'].flatMap((name) => titles.map(([from, to]): [string, string] => [name + from, name + to])),
  ),
}

/** Behind these, 著 is 着 also before the title of a book or a song: "看著《紅樓夢》", but "白先勇著《臺北人》". */
export const verbsBeforeTitles = [
  ...'看讀聽念唸唱寫拿捧翻抱哼放奏背有帶印刊登題憑隨跟按照本掛貼擺留刻標彈抄玩演夾藏指對舉',
]

/** Whose names stand most before 著 without a title behind it: "（清）曹雪芹著". */
export const authors = listed(`
  司馬遷 羅貫中 施耐庵 吳承恩 曹雪芹 蒲松齡 吳敬梓 梁啟超 魯迅 胡適 老舍 巴金 茅盾 冰心 朱自清 林語堂 沈從文 梁實秋 張愛玲 蕭紅 金庸 古龍 瓊瑤
  余光中 白先勇 龍應台 余華 莫言
`)

export const traditionalCorrections = {
  // Taiwan has one character for 着 and 著, and forms that the mainland doesn't use.
  characters: pairs(
    '著:着 妳:你 牠:它 痺:痹 簷:檐 揹:背 伕:夫 薰:熏 暱:昵 睪:睾 濬:浚 鉅:巨 衞:卫 敍:叙 枱:台 粧:妆 糭:粽 吿:告',
  ),
  phrases: pairs(`
    著名:著名 著作:著作 著作權:著作权 著稱:著称 著者:著者 著述:著述 著錄:著录 著書:著书 名著:名著 巨著:巨著 鉅著:巨著 原著:原著
    專著:专著 論著:论著 譯著:译著 編著:编著 合著:合著 遺著:遗著 拙著:拙著 所著:所著 新著:新著 顯著:显著 卓著:卓著 昭著:昭著
    寫著名:写着名 刻著名:刻着名 印著名:印着名 簽著名:签着名 貼著名:贴着名 掛著名:挂着名 標著名:标着名 看著名單:看着名单 拿著名:拿着名 叫著名字:叫着名字
    土著:土著 見微知著:见微知著 撰著:撰著 甚麼:什么 藉著:借着
    著《:著《 著有《:著有《 著有多部:著有多部 著有多種:著有多种 著有長篇:著有长篇 著有小說:著有小说 著有詩集:著有诗集 著有散文:著有散文 錢鍾書著:钱锺书著
    想像:想象 座標:坐标 姊姊:姐姐 徵調:征调 文徵明:文徵明 薰衣草:薰衣草 於單:于单 鍾馗:钟馗
  `),
}

/** Before these, 只 counts also where no number stands before it: 有只猫, 买了只烤鸭. */
export const counted = listed(`
  猫 狗 鸟 鸡 鸭 鹅 兔 羊 猪 鼠 虎 熊 猴 狼 狐 鸽 鹰 燕 鹤 乌鸦 喜鹊 麻雀 鹦鹉 猫头鹰 企鹅 天鹅 老鼠 松鼠 老虎 狮 豹 大象 骆驼 刺猬 蝙蝠 蚊 苍蝇 蜜蜂 蝴蝶
  蜻蜓 蜘蛛 蚂蚁 虫 蟑螂 蟋蟀 青蛙 乌龟 螃蟹 虾 小猫 小狗 小鸟 小鸡 小鸭 小兔 小羊 小猪 小虫 大狗 大鸟 大公鸡 公鸡 母鸡 烤鸭 烤鸡 烧鸡 野猫 野兔 流浪
`)

/** Phrases that the list of words doesn't know. */
export const knownPhrases = new Set(
  listed('这只 那只 哪只 每只 这周 那周 吃面 很干 尽可 于谦 的钟 里亚 系上 掉发 红发 直发 有只 和面 系结 重制 只准'),
)
