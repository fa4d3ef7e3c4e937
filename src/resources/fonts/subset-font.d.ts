// subset-font brings no types of its own: the part that is used here.
declare module 'subset-font' {
  export interface SubsetOptions {
    readonly targetFormat: 'sfnt' | 'woff2';
    /** Keeps the font whole. It then takes no text. */
    readonly keepAllGlyphs?: boolean;
    /** Leaves out glyphs that only layout features lead to. */
    readonly noLayoutClosure?: boolean;
    readonly noHinting?: boolean;
    readonly dropTables?: readonly string[];
    /** Makes a variable font one that isn't. It must have these axes. */
    readonly variationAxes?: Readonly<Record<string, number>>;
  }

  export default function subsetFont(
    font: Buffer,
    text: string | undefined,
    options: SubsetOptions,
  ): Promise<Buffer>;
}
