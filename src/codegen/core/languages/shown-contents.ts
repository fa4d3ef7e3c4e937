/*
 * Collects what a widget shows, as separate pieces of C: its translatable texts, its lists, its
 * image and its fonts. Each piece says whether it depends on the language, so a caller can tell
 * the statements a language change has to repeat from those it doesn't. Pieces without statements
 * stay in the result, which keeps the positions equal for widgets of one type.
 */
import { ownValue } from '../../../base/own-value.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { emitWidgetStyles } from '../styles/emit-widget-styles.ts';
import { imageFields } from '../widgets/image-fields.ts';
import { languageConstants } from './language-codes.ts';
import { languageFont } from './language-font.ts';
import { emitListTextSetters } from './list-text-setters.ts';
import { emitTranslatedTextSetter, translatableTexts } from './text-setters.ts';

/** A text, an image or the fonts of a widget, with the statements that show it. */
export interface ShownContent {
  readonly lines: readonly string[];
  /** Another language may have another one. */
  readonly isByLanguage: boolean;
  /** C symbols that have to be declared. */
  readonly imageNames?: readonly string[];
}

/** Always in the same order for widgets of one type. */
export function shownContents(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
  made = widget,
): ShownContent[] {
  // Empty unless some entry has a live key, so its length alone answers whether the lists depend
  // on the language.
  const lists = emitListTextSetters(widget, object, build);
  return [
    ...translatableTexts(widget).map((property) => ({
      lines: emitTranslatedTextSetter({ object, widget, made }, property, build),
      isByLanguage: build.textKeys.has(widget.textKeys?.[property] ?? ''),
    })),
    { lines: lists, isByLanguage: lists.length > 0 },
    ...(widget.type === 'lv_img' ? [emitLanguageImageSwitch(widget, object, build)] : []),
    shownFonts(widget, object, build),
  ];
}

function emitLanguageImageSwitch(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): ShownContent {
  const src = propsOf(widget, 'lv_img').src.trim();
  const { languages } = readI18n(build.project);
  const nameOf = (path: string) =>
    imageFields(path, widget, build, widgetFillMode(widget)).imageName;
  const setImage = (name: string) => `${build.target.lv('lv_img_set_src')}(${object}, &${name});`;

  const ownName = nameOf(src);
  // A language whose override yields no image name gets no case and falls to the default branch.
  const cases = [...languageConstants(build.project)].flatMap(([code, constant]) => {
    const { imageOverrides = {} } = languages.find((language) => language.code === code) ?? {};
    const name = nameOf(ownValue(imageOverrides, src) ?? '');
    return name ? [{ constant, name }] : [];
  });
  const imageNames = [...cases.map(({ name }) => name), ...(ownName ? [ownName] : [])];
  // With no cases, the names hold at most the widget's own image, so this gives one plain call or
  // none.
  if (cases.length === 0) {
    return { lines: imageNames.map(setImage), isByLanguage: false, imageNames };
  }
  // With an override for one language, that language has its own case and the others show the
  // widget's own image. If the widget has none, the default branch leaves the image as it is.
  const lines = [
    'switch (lang) {',
    ...cases.map(({ constant, name }) => `    case ${constant}: ${setImage(name)} break;`),
    `    default: ${ownName ? `${setImage(ownName)} ` : ''}break;`,
    '}',
  ];
  return { lines, isByLanguage: true, imageNames };
}

function shownFonts(widget: WidgetNode, object: string, build: BuildContext): ShownContent {
  // The copy passed on below carries these font changes as its style changes, so other styles
  // aren't set again with the language.
  const styleChanges = (widget.styleChanges ?? []).filter(
    ({ property }) => property === 'text_font' || property === 'font_size',
  );
  return {
    lines: emitWidgetStyles({ ...widget, styleChanges }, object, build),
    isByLanguage: styleChanges.some(({ value }) => languageFont(value, build)),
  };
}
