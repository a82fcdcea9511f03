/** Tenants whose home differs from everybody's. */
export const tenants = {
  /** Shows the user's recharge card and coupons in the search block. */
  wallet: '1548967655921422336',
  /** Reminds of coupons and registers the shop even while a picker is open. */
  reminder: '1571052629017235456',
  /** Open to signed-in users only. */
  membersOnly: ['1594567260658470912', '1574970984526778368'],
  /** Has a header of its own. */
  box: '1689572425135820800',
  /** Shows the page of the user's week of pregnancy. */
  pregnancy: '1579317766736056320',
}
