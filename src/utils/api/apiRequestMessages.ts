/*
 * Looks up short request texts by key in the language held in storage. Each language's texts are
 * given as a bare list that is paired with the shared key list by position. Lookup goes through
 * the stored language first, then `zh-CN`, whose list must therefore stay complete.
 */
import { getStorage } from '@/platform/storage'

/**
 * The order is binding: inserting or moving a key shifts the texts of all languages, so append new
 * ones.
 */
const keys = [
  'api.Loading',
  'api.Tips',
  'api.expirationSession',
  'api.loginMall',
  'api.requestError',
  'api.serverMaintenance',
  'api.notStarted',
  'api.tryAgain',
  'api.cancel',
  'api.confirm',
  'api.error',
  'api.buy',
] as const

export type ApiMessage = (typeof keys)[number]

/**
 * A short list fills only the leading keys: `table('Carregamento')` yields just `api.Loading`.
 */
const table = (...texts: string[]) =>
  Object.fromEntries(texts.map((text, index) => [keys[index]!, text])) as Partial<Record<ApiMessage, string>>

/** The request functions speak before the message tables are there, so they have their own few texts. */
export const apiRequestMessages: Record<string, Partial<Record<ApiMessage, string>>> = {
  'zh-CN': table(
    '加载中',
    '提示',
    'session过期重新登录',
    '请先登录商城',
    '接口请求出错，请检查手机网络',
    '服务器维护中，请稍后再来',
    '503错误，服务未启动',
    '网络正在开小差，请稍后再试',
    '取消',
    '确认',
    '错误：',
    '购买',
  ),
  'zh-HK': table(
    '加載中',
    '提示',
    'session過期重新登入',
    '請先登錄商城',
    '介面請求出錯，請檢查手機網絡',
    '服務器維護中，請稍後再來',
    '503錯誤，服務未啟動',
    '網絡正在開小差，請稍後再試',
    '取消',
    '確認',
    '錯誤：',
    '購買',
  ),
  en: table(
    'Loading',
    'Tips',
    'Sign in again after expiration session',
    'Please log in to the mall first',
    'Interface request error, please check the mobile network',
    'The server is under maintenance, please come back later',
    '503 error, service not started',
    'The network is wandering, please try again later',
    'cancel',
    'confirm',
    'error:',
    'buy',
  ),
  portuguese: table('Carregamento'),
  spanish: table('En carga'),
  russian: table('Загрузка'),
  hindi: table('लोड किया जा रहा है'),
  thai: table('กำลังโหลด'),
  arabic: table('\u00a0تحميل'),
}

/** A request text in the stored language; one that this language lacks comes in Chinese. */
export function apiText(key: ApiMessage): string {
  // Read on every call, so a changed language applies from the next text.
  const locale = getStorage<string>('lang') || 'zh-CN'
  // With `thai` stored, `api.cancel` gives '取消'; an unknown locale falls back likewise.
  return apiRequestMessages[locale]?.[key] ?? apiRequestMessages['zh-CN']![key]!
}
