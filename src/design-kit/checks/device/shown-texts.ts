import { resolveWidgetTexts } from '../../../model/texts/bound-texts.ts';
import type { FontSpec } from '../../../model/typographies/font-spec.ts';
import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';
import { widthInFont } from '../../text/text-size.ts';
import { mainNumber, mainStyle, partFont } from './main-style.ts';
import type { TextContext } from './text-context.ts';

export interface ShownText {
  readonly text: string;
  readonly font: FontSpec;
  /** Absent: it is the same in all languages. */
  readonly language?: string;
  /** The event or timer that puts it there. Absent: it is there from the start. */
  readonly setBy?: string;
}

/** A widget's own text in all languages, and those that events put in its place. */
export function shownTexts(widget: WidgetNode, context: TextContext): readonly ShownText[] {
  const setByEvents = context.effects.textsFor(widget.id).flatMap(({ text, setBy }) =>
    withoutRepeats(inEachLanguage(widget, 'text', context, () => text)).map((each) => ({
      ...each,
      setBy,
    })),
  );
  return [...withoutRepeats(textsOf(widget, 'text', context)), ...setByEvents];
}

/** What a property shows in each language. */
export function textsOf(widget: WidgetNode, property: string, context: TextContext) {
  const textIn = (language: string) =>
    resolveWidgetTexts(widget, context.i18n, language).properties[property];
  return inEachLanguage(widget, property, context, textIn);
}

/** The part that is called like the property may have a font of its own. */
function inEachLanguage(
  widget: WidgetNode,
  property: string,
  { languages, fontOf }: TextContext,
  textIn: (language: string) => PropValue | undefined,
) {
  const textFont = partFont(widget, property);
  return languages.flatMap((language) => {
    const text = textIn(language);
    return typeof text === 'string' && text !== ''
      ? [{ text, font: fontOf(textFont, language), language }]
      : [];
  });
}

function withoutRepeats(texts: readonly ShownText[]): readonly ShownText[] {
  const versions: ShownText[] = [];
  for (const each of texts) {
    const isKnown = versions.some(
      ({ text, font }) => text === each.text && isSameFont(font, each.font),
    );
    if (!isKnown) versions.push(each);
  }
  return versions.length > 1 ? versions : versions.map(({ text, font }) => ({ text, font }));
}

const isSameFont = (a: FontSpec, b: FontSpec) =>
  a.fontFile === b.fontFile && a.size === b.size && a.isVector === b.isVector;

/** Where it doesn't wrap. */
export function widestLine(widget: WidgetNode, { text, font }: ShownText): number {
  const letterSpace = mainNumber(widget, 'text_letter_space');
  return text.split(/[\r\n]/).reduce((widest, line) => {
    const spaces = letterSpace && letterSpace * Math.max(0, [...line].length - 1);
    return Math.max(widest, widthInFont(line, font.size, font.fontFile) + spaces);
  }, 0);
}

/** How much of the width that a text leaves free lies on its left. */
export function shareOnLeft(widget: WidgetNode): number {
  const align = mainStyle(widget, 'text_align');
  if (align === 'RIGHT') return 1;
  return align === 'CENTER' ? 0.5 : 0;
}
