import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { designStore } from '../../state/design-store.ts';
import { type LetterMeasures, lineRules } from './text-lines.ts';

/**
 * The letters of a text, in the whole pixels that LVGL counts them in. A piece of the text may have
 * a font of its own.
 */
export function letterMeasures(text: Element, piece: Element = text): LetterMeasures {
  const style = getComputedStyle(piece);
  const font = `${style.fontSize} ${style.fontFamily}`;
  const kerning = style.getPropertyValue('--kerning') === 'none' ? 'none' : 'normal';
  const { letterSpacing, textAlign } = getComputedStyle(text);
  const { kzProject } = designStore.getState();
  const knownWidths = new Map<string, number>();
  return {
    rules: lineRules[profileIdOf(kzProject?.lvglVersion)],
    letterSpace: Number.parseFloat(letterSpacing) || 0,
    textAlign,
    widthOf: (letter, next) => {
      if (letter === '\n') return 0;
      const pair = letter + next;
      const width = knownWidths.get(pair) ?? widthBefore(font, kerning, pair, next);
      knownWidths.set(pair, width);
      return width;
    },
    naturalWidth: (text) => textWidth(font, 'none', text),
  };
}

/** The next letter may stand closer than usual. */
function widthBefore(font: string, kerning: CanvasFontKerning, pair: string, next: string): number {
  const width = textWidth(font, kerning, pair) - textWidth(font, kerning, next);
  return Math.floor(Math.round(width * 16) / 16 + 0.5);
}

function textWidth(font: string, kerning: CanvasFontKerning, text: string): number {
  context ??= document.createElement('canvas').getContext('2d');
  if (!context) return 0;
  context.font = font;
  context.fontKerning = kerning;
  context.textRendering = 'geometricPrecision';
  return context.measureText(text).width;
}

let context: CanvasRenderingContext2D | null = null;
