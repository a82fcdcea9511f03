import { appConfig } from './config'

/**
 * What single tenants have apart from everybody else. A page asks for the trait, never for the tenant; each name says
 * what is different, so that another tenant can be given the same.
 */
const traits = {
  // Editions
  /** Signs in on pages of its own; home shows the page of the user's week of pregnancy. */
  pregnancyEdition: ['1579317766736056320'],
  /** Signs in and registers on pages with a look of their own, which have no bar. */
  quarnEdition: ['1554019766455504896'],
  /** Phone numbers are Malaysian until the user chooses another country. */
  malaysianNumbers: ['1692056770031390720'],
  /** Has its own table of Chinese texts, which is also its first language. */
  ownChinese: ['1574970984526778368'],
  vantorTexts: ['1524657022975610880'],
  orlenmartTexts: ['1727981281444368384'],

  // Home and the bars
  /** Home is open to signed-in users only. */
  membersOnly: ['1594567260658470912', '1574970984526778368'],
  /** Home has a header of its own. */
  boxHeader: ['1689572425135820800'],
  logoOnHome: ['1551403824659566592'],
  /** Home's search block shows the user's recharge card and coupons. */
  walletOnHome: ['1548967655921422336'],
  cardInSearch: ['1548967655921422336', '1627633262765805568'],
  /** Home reminds of coupons and registers the shop even while a picker is open. */
  remindsDuringPicks: ['1571052629017235456'],
  /** The middle button of the tab bar opens a panel. */
  tabBarPanel: ['1554019766455504896'],
  /** Back buttons of micro pages have no text. */
  bareBack: ['1554019766455504896'],
  /** The user centre has no tabs for the identities; its blocks offer the change. */
  identityInBlocks: ['1630748818415030272'],
  /** Pages that stand alone have the word "返回" instead of a way home. */
  backOnLonePages: ['1551403824659566592'],

  // Shops and appointments
  /** A guest with a shop's invitation code is led to the login page. */
  bindsAfterLogin: ['1574970984526778368'],
  /** Shops of a decorated list open at their appointments. */
  appointmentStores: ['1579317766736056320', '1551403824659566592', '1540207691354607616'],
  /** The shop behind a goods item opens at its appointments. */
  appointmentsOfGoodsShop: ['1551403824659566592'],
  /** Shop pages begin with the user's pick-up point. */
  pickupPointOnShops: ['1552922991883718656', '1531154512344256512', '1524650792060194816'],
  /** The shop of a pick-up point names the point, with the ways to signing in and to other points. */
  pointOnItsShop: ['1552922991883718656', '1531154512344256512'],
  /** Goods in lists name their shop. */
  shopBesideGoods: ['1625319238509215745'],
  ownAppointmentList: ['1650025573990535168'],
  /** The appointments of the user's own shop are a tab. */
  appointmentsTab: ['1602588393659961344', '1633304126140190720'],
  /** Services and packages are booked as tickets, straight from their list. */
  ticketsFromList: ['1650025573990535168', '1531154512344256512'],
  /** The list of services has no tab for packages. */
  servicesOnly: ['1650025573990535168'],
  /** Technicians show neither their mail address nor their shop. */
  plainTechnicians: ['1551403824659566592'],
  /** Bookings are of a treatment: they name a patient, and need the notes on its risks read. */
  treatments: ['1540207691354607616'],
  /** The user chooses where a service takes place, and agrees to the terms of home visits. Technicians are near ones. */
  choosesPlaceOfService: ['1551403824659566592'],
  /** Bookings with shared technicians show neither shop nor service nor technician. */
  plainSharedBooking: ['1650025573990535168'],
  /** A confirmed consultation leads back to the user centre. */
  consultEndsAtCentre: ['1551403824659566592'],
  /** Who applies to work as a technician signs a contract first. */
  technicianContract: ['1551403824659566592'],

  // Work orders
  /** A service is ordered without a word of its price. */
  hidesWorkPrices: ['1668830513462513664'],
  /** Work orders are handed in: the balance pays them by itself if it covers them. */
  handsInWorkOrders: ['1668830513462513664'],
  /** What is told of a service answers questions. */
  answersOnServices: ['1668830513462513664'],

  // Catalogue
  /** Grey bands between the groups of a specification chooser. */
  bandedSpecs: ['1614825733769924608'],
  /** The category tab leads through all three levels to the goods; with tiles, two of them stand side by side. */
  categoryLevels: ['1579317766736056320', '1614825733769924608'],
  categoryTiles: ['1614825733769924608'],
  /** Names of categories take several lines. */
  longCategoryNames: ['1608343829407338496'],
  /** A search for goods doesn't offer the shops of the same name. */
  goodsSearchOnly: ['1551403824659566592'],

  // Checkout
  /** The cart calls the goods below it other goods. */
  otherGoodsBelowCart: ['1544493075198644224'],
  /** Every order may be brought at once, whatever its goods say. */
  fastDelivery: ['1571052629017235456'],
  /** The freight of parcels is paid when they arrive. */
  freightOnArrival: ['1571052629017235456'],
  /** Points earned by work pay a part of an order. */
  labourPoints: ['1524649515670573056'],
  /** Who collects an order at the shop leaves no phone number. */
  pickupWithoutPhone: ['1610244092229586944', '1693951233850871808', '1694293597324840960'],
  /** Nothing is recommended below a paid order. */
  plainPayResult: ['1650025573990535168'],
  /** What the user has paid in is called "储值" instead of "余额". */
  storedValue: ['1574970984526778368'],
  /** The balance can be chosen although it doesn't cover the price; the rest is paid by WeChat. */
  shortBalance: ['1552560836520972288', '1574970984526778368', '1531154512344256512', '1528990390840201216'],

  // Orders
  /** The address of an order stays as it was given. */
  fixedOrderAddress: ['1644212539023953920'],
  /** The service that sends riders out tells who is on the way. */
  asksForRider: ['1571052629017235456', '1644212539023953920'],
  /** What a rider brings leads neither to its goods nor to its shop. */
  plainRiderOrders: ['1644212539023953920'],
  /** Orders show neither rider nor map. */
  hidesRider: ['1644212420220293120'],

  // Chats
  /** Teachers greet who opens a chat with them. */
  teachersGreet: ['1579317766736056320'],
  /** Who gets a message is told of it outside the client, too. */
  pushesMessages: ['1551403824659566592'],

  // Health
  /** The user's health records come in tabs: the person, the diagnoses, the log, the tests, the follow-ups. */
  tabbedHealthRecords: ['1681903943334236161'],

  // Accounts
  /** Addresses name a contact in place of a receiver. */
  contactsInAddresses: ['1668830513462513664'],
  /** Nothing is delivered outside of Hong Kong. */
  hongKongOnly: ['1558294990147555328'],
  /** The profile leads to the real-name authentication. */
  realNameOnProfile: ['1571052629017235456'],

  // Wallet
  /** The balance can't be topped up. */
  noRecharge: ['1552560836520972288'],
  /** The points page shows the number alone, without a way to the goods for points. */
  plainPoints: ['1607217235519344640'],
  /** Users give points and labour points to each other. */
  pointsGifts: ['1524649515670573056'],

  // Coupons
  /** The coupon bag begins with the recharge cards, in any shop mode. */
  rechargeCardsInBag: ['1540207691354607616'],
  /** What gives a coupon to a friend is orange. */
  orangeGifts: ['1614825733769924608'],

  // Content
  /** The like button of an article is white until the user likes it. */
  whiteLikeButton: ['1554019766455504896'],
  /** The player of the video library is a square. */
  squareVideos: ['1579317766736056320'],

  // Enterprises
  /** An enterprise registers without turnover, sizes and pictures. */
  briefEnterprises: ['1524657022975610880'],

  // Community
  /** The community begins with ways to its parts, and shows its featured posts as cards. */
  businessCircle: ['1554019766455504896'],
  /** The community is the user's own diary. */
  privateDiary: ['1579317766736056320'],
  /** Only users who are bound to a business system publish. */
  boundUsersPublish: ['1544493075198644224'],

  // Projects
  /** Orders give to a fund for projects. */
  fundPool: ['1544493075198644224'],
  /** Only users who are bound to a business system start projects. */
  boundUsersStartProjects: ['1544493075198644224'],
} as const satisfies Record<string, readonly string[]>

export const tenantHas = (trait: keyof typeof traits) =>
  (traits[trait] as readonly string[]).includes(appConfig.tenantId)
