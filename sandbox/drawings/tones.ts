/*
 * Holds a fixed table of named colour sets and derives from it both the type of their names and
 * the check for names that arrive as plain text. An entry added to the table therefore extends all
 * three at once.
 */
import type { Colours } from './brush.ts'

/** Colour variants of a drawing: its own two colours on a ground that suits them. */
export const tones = {
  clay: { main: '#c8704f', accent: '#f3e4d2', wall: '#f4e7dd', floor: '#e6cfbf' },
  sand: { main: '#c9a27a', accent: '#f6eee0', wall: '#f3ebe0', floor: '#e2d3bf' },
  sage: { main: '#8ea584', accent: '#f2ecdd', wall: '#ecf0e5', floor: '#d3dcc8' },
  mist: { main: '#86a3b5', accent: '#f1f2ee', wall: '#e8eef1', floor: '#ccd9e0' },
  blush: { main: '#dc9f95', accent: '#fbefe6', wall: '#f8eae7', floor: '#eed3cd' },
  honey: { main: '#dfa544', accent: '#fbf1d9', wall: '#f8efd9', floor: '#ecdab0' },
  cream: { main: '#efe5d3', accent: '#b98a60', wall: '#f1e9de', floor: '#ddcdb9' },
  ink: { main: '#56606a', accent: '#e6d8c3', wall: '#ebe9e5', floor: '#d1cdc6' },
  lilac: { main: '#a891b5', accent: '#f3ecef', wall: '#f0eaf1', floor: '#dccfe0' },
  moss: { main: '#5f7a5c', accent: '#efe2c6', wall: '#e9eee2', floor: '#cbd5bf' },
} satisfies Record<string, Colours>

/**
 * `satisfies` checks the entries without widening the keys, so this stays a union of the exact
 * names.
 */
export type Tone = keyof typeof tones

/**
 * Looks at own keys only, so an inherited name such as "toString" isn't taken for a tone.
 */
export const isTone = (name: string): name is Tone => Object.hasOwn(tones, name)
