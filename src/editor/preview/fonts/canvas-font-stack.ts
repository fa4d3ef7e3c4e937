/** Stands behind a project's font, and in for it until it is loaded. */
const canvasFontStack = [
  'LVGLSymbols',
  'var(--kz54-canvas-font-latin, ui-sans-serif)',
  'var(--kz54-canvas-font-cjk, system-ui)',
  'sans-serif',
].join(', ');

/** The CSS font family of a text whose font face may still be loading. */
export function withFontStack(face: string | undefined): string {
  return face ? `'${face}', ${canvasFontStack}` : canvasFontStack;
}
