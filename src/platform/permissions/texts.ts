/*
 * Holds the Chinese wording that tells users why a permission is asked for, in two tables with
 * different keys. `launchTips` goes by one full Android name; `checkPermiss` installs it and, on
 * Huawei phones, narrows a copy as answers come in. `permissionMap` goes by feature, and one entry
 * there can cover several permissions.
 */
import type { Tip } from './requests'

/** Shown while the system asks, by the permission it asks for. */
export const launchTips: Record<string, Tip> = {
  'android.permission.CAMERA': { title: '正在读取相机权限', reason: '获取权限是为了拍摄照片以便上传' },
  'android.permission.WRITE_EXTERNAL_STORAGE': {
    title: '正在读取相册权限',
    reason: '获取权限是为了选择照片以便上传',
  },
  'android.permission.ACCESS_COARSE_LOCATION': {
    title: '正在读取定位权限',
    reason: '获取权限是为了定位以便用户导航',
  },
  'android.permission.CALL_PHONE': {
    title: '正在读取电话权限',
    reason: '申请电话权限是为了用户能直接拨打客服热线，便于沟通咨询。',
  },
}

export interface PermissionPurpose {
  /** The Android permissions, joined by commas. */
  name: string
  title: string
  content: string
}

/**
 * Adds the prefix and joins without spaces: `names('RECORD_AUDIO', 'CAMERA')` would give
 * `android.permission.RECORD_AUDIO,android.permission.CAMERA`.
 */
const names = (...permissions: string[]) =>
  permissions.map((permission) => `android.permission.${permission}`).join(',')

const pictures =
  '便于您使用该功能上传您的照片/图片/视频及用于更换头像、意见反馈上传图片、与客服沟通等场景中读取和写入相册和文件内容'

/** What the features of the client need permissions for. */
export const permissionMap = {
  CAMERA_EXTERNAL_STORAGE: {
    name: names('READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE', 'CAMERA'),
    title: '相机/相册权限说明',
    content: pictures,
  },
  CAMERA: {
    name: names('CAMERA'),
    title: '相机权限说明',
    content: '便于您使用该功能拍照更换头像、意见反馈上传图片、与客服沟通等场景中发送拍摄图片',
  },
  EXTERNAL_STORAGE: {
    name: names('READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE'),
    title: '相册权限说明',
    content: pictures,
  },
  RECORD: {
    name: names('RECORD_AUDIO'),
    title: '录音权限说明',
    content: '便于您使用该功能与客服沟通等场景中发送语音消息',
  },
  LOCATION: {
    name: names('ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION', 'ACCESS_LOCATION_EXTRA_COMMANDS'),
    title: '位置权限说明',
    content: '便于您使用该功能推荐附近门店、收货地址定位、与客服沟通等场景中发送语音消息',
  },
} satisfies Record<string, PermissionPurpose>

/**
 * `satisfies` checks the entries without widening the table, so this stays a union of its literal
 * keys and a misspelt one fails to compile.
 */
export type PermissionKey = keyof typeof permissionMap
