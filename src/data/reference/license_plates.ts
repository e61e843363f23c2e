import type { LicensePlateEntry } from '@/domain/services/dates/license_plate_tools'

export const licensePlateEntries: readonly LicensePlateEntry[] = [
  { abbreviations: ['京'], region: '北京市', capital: '北京' },
  { abbreviations: ['津'], region: '天津市', capital: '天津' },
  { abbreviations: ['沪'], region: '上海市', capital: '上海' },
  { abbreviations: ['渝'], region: '重庆市', capital: '重庆' },
  {
    abbreviations: ['冀'],
    region: '河北省',
    capital: '石家庄',
    cities: 'A石家庄 B唐山 C秦皇岛 D邯郸 E邢台 F保定 G张家口 H承德 J沧州 R廊坊 T衡水 X雄安',
  },
  {
    abbreviations: ['豫'],
    region: '河南省',
    capital: '郑州',
    cities:
      'A郑州 B开封 C洛阳 D平顶山 E安阳 F鹤壁 G新乡 H焦作 J濮阳 K许昌 L漯河 M三门峡 N商丘 P周口 Q驻马店 R南阳 S信阳 U济源',
  },
  {
    abbreviations: ['云', '滇'],
    region: '云南省',
    capital: '昆明',
    cities: 'A昆明 C昭通 D曲靖 E楚雄 F玉溪 G红河 H文山 J普洱 K西双版纳 L大理 M保山 N德宏 P丽江 Q怒江 R迪庆 S临沧',
  },
  {
    abbreviations: ['辽'],
    region: '辽宁省',
    capital: '沈阳',
    cities: 'A沈阳 B大连 C鞍山 D抚顺 E本溪 F丹东 G锦州 H营口 J阜新 K辽阳 L盘锦 M铁岭 N朝阳 P葫芦岛',
  },
  {
    abbreviations: ['黑'],
    region: '黑龙江省',
    capital: '哈尔滨',
    cities: 'A哈尔滨 B齐齐哈尔 C牡丹江 D佳木斯 E大庆 F伊春 G鸡西 H鹤岗 J双鸭山 K七台河 L哈尔滨 M绥化 N黑河 P大兴安岭',
  },
  {
    abbreviations: ['湘'],
    region: '湖南省',
    capital: '长沙',
    cities: 'A长沙 B株洲 C湘潭 D衡阳 E邵阳 F岳阳 G张家界 H益阳 J常德 K娄底 L郴州 M永州 N怀化 U湘西',
  },
  {
    abbreviations: ['皖'],
    region: '安徽省',
    capital: '合肥',
    cities: 'A合肥 B芜湖 C蚌埠 D淮南 E马鞍山 F淮北 G铜陵 H安庆 J黄山 K阜阳 L宿州 M滁州 N六安 P宣城 Q巢湖 R池州 S亳州',
  },
  {
    abbreviations: ['鲁'],
    region: '山东省',
    capital: '济南',
    cities:
      'A济南 B青岛 C淄博 D枣庄 E东营 F烟台 G潍坊 H济宁 J泰安 K威海 L日照 M滨州 N德州 P聊城 Q临沂 R菏泽 S济南 U青岛 V潍坊 Y烟台',
  },
  {
    abbreviations: ['新'],
    region: '新疆维吾尔自治区',
    capital: '乌鲁木齐',
    cities:
      'A乌鲁木齐 B昌吉 C石河子 D奎屯 E博尔塔拉 F伊犁 G塔城 H阿勒泰 J克拉玛依 K吐鲁番 L哈密 M巴音郭楞 N阿克苏 P克孜勒苏 Q喀什 R和田',
  },
  {
    abbreviations: ['苏'],
    region: '江苏省',
    capital: '南京',
    cities: 'A南京 B无锡 C徐州 D常州 E苏州 F南通 G连云港 H淮安 J盐城 K扬州 L镇江 M泰州 N宿迁 U苏州',
  },
  {
    abbreviations: ['浙'],
    region: '浙江省',
    capital: '杭州',
    cities: 'A杭州 B宁波 C温州 D绍兴 E湖州 F嘉兴 G金华 H衢州 J台州 K丽水 L舟山',
  },
  {
    abbreviations: ['赣'],
    region: '江西省',
    capital: '南昌',
    cities: 'A南昌 B赣州 C宜春 D吉安 E上饶 F抚州 G九江 H景德镇 J萍乡 K新余 L鹰潭 M南昌',
  },
  {
    abbreviations: ['鄂'],
    region: '湖北省',
    capital: '武汉',
    cities: 'A武汉 B黄石 C十堰 D荆州 E宜昌 F襄阳 G鄂州 H荆门 J黄冈 K孝感 L咸宁 M仙桃 N潜江 P神农架 Q恩施 R天门 S随州',
  },
  {
    abbreviations: ['桂'],
    region: '广西壮族自治区',
    capital: '南宁',
    cities: 'A南宁 B柳州 C桂林 D梧州 E北海 F崇左 G来宾 H桂林 J贺州 K玉林 L百色 M河池 N钦州 P防城港 R贵港',
  },
  {
    abbreviations: ['甘', '陇'],
    region: '甘肃省',
    capital: '兰州',
    cities: 'A兰州 B嘉峪关 C金昌 D白银 E天水 F酒泉 G张掖 H武威 J定西 K陇南 L平凉 M庆阳 N临夏 P甘南',
  },
  {
    abbreviations: ['晋'],
    region: '山西省',
    capital: '太原',
    cities: 'A太原 B大同 C阳泉 D长治 E晋城 F朔州 H忻州 J吕梁 K晋中 L临汾 M运城',
  },
  {
    abbreviations: ['蒙'],
    region: '内蒙古自治区',
    capital: '呼和浩特',
    cities: 'A呼和浩特 B包头 C乌海 D赤峰 E呼伦贝尔 F兴安盟 G通辽 H锡林郭勒 J乌兰察布 K鄂尔多斯 L巴彦淖尔 M阿拉善',
  },
  {
    abbreviations: ['陕', '秦'],
    region: '陕西省',
    capital: '西安',
    cities: 'A西安 B铜川 C宝鸡 D咸阳 E渭南 F汉中 G安康 H商洛 J延安 K榆林 U西安 V杨凌',
  },
  {
    abbreviations: ['吉'],
    region: '吉林省',
    capital: '长春',
    cities: 'A长春 B吉林 C四平 D辽源 E通化 F白山 G白城 H延边 J松原',
  },
  {
    abbreviations: ['闽'],
    region: '福建省',
    capital: '福州',
    cities: 'A福州 B莆田 C泉州 D厦门 E漳州 F龙岩 G三明 H南平 J宁德 K福州',
  },
  {
    abbreviations: ['贵', '黔'],
    region: '贵州省',
    capital: '贵阳',
    cities: 'A贵阳 B六盘水 C遵义 D铜仁 E黔西南 F毕节 G安顺 H黔东南 J黔南',
  },
  {
    abbreviations: ['粤'],
    region: '广东省',
    capital: '广州',
    cities:
      'A广州 B深圳 C珠海 D汕头 E佛山 F韶关 G湛江 H肇庆 J江门 K茂名 L惠州 M梅州 N汕尾 P河源 Q阳江 R清远 S东莞 T中山 U潮州 V揭阳 W云浮 X佛山 Y佛山 Z港澳入境',
  },
  {
    abbreviations: ['青'],
    region: '青海省',
    capital: '西宁',
    cities: 'A西宁 B海东 C海北 D黄南 E海南州 F果洛 G玉树 H海西',
  },
  {
    abbreviations: ['藏'],
    region: '西藏自治区',
    capital: '拉萨',
    cities: 'A拉萨 B昌都 C山南 D日喀则 E那曲 F阿里 G林芝',
  },
  {
    abbreviations: ['川', '蜀'],
    region: '四川省',
    capital: '成都',
    cities:
      'A成都 B绵阳 C自贡 D攀枝花 E泸州 F德阳 G成都 H广元 J遂宁 K内江 L乐山 M资阳 Q宜宾 R南充 S达州 T雅安 U阿坝 V甘孜 W凉山 X广安 Y巴中 Z眉山',
  },
  { abbreviations: ['宁'], region: '宁夏回族自治区', capital: '银川', cities: 'A银川 B石嘴山 C吴忠 D固原 E中卫' },
  { abbreviations: ['琼'], region: '海南省', capital: '海口', cities: 'A海口 B三亚 E洋浦 F儋州' },
]
