import type { I18nEntry } from '../model/texts/i18n-table.ts';
import type { HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

export interface TranslationExportRequest {
  /** The project file; the dialog opens in its folder. */
  readonly defaultPath?: string;
  /** The codes of the columns. */
  readonly languages: readonly string[];
  readonly entries: readonly I18nEntry[];
}

export interface ImportedTranslations {
  readonly filePath: string;
  /** One for each row: a key may come twice, and languages may be new to the project. */
  readonly entries: readonly I18nEntry[];
  /** The file doesn't look like UTF-8; its texts may be garbled. */
  readonly suspectedBadEncoding: boolean;
}

export interface TranslationOperations {
  i18nExportCsv(request: TranslationExportRequest): Promise<HostResult<{ filePath: string }>>;
  i18nImportCsv(request: { defaultPath?: string }): Promise<HostResult<ImportedTranslations>>;
}

export const translationOperations: Kinds<TranslationOperations> = {
  i18nExportCsv: 'request',
  i18nImportCsv: 'request',
};
