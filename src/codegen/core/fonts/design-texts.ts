import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import { oncePerProject } from '../../../model/project/once-per-project.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { I18nTable } from '../../../model/texts/i18n-table.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { findI18nEntry } from '../../../model/texts/translations.ts';
import { textSetterTable } from '../../../model/texts/text-setters.ts';
import {
  listFieldTexts,
  resolveListTexts,
  resolveWidgetTexts,
  textListFields,
} from '../../../model/texts/widget-texts.ts';
import { exceedsBuiltinFont } from '../../../model/typographies/builtin-font.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { collectActionTexts } from '../events/action-texts.ts';
import { writesInto } from '../events/keyboard-bindings.ts';
import { designWidgets } from '../project/design-contents.ts';
import { typesPinyin } from '../widgets/lv_keyboard.ts';
import { pinyinCharacters } from './pinyin-characters.ts';

/** All that a widget may ever show: in each language, and when an event changes its text. */
export type TextsOfWidget = (widget: WidgetNode) => readonly string[];

export function textsOfWidgets(project: ProjectDocument): TextsOfWidget {
  const i18n = readI18n(project);
  const actionTexts = collectActionTexts(project);
  const pinyinIds = pinyinWidgetIds(project);
  return (widget) => [
    ...collectWidgetTexts(widget, i18n),
    ...(actionTexts.get(widget.id) ?? []),
    ...(pinyinIds.has(widget.id) ? [pinyinCharacters] : []),
  ];
}

/** Every text property counts, shown or not. */
function collectWidgetTexts(widget: WidgetNode, i18n: I18nTable): readonly string[] {
  const { properties, canvasShapes = [], textKeys = {}, listTextKeys = {} } = widget;
  const keys = [...Object.values(textKeys), ...Object.values(listTextKeys).flat()];
  return [
    ...Object.values(properties).filter((value) => typeof value === 'string'),
    ...(properties.password_mode === 'ON' ? [passwordBullet] : []),
    ...textListFields.flatMap((field) => listFieldTexts(widget, field)),
    ...canvasShapes.flatMap((shape) => (shape.type === 'TEXT' ? (shape.text ?? []) : [])),
    ...keys.flatMap((key) => Object.values(findI18nEntry(i18n, key)?.values ?? {})),
  ];
}

/** The keyboards that offer Chinese characters, and the text areas that get them. */
const pinyinWidgetIds = oncePerProject(
  (project): ReadonlySet<string> =>
    new Set(
      listCodegenScreens(project).flatMap(({ widgets }) => {
        const all = [...walkWidgets(widgets)];
        const keyboards = all.filter(typesPinyin);
        const textAreas = all.filter((widget) =>
          keyboards.some((keyboard) => writesInto(keyboard, widget)),
        );
        return [...keyboards, ...textAreas].map(({ id }) => id);
      }),
    ),
);

/** What LVGL shows in place of each letter of a password. */
const passwordBullet = '•';

/** One language without a name when the design has none. */
export function languageCodes(project: ProjectDocument): readonly string[] {
  const { languages } = readI18n(project);
  return languages.length > 0 ? languages.map(({ code }) => code) : [''];
}

/** What a widget draws as text in some languages, when nothing has changed it yet. */
export function drawnTexts(
  widget: WidgetNode,
  i18n: I18nTable,
  languages: readonly string[],
): readonly string[] {
  const { type, canvasShapes = [] } = widget;
  // The text of an arc can't be translated, but is drawn.
  const properties = type === 'lv_arclabel' ? ['text'] : Object.keys(textSetterTable[type] ?? {});
  return [
    ...languages.flatMap((code) => {
      const values = resolveWidgetTexts(widget, i18n, code);
      return [
        ...properties.map((property) => values[property]),
        ...textListFields.flatMap((field) =>
          resolveListTexts(widget, field, listFieldTexts(widget, field), i18n, code),
        ),
      ];
    }),
    ...canvasShapes.map((shape) => shape.type === 'TEXT' && shape.text),
  ].filter((text) => typeof text === 'string');
}

/** The widgets with characters that LVGL's own font lacks, by their ids. */
export function cjkWidgetIds(project: ProjectDocument): ReadonlySet<string> {
  const textsOf = textsOfWidgets(project);
  const widgets = designWidgets(project).filter((widget) =>
    textsOf(widget).some(exceedsBuiltinFont),
  );
  return new Set(widgets.map(({ id }) => id));
}
