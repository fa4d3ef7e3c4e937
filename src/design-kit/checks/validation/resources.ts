/*
 * Looks up the images, typographies, translation keys and font files that the design refers to and
 * reports those that the project lacks. Widget images and font files are collected over the whole
 * project, while backgrounds, images in event actions, typographies and text keys are checked
 * screen by screen and widget by widget. The helpers only read the project and hand back lists,
 * which are joined in a fixed order. Apart from missing translation keys, which are warnings, the
 * findings are errors.
 */
import type { Screen } from '../../../model/project/screen.ts';
import { widgetFontRefs } from '../../../model/resources/font-refs.ts';
import type { FontUse } from '../../../model/resources/font-usage.ts';
import { imageUsageMap } from '../../../model/resources/image-usage.ts';
import { missingFontFiles } from '../../../model/resources/missing-font-files.ts';
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import { typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { FoundIssue, ValidationContext } from './found-issue.ts';

const resourceHint =
  'Import it in the resource panel, or point the widget at a file from resource_list.';

const missing = { check: 'resources', severity: 'error' } as const;

/** Images, fonts, typographies and texts that the design names and the project doesn't have. */
export function checkResources(context: ValidationContext): readonly FoundIssue[] {
  return [
    ...checkWidgetImages(context),
    ...context.project.screens.flatMap((screen) => [
      ...checkBackground(screen, context),
      ...[...walkWidgets(screen.widgets)].flatMap((widget) => [
        ...checkActionImages(widget, screen, context),
        ...checkTypographies(widget, screen, context),
        ...checkTextKeys(widget, screen, context),
      ]),
    ]),
    ...checkFontFiles(context),
  ];
}

function checkWidgetImages({ project }: ValidationContext): readonly FoundIssue[] {
  // The map goes from a file to its uses, and each use becomes an issue of its own: a missing file
  // on three widgets is reported three times, each time with the widget to change.
  return [...imageUsageMap(project)]
    .filter(([file]) => !project.assets.images.includes(file))
    .flatMap(([file, uses]) =>
      uses.map(({ screenId, screenName, widgetId, varName }) => ({
        ...missing,
        screen: { id: screenId, name: screenName },
        widget: { id: widgetId, varName },
        message: `${varName} uses the image "${file}" which is not in the project's images; the generated code gets a TODO comment or fails to build.`,
        hint: resourceHint,
        details: { file },
      })),
    );
}

function checkBackground(screen: Screen, { project }: ValidationContext): readonly FoundIssue[] {
  const { name, backgroundImage: file } = screen;
  // A screen without a background image has nothing to look up.
  if (!file || project.assets.images.includes(file)) return [];
  const message = `Screen ${name} uses the background image "${file}" which is not in the project's images.`;
  return [{ ...missing, screen, message, hint: resourceHint, details: { file } }];
}

function checkActionImages(
  widget: WidgetNode,
  screen: Screen,
  { project }: ValidationContext,
): readonly FoundIssue[] {
  return (widget.events ?? []).flatMap(({ code, actions }) =>
    actions
      .flatMap((action) => (action.type === 'set-style' ? (action.valueChanges ?? []) : []))
      .flatMap(({ property, value: file }) => {
        // A value change can also hold numbers or other properties, so only a non-empty string for
        // `image` is taken as a file name.
        if (property !== 'image' || typeof file !== 'string' || file === '') return [];
        if (project.assets.images.includes(file)) return [];
        return {
          ...missing,
          screen,
          widget,
          message: `${widget.varName} ${code}: set-value image "${file}" is not in the project's images; the generated code gets a TODO comment instead.`,
          hint: resourceHint,
          details: { file },
        };
      }),
  );
}

function checkTypographies(
  widget: WidgetNode,
  screen: Screen,
  { project }: ValidationContext,
): readonly FoundIssue[] {
  const { varName } = widget;
  // Font references can be typographies or plain font files. Those that give no typography id are
  // dropped here and left to checkFontFiles: "typo:Heading" is looked up as "Heading",
  // "Roboto.ttf" is not.
  const used = [...widgetFontRefs(widget)].flatMap((ref) => typographyIdOfRef(ref) ?? []);
  // The default typography is added to the known ones, so using it is no error even if the project
  // has no typographies of its own.
  const known = withDefaultTypography(project.typographies).map(({ id }) => id);
  return used
    .filter((id) => !known.includes(id))
    .map((typography) => ({
      ...missing,
      screen,
      widget,
      message: `${varName} uses the typography "${typography}" which does not exist in the project.`,
      hint: `Use one of: ${known.join(', ')} (resource_list kind=typographies).`,
      details: { typography },
    }));
}

function checkTextKeys(
  widget: WidgetNode,
  screen: Screen,
  { project: { settings, i18n } }: ValidationContext,
): readonly FoundIssue[] {
  const { varName, textKeys = {}, listTextKeys = {} } = widget;
  // Bindings matter only while the project uses several languages and has a translation table.
  // Otherwise stale keys are not reported.
  if (!settings?.useMultiLanguage || !i18n) return [];
  // Both kinds of binding become pairs of property and key, so that one filter serves them: a list
  // `options` with the keys "a" and "b" gives ["options", "a"] and ["options", "b"].
  const bound = [
    ...Object.entries(textKeys),
    ...Object.entries(listTextKeys).flatMap(([list, keys]) =>
      keys.map((key): [string, string] => [list, key]),
    ),
  ];
  // Items of a list may have no key, and such blanks are skipped rather than reported as missing.
  return bound
    .filter(([, key]) => key && !i18n.entries.some((entry) => entry.key === key))
    .map(([property, key]) => ({
      check: 'resources',
      severity: 'warning',
      screen,
      widget,
      message: `${varName}.${property} is bound to the translation key "${key}" which does not exist.`,
      hint: 'Add the key in the translation panel, or unbind the property in the editor.',
      details: { key },
    }));
}

function checkFontFiles({ project }: ValidationContext): readonly FoundIssue[] {
  // There is one issue for each file, with all its users in the message. It has no screen or
  // widget, since typographies can be among the users, and so it does not appear in a report of a
  // single screen.
  return missingFontFiles(project).map(({ file, sources }) => ({
    ...missing,
    message: `The font file "${file}" is used by ${sources.map(sourceText).join(', ')} but is not in the project's fonts.`,
    hint: 'Import the font in the resource panel, or switch those to a typography that exists.',
    details: { file },
  }));
}

/**
 * A widget is named with the property that holds the font. A typography is named with its language
 * where there is one, such as "typography Heading/de", or else as "typography Heading".
 */
function sourceText(source: FontUse): string {
  if (source.kind === 'widget') return `${source.varName} (${source.property})`;
  const { typographyId, language } = source;
  return `typography ${typographyId}${language ? `/${language}` : ''}`;
}
