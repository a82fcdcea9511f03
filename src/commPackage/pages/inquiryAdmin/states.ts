/*
 * Gives an inquiry sheet's state codes their labels, tests and tabs.
 */
import { isCode } from '@/common/isCode'
import type { InquirySheet } from '@/utils/api'

export const waits = 0
export const asked = 1
export const offered = 2
export const dropped = 3

/**
 * The position is the code: offered, 2, reads 已报价.
 */
const labels = ['待发布', '待报价', '已报价', '已作废']

/**
 * A sheet without a state looks up -1 and gets the fallback.
 */
export const statusLabel = ({ state }: InquirySheet) => labels[Number(state ?? -1)] ?? '预留类型'
export const isIn = ({ state }: InquirySheet, ...states: number[]) => isCode(state, ...states)

/** The states as tabs above the list of sheets. */
export const tabs = [
  { value: '', label: '全部' },
  ...labels.map((label, state) => ({ value: String(state), label })),
]
