/** The texts of the generated user interface, in the languages of the project. */
export interface I18nTable {
  readonly languages: readonly I18nLanguage[];
  readonly fallbackLanguage?: string;
  readonly startupLanguage?: string;
  readonly entries: readonly I18nEntry[];
}

export interface I18nLanguage {
  readonly code: string;
  readonly displayName: string;
  /** Older projects; moved into a typography variant when the project is opened. */
  readonly fontFile?: string;
  /** Image path to the one that replaces it in this language. */
  readonly imageOverrides?: Readonly<Record<string, string>>;
}

export interface I18nEntry {
  readonly key: string;
  /** By language code. */
  readonly values: Readonly<Record<string, string>>;
}
