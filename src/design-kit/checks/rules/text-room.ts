import { mainStyleNumber } from '../../../model/lvgl/theme-layout.ts';
import {
  resolveThemeStyle,
  type ThemeDisplay,
  themeMainNumber,
} from '../../../model/lvgl/theme-styles.ts';
import { defaultPresetFont, isPresetFont } from '../../../model/typographies/preset-fonts.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { countLines, lineHeightFor, widthInFont } from '../../text/text-size.ts';
import type { ShownText } from './rule.ts';

/** What a text takes in its widget. */
export function neededRoom(widget: WidgetNode, shown: ShownText, display: ThemeDisplay) {
  const { type, w, properties } = widget;
  const { text, font } = shown;
  const { fontFile, size: fontSize } = font;
  const inset = textInset(widget, fontSize, display);
  const room = {
    fontSize,
    fontFile,
    width: Math.max(1, w - inset),
    letterSpace: ownNumber(widget, 'text_letter_space'),
    lvglVersion: display.versionId,
  };
  const widest = widestLine(widget, shown);
  const lines = widest <= room.width ? text.split('\n').length : countLines(text, room);
  // The project's own fonts may have narrower letters than they are taken to have.
  const leastWidth = isPresetFont(fontFile)
    ? widest
    : widestLine(widget, { text, font: { ...font, fontFile: defaultPresetFont } });
  return {
    lines,
    height: lines * lineHeightFor(fontSize) + (lines - 1) * ownNumber(widget, 'text_line_space'),
    singleLineWidth: widest + inset,
    // A higher checkbox cuts its text off all the same, and so does a button without a mode for it.
    isCutOff:
      type !== 'lv_label' &&
      properties.text_mode === undefined &&
      leastWidth > (type === 'lv_btn' ? w : room.width),
  };
}

/** Where it doesn't wrap. */
export function widestLine(widget: WidgetNode, { text, font }: ShownText): number {
  const letterSpace = ownNumber(widget, 'text_letter_space');
  return text.split('\n').reduce((widest, line) => {
    const spaces = letterSpace && letterSpace * Math.max(0, [...line].length - 1);
    return Math.max(widest, widthInFont(line, font.size, font.fontFile) + spaces);
  }, 0);
}

/** What the widget keeps of its width for itself. */
function textInset(widget: WidgetNode, fontSize: number, display: ThemeDisplay): number {
  if (widget.type === 'lv_btn') return 8;
  return widget.type === 'lv_checkbox' ? checkboxInset(fontSize, display) : sidePadding(widget);
}

/** The box to tick is as high as a line, and has a padding of its own. */
function checkboxInset(fontSize: number, display: ThemeDisplay): number {
  const indicator = { type: 'lv_checkbox', part: 'indicator', state: 'default' };
  const padding = Number(resolveThemeStyle('pad_left', indicator, display) ?? 0);
  const gap = themeMainNumber('lv_checkbox', 'pad_column', display);
  return lineHeightFor(fontSize) + 2 * padding + gap;
}

export function sidePadding(widget: WidgetNode): number {
  return ownNumber(widget, 'pad_left') + ownNumber(widget, 'pad_right');
}

const ownNumber = ({ styleChanges }: WidgetNode, property: string) =>
  mainStyleNumber(styleChanges, property) ?? 0;
