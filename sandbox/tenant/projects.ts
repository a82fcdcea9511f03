/** The crowd projects of the neighbourhood. */

export const industries = ['手作工坊', '餐饮', '教育', '文化创意', '社区服务', '农业', '健康', '科技'].map(
  (industry_name, at) => ({ id: at + 1, industry_name }),
)

/**
 * Ids count from 1 in list order, as those of `industries` do: '社区共建' is 1 and '公益' 6. A label put
 * in between would shift the id of each one behind it, so a new one belongs at the end.
 */
export const labels = ['社区共建', '低风险', '招合伙人', '可远程', '实体店', '公益'].map(
  (label_name, at) => ({
    id: at + 1,
    label_name,
  }),
)

/** Who starts the projects of others. */
export const founders = [
  { name: '林知夏', position: '陶艺师', company: '半山设计' },
  { name: '周以安', position: '运营', company: '南岸咖啡' },
  { name: '沈清和', position: '产品设计师', company: '半山设计' },
  { name: '许言', position: '', company: '南岸咖啡' },
  { name: '何伯', position: '制茶人', company: '' },
]

/**
 * `drawing` joins a drawing and a tone with a dot, as in 'mug.clay', the pair that `picture` takes
 * as two arguments elsewhere. `industry` keeps to 1 to 8, the ids of `industries` and not its
 * indexes: 2 in the seed of the bakery is '餐饮', which stands at index 1.
 */
type Seed = [name: string, drawing: string, industry: number, target: string]

/** The first three are the demo user's own. */
export const seeds: Seed[] = [
  ['木棉里共享陶艺工坊', 'mug.clay', 1, '租下巷口的旧仓库，置两台电窑，让街坊随时能来做一只杯子。'],
  ['周末旧物修理铺', 'lamp.honey', 5, '把坏掉的台灯和椅子带来，修好再带回去。'],
  ['社区茶席共学计划', 'teapot.sage', 3, '每月一席，从认识茶叶开始，最后一起去一趟凤凰山。'],
  ['河岸面包房二号店', 'bread.honey', 2, '一号店每天上午就卖完，想在河对岸再开一间。'],
  ['阳台种菜互助社', 'plant.moss', 6, '种子、土和经验都可以借，收成一起做一顿饭。'],
  ['老城声音档案馆', 'vase.ink', 4, '录下叫卖声、渡轮和骑楼下的雨，做成可以听的地图。'],
  ['邻里晚托小课堂', 'bowl.blush', 3, '放学到家长下班之间，孩子有地方写作业、读书、画画。'],
  ['手冲咖啡移动车', 'mug.sand', 2, '一辆三轮车，三个点位，早高峰也喝得上认真做的咖啡。'],
  ['无塑杂货店', 'soap.sage', 5, '自带瓶罐来装洗衣液、米和坚果。'],
  ['骑楼植物染工作室', 'towel.mist', 1, '用薯莨、蓝草和茶渣染布，做成围裙和窗帘。'],
  ['社区厨房午餐计划', 'bowl.clay', 7, '给独居的长辈做少盐的午饭，中午送到门口。'],
  ['小满山茶园认养', 'teapot.moss', 6, '认养一分茶园，春天收两斤自己的茶。'],
  ['巷子里的电影夜', 'lamp.ink', 4, '每周五放一部老电影，片单由观众投票。'],
  ['低温烘焙教室', 'bowl.cream', 3, '六个人一班，带走自己烤的蛋糕。'],
  ['街坊工具图书馆', 'basket.sand', 5, '电钻一年只用两次，不如大家共用一把。'],
  ['助眠香薰实验室', 'candle.lilac', 7, '和中医馆一起调配方，每一款都先让街坊试两周。'],
  ['智能花盆开源项目', 'plant.mist', 8, '缺水会亮灯的花盆，图纸和程序全部公开。'],
  ['旧衣改造裁缝铺', 'bag.blush', 1, '外套改小、牛仔裤改包，把衣柜里的布用完。'],
  ['晨间豆浆档', 'juice.cream', 2, '六点开档，豆子当天泡、当天磨。'],
  ['儿童木工营', 'blocks.honey', 3, '真锯子、真刨子，做一张自己的小凳。'],
]

/** Twice as many: each has led to another one elsewhere. */
export const districts = ['越秀', '荔湾']

/**
 * Bare strings without an id, unlike the labels, so only the position tells one from another.
 */
export const impressions = [
  '发起人很靠谱，账目每月都公开',
  '去现场看过，比照片更有意思',
  '预算写得很细，放心',
  '希望能在我们那边也开一个',
]
