import type { PageQuery } from './types'

export interface Target {
  route: string
  query: PageQuery
  url: string
}

export type QueryValues = Record<string, string | number | boolean | null | undefined>

/**
 * Reads "/route?query", relative to the folder of `base` when it begins with "./" or "../". The query's texts are
 * decoded once; values of the record `query` are added to them.
 */
export function readUrl(url: string, query: QueryValues = {}, base = ''): Target {
  const at = url.indexOf('?')
  const path = at < 0 ? url : url.slice(0, at)
  const segments = path.startsWith('.')
    ? [...base.split('/').slice(0, -1), ...path.split('/')]
    : path.split('/')
  const clean: string[] = []
  for (const segment of segments) {
    if (segment === '..') clean.pop()
    else if (segment && segment !== '.') clean.push(segment)
  }
  const values = at < 0 ? {} : readQuery(url.slice(at + 1))
  for (const [key, value] of Object.entries(query))
    if (value !== undefined && value !== null) values[key] = String(value)
  const route = clean.join('/')
  return { route, query: values, url: writeUrl(route, values) }
}

const decode = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** A "+" stays a "+": servers and pages put values into links as they are. */
export function readQuery(text: string): PageQuery {
  const query: PageQuery = {}
  for (const pair of text.split('&')) {
    if (!pair) continue
    const at = pair.indexOf('=')
    if (at < 0) query[decode(pair)] = ''
    else query[decode(pair.slice(0, at))] = decode(pair.slice(at + 1))
  }
  return query
}

export function writeUrl(route: string, query: PageQuery): string {
  const pairs = Object.entries(query).map(
    ([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(value)}`,
  )
  return `/${route}${pairs.length ? `?${pairs.join('&')}` : ''}`
}
