import { findComponentById } from '../../../model/components/component-def.ts';
import { isComponentInstance } from '../../../model/components/component-instances.ts';
import { componentSymbol } from '../../../model/components/component-names.ts';
import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import { localizedImage, readI18n } from '../../../model/texts/languages.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { block } from '../c/c-lines.ts';
import { type OverriddenWidget, overriddenWidgets } from '../components/overridden-widgets.ts';
import { emitChosenLanguage } from '../events/switch-language.ts';
import { noImage } from '../images/image-names.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { emitWidgetStyles } from '../styles/emit-widget-styles.ts';
import { imageFields } from '../widgets/image-fields.ts';
import { emitSpanFonts } from '../widgets/lv_span.ts';
import { languageConstants } from './language-codes.ts';
import { languageFont } from './language-font.ts';
import { emitListTextSetters } from './list-text-setters.ts';
import { emitTranslatedTextSetter, translatableTexts } from './text-setters.ts';

/** What changes on a screen or in a component when the product switches its language. */
export interface LanguageUpdate {
  /** Statements in a function with the variables `scr` and `lang`. */
  readonly lines: readonly string[];
  /** Image symbols that the lines use, each once. */
  readonly imageDeclares: readonly string[];
}

export function emitLanguageUpdate(widgets: WidgetTree, build: BuildContext): LanguageUpdate {
  if (!build.project.settings?.useMultiLanguage) return { lines: [], imageDeclares: [] };
  const inFunction = { ...build, language: 'lang' };
  const contents = widgets.flatMap((widget) => translatedContents(widget, inFunction));
  const lines = [...emitDefaultFont(inFunction), ...contents.flatMap((content) => content.lines)];
  return {
    lines: lines.length > 0 ? [...lines, 'lv_obj_update_layout(scr->obj);'] : [],
    imageDeclares: [...new Set(contents.flatMap(({ imageNames = [] }) => imageNames))],
  };
}

function emitDefaultFont(build: BuildContext): string[] {
  const value = toTypographyRef(defaultTypographyId);
  const font = { property: 'text_font', part: 'main', state: 'default', value };
  return languageFont(value, build) ? emitStyleChanges([font], 'scr->obj', build) : [];
}

function translatedContents(widget: WidgetNode, build: BuildContext): ShownContent[] {
  const object = `scr->${widget.varName}`;
  const chosen = emitChosenLanguage(widget, build);
  const contents = [
    ...(isComponentInstance(widget)
      ? emitComponentLanguageUpdates(widget, build)
      : shownContents(widget, object, build).filter(isTranslated)),
    // After the options, which LVGL shows from the first one on.
    ...(chosen.length > 0 ? [{ lines: chosen, isByLanguage: true }] : []),
    ...widget.children.flatMap((child) => translatedContents(child, build)),
  ];
  if (widget.type !== 'lv_msgbox' || contents.length === 0) return contents;
  // A message box may have deleted itself, with all that lies in it.
  return [
    {
      lines: block(
        `if (${object})`,
        contents.flatMap(({ lines }) => lines),
      ),
      imageNames: contents.flatMap(({ imageNames = [] }) => imageNames),
      isByLanguage: true,
    },
  ];
}

function isTranslated({ lines, isByLanguage }: ShownContent): boolean {
  return isByLanguage && lines.length > 0;
}

/** The component shows its own texts, and then the instance those that it has in their place. */
function emitComponentLanguageUpdates(instance: WidgetNode, build: BuildContext): ShownContent[] {
  const { varName, componentId } = instance;
  const component = findComponentById(build.created.components, componentId);
  if (!component) return [];
  const update = `${componentSymbol(component)}_update_language(&scr->${varName}, lang);`;
  const hasUpdate = emitLanguageUpdate(component.widgets, build).lines.length > 0;
  return [
    ...(hasUpdate ? [{ lines: [update], isByLanguage: true }] : []),
    ...overriddenWidgets(instance, build).flatMap((widget) => overriddenContents(widget, build)),
    ...shownContents(instance, `scr->${varName}.obj`, build).filter(isTranslated),
  ];
}

function overriddenContents(
  { own, shown, object }: OverriddenWidget,
  build: BuildContext,
): ShownContent[] {
  const ownContents = shownContents(own, object, build);
  return shownContents(shown, object, build, own).filter((content, index) => {
    const replaced = ownContents[index];
    const isUpdated = content.isByLanguage || replaced?.isByLanguage;
    return isUpdated && content.lines.join() !== replaced?.lines.join();
  });
}

/** A text, an image or the fonts of a widget, with the statements that show it. */
interface ShownContent {
  readonly lines: readonly string[];
  /** Another language may have another one. */
  readonly isByLanguage: boolean;
  /** C symbols that have to be declared. */
  readonly imageNames?: readonly string[];
}

/** Always in the same order for widgets of one type. */
function shownContents(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
  made = widget,
): ShownContent[] {
  const lists = emitListTextSetters(widget, object, build);
  const spanFonts = emitSpanFonts(widget, object, build);
  return [
    ...translatableTexts(widget).map((property) => ({
      lines: emitTranslatedTextSetter({ object, widget, made }, property, build),
      isByLanguage: build.textKeys.has(widget.textKeys?.[property] ?? ''),
    })),
    { lines: lists, isByLanguage: lists.length > 0 },
    { lines: spanFonts, isByLanguage: spanFonts.length > 0 },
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
  const i18n = readI18n(build.project);
  const nameOf = (path: string) =>
    imageFields(path, widget, build, widgetFillMode(widget)).imageName;
  const setImage = (name?: string) =>
    `${build.target.lv('lv_img_set_src')}(${object}, ${name ? `&${name}` : noImage});`;

  const ownName = nameOf(src);
  const cases = [...languageConstants(build.project)].flatMap(([code, constant]) => {
    const name = nameOf(localizedImage(i18n, code, src) ?? '');
    return name ? [{ constant, name }] : [];
  });
  const imageNames = [...cases.map(({ name }) => name), ...(ownName ? [ownName] : [])];
  if (cases.length === 0) {
    return { lines: [setImage(ownName)], isByLanguage: false, imageNames };
  }
  const lines = [
    'switch (lang) {',
    ...cases.map(({ constant, name }) => `    case ${constant}: ${setImage(name)} break;`),
    `    default: ${setImage(ownName)} break;`,
    '}',
  ];
  return { lines, isByLanguage: true, imageNames };
}

function shownFonts(widget: WidgetNode, object: string, build: BuildContext): ShownContent {
  const styleChanges = (widget.styleChanges ?? []).filter(
    ({ property }) => property === 'text_font' || property === 'font_size',
  );
  return {
    lines: emitWidgetStyles({ ...widget, styleChanges }, object, build),
    isByLanguage: styleChanges.some(({ value }) => languageFont(value, build)),
  };
}
