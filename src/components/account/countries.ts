/*
 * Lists the countries whose calling codes can be chosen, built from rows of key, name, bare code
 * and flag. The map at the end of the table puts the "+" before each code, so '86' becomes "+86",
 * and a new row must leave it out. Each flag is a string of SVG markup from the library, not an
 * address of a picture.
 */
import * as flags from 'country-flag-icons/string/3x2'

/**
 * The key tells countries apart, while the code alone can't: "+1" fits both CA and US. A row gives
 * its four cells in a fixed order, and as all are strings, swapped ones would still compile.
 */
export interface Country {
  /** Two letters. */
  key: string
  /**
   * Fixed text that isn't translated: some names are in the country's own language, such as 日本,
   * others in English, such as Austria.
   */
  name: string
  /** Calling code with its "+". */
  code: string
  /** The flag's drawing. */
  flag: string
}

/** In the order in which they are listed and looked up: two share "+1", and Canada is the first of them. */
export const countries: Country[] = [
  ['CN', '中国大陆', '86', flags.CN],
  ['AT', 'Austria', '43', flags.AT],
  ['AL', 'Albania', '355', flags.AL],
  ['CA', 'Canada', '1', flags.CA],
  ['HK', '中國香港', '852', flags.HK],
  ['SG', 'Singapore', '65', flags.SG],
  ['JP', '日本', '81', flags.JP],
  ['JO', 'Jordan', '962', flags.JO],
  ['KR', '대한민국', '82', flags.KR],
  ['IN', 'भारत', '91', flags.IN],
  ['PK', 'پاکستان', '92', flags.PK],
  ['SA', 'العربية السعودية', '966', flags.SA],
  ['RU', 'Россия', '7', flags.RU],
  ['RO', 'Romania', '40', flags.RO],
  ['FR', 'France', '33', flags.FR],
  ['DE', 'Deutschland', '49', flags.DE],
  ['GB', 'United Kingdom', '44', flags.GB],
  ['GE', 'Georgia', '995', flags.GE],
  ['IT', 'Italia', '39', flags.IT],
  ['ES', 'España', '34', flags.ES],
  ['US', 'United States', '1', flags.US],
  ['ID', 'Indonesia', '62', flags.ID],
  ['IL', 'Israel', '972', flags.IL],
  ['IQ', 'Iraq', '964', flags.IQ],
  ['IR', 'ایران', '98', flags.IR],
  ['TH', 'ไทย', '66', flags.TH],
  ['TR', 'Türkiye', '90', flags.TR],
  ['VN', 'Việt Nam', '84', flags.VN],
  ['VE', 'Venezuela', '58', flags.VE],
  ['MA', 'Morocco', '212', flags.MA],
  ['MY', 'Malaysia', '60', flags.MY],
  ['PH', 'Pilipinas', '63', flags.PH],
  ['PL', 'Polska', '48', flags.PL],
  ['NL', 'Nederland', '31', flags.NL],
  ['GR', 'Ελλάδα', '30', flags.GR],
  ['BE', 'België', '32', flags.BE],
  ['BD', 'Bangladesh', '880', flags.BD],
  ['PT', 'Portugal', '351', flags.PT],
  ['CZ', 'Česká republika', '420', flags.CZ],
  ['SE', 'Sverige', '46', flags.SE],
  ['CH', 'Schweiz', '41', flags.CH],
  ['NO', 'Norge', '47', flags.NO],
  ['DK', 'Danmark', '45', flags.DK],
  ['FI', 'Suomi', '358', flags.FI],
].map(([key, name, code, flag]) => ({ key: key!, name: name!, code: `+${code}`, flag: flag! }))
