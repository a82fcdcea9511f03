/** The tabs above the activities that a user has joined or launched. */
export const ownTabs = [
  { value: 0, label: '全部' },
  { value: 2, label: '待开始' },
  { value: 3, label: '进行中' },
  { value: 4, label: '已结束' },
]
