/*
 * Renders the C code that refills a dropdown or a roller from a buffer in the current language.
 * The options go to the template as C expressions, while the buffer's size is worked out here from
 * the actual translations, as the language can change while the product runs.
 */
import { readI18n } from '../../../model/texts/languages.ts';
import { lookupTranslation } from '../../../model/texts/translations.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { BuildContext } from '../build-context.ts';
import { renderLines } from '../templates/template-renderer.ts';
import { languageCodes } from './language-codes.ts';
import type { ListText, TextList } from './list-text-setters.ts';
import optionTextsC from './option-texts.c.hbs?raw';

/** Gives a dropdown or a roller all its options anew. The same one stays selected. */
export function emitOptionsBuffer({ widget, object, items, build }: TextList): string[] {
  const { type, varName } = widget;
  const { lv, traits } = build.target;
  // The extra byte is for the closing zero. A project without languages gives minus infinity as
  // its longest text, and 256 still wins.
  return renderLines(optionTextsC, {
    type,
    object,
    buffer: `${varName}_opts`,
    size: Math.max(256, longestText(items, build) + 1),
    traits,
    options: items.map(({ expr }) => expr),
    mode: type === 'lv_roller' && lv(`LV_ROLLER_MODE_${propsOf(widget, 'lv_roller').mode}`),
  });
}

/** In bytes, in the language that needs most. */
function longestText(items: readonly ListText[], { project }: BuildContext): number {
  const i18n = readI18n(project);
  const lengths = languageCodes(project).map((code) => {
    const texts = items.map(({ key, text }) => (key ? lookupTranslation(i18n, key, code) : text));
    // Counts UTF-8 bytes, not characters, with one line break between options.
    return Buffer.byteLength(texts.join('\n'));
  });
  return Math.max(...lengths);
}
