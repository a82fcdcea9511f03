import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'
import { attempt, rechargePointsInfoGet, withoutMask } from '@/utils/api'

interface Price {
  /** Yuan. */
  money: number
  bonus: number
}
const nothing: Price = { money: 0, bonus: 0 }

/**
 * What the server asks for the points that are typed, and gives with them. Asked for when the user pauses; empty until
 * the answer for just this entry is there.
 */
export function usePointsPrice(entry: Ref<string>) {
  const price = shallowRef<Price | undefined>(nothing)
  let turn = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  async function ask() {
    clearTimeout(timer)
    const mine = ++turn
    const reply = await attempt(rechargePointsInfoGet(Number(entry.value)))
    if (mine === turn && reply)
      price.value = { money: reply.data?.amount || 0, bonus: reply.data?.giveCount || 0 }
  }

  watch(entry, (text) => {
    clearTimeout(timer)
    turn++
    if (!(Number(text) > 0)) return void (price.value = nothing)
    price.value = undefined
    // Nothing gets between the user and what they type.
    timer = setTimeout(() => withoutMask(ask), 500)
  })
  onScopeDispose(() => clearTimeout(timer))

  /** The price of what stands there now, for who doesn't wait; nothing when the server refuses it. */
  async function current(): Promise<Price | undefined> {
    if (!price.value) await ask()
    return price.value
  }

  return { price, current }
}
