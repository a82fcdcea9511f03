import { listOf, type SkuRecord, type SpecGroup } from '@/utils/api'

/** The id of each group's chosen value, empty where none is chosen. */
export type Choice = string[]

const valuesOf = ({ specs }: SkuRecord) => listOf(specs).map(({ specValueId }) => specValueId)

/**
 * The values that can still be chosen: each occurs in one variant together with what is chosen in the other groups.
 * Stock plays no part.
 */
export function openValues(groups: SpecGroup[], skus: SkuRecord[], choice: Choice): Set<string> {
  const open = new Set<string>()
  for (const sku of skus) {
    const values = valuesOf(sku)
    const others = groups.filter((_, at) => choice[at] && !values.includes(choice[at]))
    // A variant that differs in one group shows another way to choose in that group, and nothing about the rest.
    if (others.length > 1) continue
    for (const value of values)
      if (!others[0] || others[0].leaf.some(({ id }) => id === value)) open.add(value)
  }
  return open
}

/** The variant that a complete choice comes to. */
export const chosenSku = (skus: SkuRecord[], choice: Choice) =>
  choice.length && choice.every(Boolean)
    ? skus.find((sku) => {
        const values = valuesOf(sku)
        return choice.every((value) => values.includes(value))
      })
    : undefined

/**
 * What a chooser opens with: the values that the groups came with, as far as variants have them, else the first ones
 * that go together. Nothing is chosen when no variant has the very first value.
 */
export function firstChoice(groups: SpecGroup[], skus: SkuRecord[]): Choice {
  const choice = groups.map(() => '')
  for (const [at, { leaf, checked }] of groups.entries()) {
    const open = openValues(groups, skus, choice)
    const offered = leaf.filter(({ id }) => open.has(id))
    const first = at || offered[0] === leaf[0] ? offered[0] : undefined
    const value = offered.find(({ id }) => id === checked) ?? first
    if (!value) break
    choice[at] = value.id
  }
  return choice
}

/** The choice after a tap; a second tap on a chosen value takes it back. */
export const toggled = (choice: Choice, group: number, value: string): Choice =>
  choice.map((chosen, at) => (at !== group ? chosen : chosen === value ? '' : value))

/** The names of the chosen values. */
export const chosenNames = (groups: SpecGroup[]) =>
  groups.map(({ leaf, checked }) => leaf.find(({ id }) => id === checked)?.value)
