// The distribution service's codes in words. They are the same in every language, and a text counts as its number.
type Code = number | string | null | undefined

const nameIn = (names: Record<number, string>, code: Code) => names[Number(code ?? NaN)]

/** There is one level so far, whatever the code. */
export const getLevelName = (_level?: Code) => '初级代理'

export const getOrderStatusName = (status?: Code) =>
  nameIn(
    {
      0: '待完成',
      1: '已完成',
      2: '已取消',
      10: '提现中',
      11: '已提现',
      12: '已审批拒绝',
    },
    status,
  ) ?? '其他'

export const getRewardTypeName = (type?: Code) =>
  nameIn({ 0: '推荐奖', 12: '管理奖' }, type) ?? `其他奖[${type ?? ''}]`
