/** Where a font of the project came from. Kept beside the fonts. */
export interface FontMeta {
  readonly origin: 'imported' | 'system';
  readonly familyName?: string;
  readonly styleName?: string;
  /** System fonts only. */
  readonly sourcePath?: string;
  /** Milliseconds since the epoch. */
  readonly importedAt: number;
}
