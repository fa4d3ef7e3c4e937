import { ownValue } from '../../base/own-value.ts';
import type { I18nEntry } from './i18n-table.ts';

// The format in which translators get the texts: a column of keys, then one for each language.

export function buildTranslationCsv(
  languages: readonly string[],
  entries: readonly I18nEntry[],
): string {
  const rows = [
    ['key', ...languages],
    ...entries.map(({ key, values }) => [
      key,
      ...languages.map((language) => ownValue(values, language) ?? ''),
    ]),
  ];
  return rows.map((row) => row.map(quoteCsvField).join(',')).join('\r\n');
}

function quoteCsvField(text: string): string {
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

/** An empty cell says nothing about its text, so it is left out. Throws for any other table. */
export function parseTranslationCsv(text: string): readonly I18nEntry[] {
  const [header, ...rows] = parseCsv(text);
  if (!header) return [];
  const [keyColumn = '', ...languages] = header.map((cell) => cell.trim());
  if (keyColumn.toLowerCase() !== 'key') throw new Error('CSV first column must be "key"');
  return rows.flatMap(([key = '', ...texts]) => {
    const values = texts.slice(0, languages.length).flatMap((text, column) => {
      // On a device, a carriage return would be a line of its own.
      const value = text.replace(/\r\n?/g, '\n');
      return value ? [[languages[column] ?? '', value] as const] : [];
    });
    return key.trim() ? [{ key: key.trim(), values: Object.fromEntries(values) }] : [];
  });
}

/** Spreadsheets write comma-separated files in many ways: this reads them all. */
function parseCsv(text: string): readonly (readonly string[])[] {
  const rows: string[][] = [];
  let row: string[] = [];
  let field = '';
  let isQuoted = false;
  const separator = separatorOf(text);
  const endRow = () => {
    row.push(field);
    if (row.some((cell) => cell.trim())) rows.push(row);
    row = [];
    field = '';
  };
  for (let index = 0; index < text.length; index++) {
    const char = text.charAt(index);
    if (char === '"' && isQuoted && text.charAt(index + 1) === '"') {
      field += char;
      index++;
    } else if (char === '"') {
      isQuoted = !isQuoted;
    } else if (isQuoted) {
      field += char;
    } else if (char === separator) {
      row.push(field);
      field = '';
    } else if (char === '\n' || char === '\r') {
      endRow();
    } else {
      field += char;
    }
  }
  // Otherwise the rest of the file would be the text of this one cell.
  if (isQuoted) {
    const key = (row[0] ?? field).slice(0, 40);
    throw new Error(`CSV row "${key}" has a quotation mark without its pair`);
  }
  endRow();
  return rows;
}

/** Where a comma stands in numbers, as in German, spreadsheets part the columns by semicolons. */
function separatorOf(text: string): string {
  return /^[\s;]*(?:"\s*)?key\s*(?:"\s*)?;/i.test(text) ? ';' : ',';
}
