/*
 * Repairs the translation table and the typographies of a project. Entries without a usable code,
 * key or id are dropped, since nothing could refer to them, and the rest are completed. Each
 * result goes through setField, which counts one repair per field however many entries changed
 * inside it.
 */
import type { UnknownRecord } from '../../base/is-record.ts';
import { mapSame } from '../../base/lists.ts';
import { newDefaultTypographyVariant } from '../typographies/default-typography.ts';
import {
  asList,
  asRecord,
  asText,
  isFilledText,
  isText,
  keepRecords,
  withFields,
} from './repair-fields.ts';
import type { RepairRun } from './repair-run.ts';

export function repairI18n(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const table = asRecord(project.i18n);
  // Anything that is no record turns into undefined, so the whole table goes.
  return run.setField(project, 'i18n', table && repairTable(table), 'i18n');
}

function repairTable(table: UnknownRecord): UnknownRecord {
  // A language needs a filled code, while for the key of an entry any text will do.
  const languages = keepRecords(table.languages, ({ code }) => isFilledText(code));
  const entries = keepRecords(table.entries, ({ key }) => isText(key));
  return withFields(table, {
    languages,
    entries: mapSame(entries, (entry) =>
      withFields(entry, { values: asRecord(entry.values) ?? {} }),
    ),
    fallbackLanguage: asText(table.fallbackLanguage) ?? languages[0]?.code ?? '',
    startupLanguage: asText(table.startupLanguage),
  });
}

export function repairTypographies(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const list = asList(project.typographies);
  // Undefined if there is no list, so an absent field stays absent and uncounted.
  const typographies =
    list &&
    mapSame(
      keepRecords(list, ({ id }) => isFilledText(id)),
      withBaseVariant,
    );
  return run.setField(project, 'typographies', typographies, 'typographies');
}

/** Every typography needs the variant that serves all languages without their own. */
function withBaseVariant(typography: UnknownRecord): UnknownRecord {
  const variants = keepRecords(typography.variants);
  const hasBase = variants.some(({ language }) => language === '');
  return withFields(typography, {
    variants: hasBase ? variants : [newDefaultTypographyVariant(), ...variants],
  });
}
