/// <reference types="vite/client" />
import 'vant'

declare global {
  const __APP_VERSION__: string

  interface ImportMetaEnv {
    readonly VITE_BASE_PATH?: string
    readonly VITE_DAS_DOMAIN?: string
    readonly VITE_TENANT_ID?: string
    readonly VITE_IM_APP_ID?: string
    readonly VITE_IM_SECRET_KEY?: string
    readonly VITE_H5_HOST_URL?: string
    readonly VITE_WX_APP_ID?: string
    readonly VITE_APP_UPDATE_URL?: string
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
  }
}
