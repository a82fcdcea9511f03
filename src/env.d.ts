/// <reference types="vite/client" />
import 'vant'

/**
 * Gives the compiler types for what the build and the browser supply; nothing here exists at run
 * time. The import above makes this a module, so without `declare global` these declarations would
 * stay local to it. The interfaces merge with those of the same name in the libraries and add to
 * them.
 */
declare global {
  // Only the type: the build has to put the value in, or reading the name throws a ReferenceError.
  const __APP_VERSION__: string
  /** True in what `npm start`, `npm run dev` and the tests build: made for the stand-in servers, never for users. */
  const __SANDBOX__: boolean

  /** All that iPhones with iOS 15 know of the language beyond ES2022. */
  interface ReadonlyArray<T> {
    /**
     * The overload with the type guard has to come first, because TypeScript takes the first one
     * that fits. A guard also fits the looser signature, and the result would then lose its
     * narrowing: searching `(string | number)[]` with a guard for strings gives `string |
     * undefined` only through this one.
     */
    findLast<S extends T>(is: (value: T, index: number, array: readonly T[]) => value is S): S | undefined
    findLast(is: (value: T, index: number, array: readonly T[]) => unknown): T | undefined
    /**
     * Gives -1 when nothing matches, and 0 for a match at the start, so compare the result with -1
     * instead of testing whether it is truthy.
     */
    findLastIndex(is: (value: T, index: number, array: readonly T[]) => unknown): number
  }
  // Repeated because `Array` doesn't extend `ReadonlyArray` in TypeScript's library: a method
  // added to one is missing on the other. Here the callback gets the mutable array.
  interface Array<T> {
    findLast<S extends T>(is: (value: T, index: number, array: T[]) => value is S): S | undefined
    findLast(is: (value: T, index: number, array: T[]) => unknown): T | undefined
    findLastIndex(is: (value: T, index: number, array: T[]) => unknown): number
  }

  // Settings that Vite reads from the environment when it builds, so a changed value needs a new
  // build. Each is optional: code has to cope with its absence. A name left out is undefined, but
  // one set to nothing is an empty text, which `??` lets through and `||` doesn't. All are texts,
  // so numbers, flags and lists have to be parsed: 'false' is truthy.
  interface ImportMetaEnv {
    readonly VITE_BASE_PATH?: string
    readonly VITE_DAS_DOMAIN?: string
    readonly VITE_TENANT_ID?: string
    readonly VITE_TIME_ZONE?: string
    readonly VITE_IM_APP_ID?: string
    readonly VITE_IM_SECRET_KEY?: string
    readonly VITE_IM_ADMIN_URL?: string
    readonly VITE_IM_ADMIN_APP_ID?: string
    readonly VITE_IM_ADMIN_IDENTIFIER?: string
    readonly VITE_IM_ADMIN_USER_SIG?: string
    readonly VITE_IM_PEOPLE_PICTURE?: string
    readonly VITE_IM_GATHER_PICTURE?: string
    readonly VITE_IM_CONTACTS_PICTURE?: string
    readonly VITE_IM_ADD_FRIEND_PICTURE?: string
    readonly VITE_IM_NOTICES_PICTURE?: string
    readonly VITE_CHAT_ASSISTANT_URL?: string
    readonly VITE_CHAT_ASSISTANT_TOKEN?: string
    readonly VITE_SKIN_TEST_LOGO?: string
    readonly VITE_SKIN_TEST_AVATAR?: string
    readonly VITE_SKIN_REPORT_SITE?: string
    readonly VITE_CONSTITUTION_REPORT_SITE?: string
    readonly VITE_CONSTITUTION_PICTURE?: string
    readonly VITE_PHYSIQUE_QUESTION_SET?: string
    readonly VITE_TECHNICIAN_SHOP_ID?: string
    readonly VITE_TECHNICIAN_SHOP_NAME?: string
    readonly VITE_MERCHANT_PROGRAM_ID?: string
    readonly VITE_SIGNING_RETURN_URL?: string
    readonly VITE_H5_HOST_URL?: string
    readonly VITE_WX_APP_ID?: string
    readonly VITE_MINI_PROGRAM_ID?: string
    readonly VITE_MINI_PROGRAM_EDITION?: string
    readonly VITE_RIDER_SERVICE?: string
    readonly VITE_APP_UPDATE_URL?: string
    readonly VITE_APP_DOWNLOAD_URL?: string
    readonly VITE_PRIVACY_POLICY_URL?: string
    readonly VITE_PRIVACY_POLICY_ID?: string
    readonly VITE_PROTOCOL_URL?: string
    readonly VITE_PROTOCOL_ID?: string
    readonly VITE_DISTRIBUTION_SITE?: string
    readonly VITE_MAP_KEY?: string
    readonly VITE_MAP_SERVICE_URL?: string
    readonly VITE_MAP_TILE_URL?: string
    readonly VITE_LANGUAGE_PACK_FALLBACK?: string
    readonly VITE_PICTURE_HOST?: string
    readonly VITE_DECORATION_URL?: string
    readonly VITE_VELTRIX_URL?: string
    readonly VITE_DECORATION_TENANT_ID?: string
    readonly VITE_DECORATION_P_ID?: string
    readonly VITE_DECORATION_STORE_ID?: string
    readonly VITE_STORE_NAME?: string
    readonly VITE_LOGO?: string
    readonly VITE_LOGIN_LOGO?: string
    readonly VITE_LOGIN_BACKGROUND?: string
    readonly VITE_FLOWER_BANNER?: string
    readonly VITE_SHOPKEEPER_BANNER?: string
    readonly VITE_PARTNER_CERTIFICATE?: string
    readonly VITE_STORE_INVITATION_PICTURE?: string
    readonly VITE_PROJECT_BANNERS?: string
    readonly VITE_POINT_SHOP_BANNERS?: string
    readonly VITE_POINT_SHOP_CATEGORIES?: string
    readonly VITE_POINT_SHOP_SIGN_IN?: string
    readonly VITE_POINT_SHOP_POINTS?: string
    readonly VITE_INQUIRY_POSTER?: string
    readonly VITE_IDENTITY_CARD_FRONT?: string
    readonly VITE_IDENTITY_CARD_BACK?: string
    readonly VITE_REAL_NAME_DEFAULT_DOMAIN?: string
    readonly VITE_REAL_NAME_DOMAIN?: string
    readonly VITE_CONTRACT_DEFAULT_DOMAIN?: string
    readonly VITE_CONTRACT_DOMAIN?: string
    readonly VITE_INCOME_BANNER?: string
    readonly VITE_GROUP_LEADER_ICON?: string
    readonly VITE_POINTS_WALLET_PICTURE?: string
    readonly VITE_LOGIN_ANIMATION?: string
    readonly VITE_DEFAULT_AVATAR?: string
    readonly VITE_NO_INVITATION_BASE?: string
    readonly VITE_PHP_ROUTER_KEY?: string
    readonly VITE_WORK_ORDER_ROUTER_KEY?: string
    readonly VITE_TENANT_CLIENT_CREDENTIAL?: string
    readonly VITE_STUDENT_DIRECTORY_TOKEN?: string
    readonly VITE_LEGACY_KEY_FACTOR?: string
    readonly VITE_LEGACY_KEY_SUMMAND?: string
    readonly VITE_LEGACY_KEY_SUFFIX?: string
    readonly VITE_DIY_PICTURE_HOST?: string
    readonly VITE_DIY_WEB_SOCKET?: string
    readonly VITE_DIY_H5_DOMAIN?: string
    readonly VITE_DIY_REQUEST_URL?: string
  }
}

/**
 * Since this file is a module, this adds to Vue's own types. In a file without imports or exports
 * it would declare the module anew and hide them.
 */
declare module 'vue' {
  // Lets templates be type-checked where they use these components without an import. It registers
  // nothing: a name listed here still has to be registered with the app.
  interface GlobalComponents {
    AppIcon: (typeof import('@/components/AppIcon.vue'))['default']
    CuCustom: (typeof import('@/components/CuCustom.vue'))['default']
    PageBar: (typeof import('@/components/PageBar.vue'))['default']
  }
}
