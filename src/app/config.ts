import { siteOrigin } from '@/platform/device'

/**
 * What differs between the builds of two tenants. Addresses, keys and secrets come from the build's settings
 * (`.env.production`); without an address the client talks to the origin that serves it.
 */
const env = import.meta.env

const origin = siteOrigin()
const address = (value: string | undefined, otherwise = origin) => (value || otherwise).replace(/\/+$/, '')
const basePath = address(env.VITE_BASE_PATH)
/** Addresses with blanks between them. */
const listOf = (value = '') => value.split(/\s+/).filter(Boolean)

export const appConfig = {
  basePath,
  dasDomain: address(env.VITE_DAS_DOMAIN, basePath),
  appointCallbackUrl: `${basePath}/workorder/appointOrder/payCallback`,
  shareTitle: '',
  tenantId: env.VITE_TENANT_ID || '1544493075198644224',
  SDKAPPID: Number(env.VITE_IM_APP_ID || 0),
  SECRETKEY: env.VITE_IM_SECRET_KEY || '',
  useJavaCommunity: true,
  h5HostUrl: address(env.VITE_H5_HOST_URL),
  wxAppId: env.VITE_WX_APP_ID || '',
  appUpdateUrl: env.VITE_APP_UPDATE_URL || '',
  showPrivacyPolicy: true,
  privacyPolicyUrl: env.VITE_PRIVACY_POLICY_URL || '',
  privacyPolicyId: env.VITE_PRIVACY_POLICY_ID || '',
  protocolUrl: env.VITE_PROTOCOL_URL || '',
  protocolId: env.VITE_PROTOCOL_ID || '',
  /** What the services for real names and for contracts put into their links, and what the client opens instead. */
  nameCerDefaultDomain: env.VITE_REAL_NAME_DEFAULT_DOMAIN || '',
  nameCerDomain: env.VITE_REAL_NAME_DOMAIN || '',
  contactDefaultDomain: env.VITE_CONTRACT_DEFAULT_DOMAIN || '',
  contactDomain: env.VITE_CONTRACT_DOMAIN || '',
} as const

export const mapSdkConfig = {
  Api_url: address(env.VITE_DISTRIBUTION_SITE),
  map_global_key: env.VITE_MAP_KEY || '',
} as const

/** Settings beside the two records: keys, credentials and addresses that single modules need. */
export const settings = {
  /** The zone of the clocks by which the tenant's servers write times. */
  timeZone: env.VITE_TIME_ZONE || 'Asia/Shanghai',
  mapServiceUrl: address(env.VITE_MAP_SERVICE_URL, `${basePath}/map-service`),
  mapTileUrl: env.VITE_MAP_TILE_URL || `${basePath}/map-tiles/{z}/{x}/{y}.png`,
  languagePackFallbackBase: address(env.VITE_LANGUAGE_PACK_FALLBACK, basePath),
  pictureHost: address(env.VITE_PICTURE_HOST, basePath),
  storeName: env.VITE_STORE_NAME || '',
  /** The tenant's logo, which posters and their codes bear. */
  logo: env.VITE_LOGO || '/static/public/logo.png',
  /** Pictures of the login page: the tenant's logo, and what lies behind the whole page. */
  loginLogo: env.VITE_LOGIN_LOGO || '',
  loginBackground: env.VITE_LOGIN_BACKGROUND || '',
  /** The moving picture beneath the forms of an edition with a look of its own. */
  loginAnimation: env.VITE_LOGIN_ANIMATION || '',
  /** The picture above the flowers that can be subscribed to, in place of the client's own. */
  flowerBanner: env.VITE_FLOWER_BANNER || '',
  /** The picture that leads from an agent's income to the ranking, in place of the client's own. */
  incomeBanner: env.VITE_INCOME_BANNER || '',
  /** The picture that stands for the group leaders below an agent. */
  groupLeaderIcon: env.VITE_GROUP_LEADER_ICON || '',
  /** The picture above the points that can be paid out. */
  pointsWalletPicture: env.VITE_POINTS_WALLET_PICTURE || '',
  /** The picture above the application to become a shopkeeper, in place of the client's own. */
  shopkeeperBanner: env.VITE_SHOPKEEPER_BANNER || '',
  /** A pick-up point's shop: its banners, its categories' pictures by their places, the ways beside the point. */
  pointShop: {
    banners: listOf(env.VITE_POINT_SHOP_BANNERS),
    categories: listOf(env.VITE_POINT_SHOP_CATEGORIES),
    signIn: env.VITE_POINT_SHOP_SIGN_IN || '',
    points: env.VITE_POINT_SHOP_POINTS || '',
  },
  /** The pictures above the projects in preparation. */
  projectBanners: listOf(env.VITE_PROJECT_BANNERS),
  /** The picture on the poster that invites to ask for prices, in place of the client's own drawing. */
  inquiryPoster: env.VITE_INQUIRY_POSTER || '',
  /** Pictures that show which side of an identity card is wanted, in place of the client's own drawings. */
  identityCardPictures: {
    front: env.VITE_IDENTITY_CARD_FRONT || '',
    back: env.VITE_IDENTITY_CARD_BACK || '',
  },
  /** A picture of the papers of those who practise with the users of rented pianos. */
  partnerCertificate: env.VITE_PARTNER_CERTIFICATE || '',
  /** The picture that chats show of an invitation to open a shop. */
  storeInvitationPicture: env.VITE_STORE_INVITATION_PICTURE || '',
  /** The face of users who have chosen none. Other clients show it too, so it has a public address. */
  defaultAvatar: env.VITE_DEFAULT_AVATAR || `${address(env.VITE_H5_HOST_URL)}/static/public/img/avatar.svg`,
  /** The gateway whose users register without being shown an invitation code. */
  noInvitationBase: address(env.VITE_NO_INVITATION_BASE, ''),
  /** The address that posters lead to when there is no web site of shared pages. */
  appDownloadUrl: env.VITE_APP_DOWNLOAD_URL || '',
  /** The tenant's mini program in WeChat, and which edition of it: 0 as released, 1 under test, 2 for preview. */
  miniProgram: {
    id: env.VITE_MINI_PROGRAM_ID || '',
    type: Number(env.VITE_MINI_PROGRAM_EDITION || 0),
  },
  /** The service of riders and their deposits, unless the tenant's own settings name an address. There may be none. */
  riderServiceUrl: address(env.VITE_RIDER_SERVICE, ''),
  /**
   * The messaging service's administrator, on whose word messages count as read on the other side. Without an address
   * nothing is asked of them.
   */
  messagingAdmin: {
    url: address(env.VITE_IM_ADMIN_URL, __SANDBOX__ ? `${basePath}/v4/openim` : ''),
    appId: env.VITE_IM_ADMIN_APP_ID || '',
    identifier: env.VITE_IM_ADMIN_IDENTIFIER || '',
    userSig: env.VITE_IM_ADMIN_USER_SIG || '',
  },
  /** Pictures on the pages of chats and contacts, each in place of the client's own drawing. */
  messagingPictures: {
    people: env.VITE_IM_PEOPLE_PICTURE || '',
    gather: env.VITE_IM_GATHER_PICTURE || '',
    contacts: env.VITE_IM_CONTACTS_PICTURE || '',
    addFriend: env.VITE_IM_ADD_FRIEND_PICTURE || '',
    /** The picture of the messaging service's own notices. */
    notices: env.VITE_IM_NOTICES_PICTURE || '',
  },
  /** The assistant that answers customers in the shop's place, where the tenant wants that. There may be none. */
  chatAssistant: {
    url: address(env.VITE_CHAT_ASSISTANT_URL, __SANDBOX__ ? basePath : ''),
    token: env.VITE_CHAT_ASSISTANT_TOKEN || '',
  },
  /** The brand of the skin test: its name as a picture, and the face of users who have chosen none. */
  skinTestLogo: env.VITE_SKIN_TEST_LOGO || '',
  skinTestAvatar: env.VITE_SKIN_TEST_AVATAR || '',
  /** The sites that draw the reports of the skin and of the constitution. */
  skinReportSite: address(env.VITE_SKIN_REPORT_SITE),
  constitutionReportSite: address(env.VITE_CONSTITUTION_REPORT_SITE),
  /** The picture that says before a test of the constitution what comes, in place of the client's own drawing. */
  constitutionPicture: env.VITE_CONSTITUTION_PICTURE || '',
  /** The health file whose questions ask for the constitution. */
  physiqueQuestionSet: env.VITE_PHYSIQUE_QUESTION_SET || '1699710183427878914',
  /** The shop that technicians apply to; the platform itself when none is named. */
  technicianShop: {
    id: env.VITE_TECHNICIAN_SHOP_ID || '-1',
    name: env.VITE_TECHNICIAN_SHOP_NAME || '平台',
  },
  /** The mini program in which technicians and shops do their work. */
  merchantProgram: env.VITE_MERCHANT_PROGRAM_ID || '',
  /** Where the signing service leads to once a contract is signed. */
  signingReturnUrl: address(env.VITE_SIGNING_RETURN_URL),
  /** Signing keys of the routers, 32 hexadecimal digits each. */
  phpRouterKey: env.VITE_PHP_ROUTER_KEY || '',
  workOrderRouterKey: env.VITE_WORK_ORDER_ROUTER_KEY || '',
  /** The token that opens the directory of the users' students. */
  studentDirectoryToken: env.VITE_STUDENT_DIRECTORY_TOKEN || '',
  /** Base64 of "user:password", with which the tenant administration knows this client. */
  tenantClientCredential: env.VITE_TENANT_CLIENT_CREDENTIAL || '',
  /** What the signing key of the older services is derived with from the tenant id. */
  legacyKey: {
    factor: Number(env.VITE_LEGACY_KEY_FACTOR || 1),
    summand: Number(env.VITE_LEGACY_KEY_SUMMAND || 0),
    suffix: env.VITE_LEGACY_KEY_SUFFIX || '',
  },
} as const

export const diyServiceConfig = {
  imgDomain: address(env.VITE_DIY_PICTURE_HOST, basePath),
  webSocket: env.VITE_DIY_WEB_SOCKET || '',
  pingInterval: 1500,
  h5Domain: address(env.VITE_DIY_H5_DOMAIN, basePath),
  apiSecurity: false,
  publicKey: '',
  reqUrl: address(env.VITE_DIY_REQUEST_URL, basePath),
} as const

/** Where a web address really leads, with its port; the empty text for anything else. */
export function hostOf(address: unknown): string {
  try {
    const { protocol, host } = new URL(String(address))
    return /^https?:$/.test(protocol) ? host : ''
  } catch {
    return ''
  }
}

const hostsOf = (addresses: (string | undefined)[]) => new Set(addresses.map(hostOf).filter(Boolean))

/** Hosts with web pages of the tenant's. */
const sites = hostsOf([
  origin,
  basePath,
  appConfig.h5HostUrl,
  appConfig.privacyPolicyUrl,
  appConfig.protocolUrl,
  appConfig.nameCerDomain,
  appConfig.contactDomain,
  mapSdkConfig.Api_url,
  settings.skinReportSite,
  settings.constitutionReportSite,
  settings.signingReturnUrl,
  settings.appDownloadUrl,
  diyServiceConfig.h5Domain,
])
/** Hosts of pictures and files: what users have uploaded lies there, too, and may be a page. */
const fileHosts = hostsOf([settings.pictureHost, env.VITE_DIY_PICTURE_HOST])
/** Uploaded files lie on the client's own host: any site can lead back to one, which would read the session. */
export const standsAmongFiles = fileHosts.has(hostOf(origin))

/**
 * Whether a web address may pass for a part of the client. Where uploaded files lie, that is so only for a page that a
 * server or the settings have named (`isNamed`), and not for one that a link names.
 */
export const isOwnSite = (address: string, isNamed = false) =>
  sites.has(hostOf(address)) && (isNamed || !fileHosts.has(hostOf(address)))

export const packageRecord = { version: __APP_VERSION__ } as const
