/** The fonts of the code view, as CSS font families, with the last word of their label's key. */
export const codePreviewFonts = [
  { value: "Consolas, 'Courier New', monospace", labelKey: 'default' },
  { value: "'Cascadia Code', Consolas, monospace", labelKey: 'cascadiaCode' },
  { value: "'Cascadia Mono', Consolas, monospace", labelKey: 'cascadiaMono' },
  { value: "'JetBrains Mono', Consolas, monospace", labelKey: 'jetBrainsMono' },
  { value: "'Fira Code', Consolas, monospace", labelKey: 'firaCode' },
  { value: "'Source Code Pro', Consolas, monospace", labelKey: 'sourceCodePro' },
  { value: "'Courier New', monospace", labelKey: 'courierNew' },
  { value: "'Lucida Console', monospace", labelKey: 'lucidaConsole' },
  { value: "ui-monospace, 'SFMono-Regular', monospace", labelKey: 'systemMono' },
] as const;

export const defaultCodePreviewFont = codePreviewFonts[0].value;
export const defaultCodePreviewFontSize = 12;
export const codePreviewFontSizes = { min: 1, max: 100 } as const;
