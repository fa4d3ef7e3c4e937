/*
 * Collects advice about a project's translations as plain sentences. The text bindings are
 * gathered once and feed all the checks: lint findings are narrowed down to widgets with a key,
 * and further checks look for lost icons, words without a key and keys without a text in some
 * language. A check with nothing to say adds an empty list, so the result is empty when all is
 * well.
 */
import { firstNames } from '../../base/first-names.ts';
import { ownValue } from '../../base/own-value.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { getActiveLanguageCodes, readI18n } from '../../model/texts/languages.ts';
import { collectTextBindings, type TextBindingRow } from '../../model/texts/text-bindings.ts';
import { findI18nEntry } from '../../model/texts/translations.ts';
import { lintDesign } from './lint/lint.ts';

/**
 * Limits the lint messages as well as the names listed within one sentence.
 */
const mostTranslationWarnings = 5;

/** The translations that can't be read where they are shown, on all screens. */
export function translationWarnings(
  project: ProjectDocument,
  activeScreenId: string,
): readonly string[] {
  const languages = getActiveLanguageCodes(project);
  const texts = collectTextBindings(project);
  const bound = new Set(texts.flatMap(({ boundKey, widgetId }) => (boundKey ? widgetId : [])));
  // A set, as several widgets may share one key, which should be named once per language.
  const keys = new Set(texts.flatMap(({ boundKey }) => boundKey ?? []));
  // Without a limit, because issues of unbound widgets are dropped only afterwards; a limit here
  // could push out the relevant ones and make the count of further texts too low.
  const { issues } = lintDesign(project, activeScreenId, {
    rules: new Set(['text-fit', 'cjk-font', 'glyph']),
    maxIssues: Infinity,
  });
  const found = issues.filter(({ widget }) => widget && bound.has(widget.id));
  const further = found.length - mostTranslationWarnings;
  // With 7 findings, 5 are quoted and the next sentence speaks of 2 more. Words without a key are
  // looked for on the active screen only, unlike the other checks.
  return [
    ...found
      .slice(0, mostTranslationWarnings)
      .map(({ screen, message }) => `Screen "${screen}": ${message}`),
    ...(further > 0 ? [`${further} more such texts: design_lint lists them all.`] : []),
    ...lostIconWarning(project, texts),
    ...(languages.length > 0
      ? unboundWarning(texts.filter(({ screenId }) => screenId === activeScreenId))
      : []),
    ...languages.flatMap((language) => untranslatedWarning(project, [...keys], language)),
  ];
}

/** An icon is a letter of its text, and easily forgotten in the translations. */
function lostIconWarning(
  project: ProjectDocument,
  texts: readonly TextBindingRow[],
): readonly string[] {
  const i18n = readI18n(project);
  const losing = texts.filter(({ staticText, boundKey }) => {
    // The range is Unicode's private use area, where icon fonts keep their symbols. Only the first
    // character of the text is looked at.
    const icon = /^[\uE000-\uF8FF]/.exec(staticText)?.[0];
    const { values = {} } = (boundKey && findI18nEntry(i18n, boundKey)) || {};
    // Empty translations are skipped here, since they lack the whole text and not just its icon.
    return icon !== undefined && Object.values(values).some((text) => text && !text.includes(icon));
  });
  if (losing.length === 0) return [];
  const names = losing.map(({ widgetVarName }) => widgetVarName).join(', ');
  return [
    `Their translations lack the icon that these begin with: ${names}. widget_get tells it; put it before the text in each language.`,
  ];
}

/** Whoever translates a screen rarely means to leave out a word of it. */
function unboundWarning(texts: readonly TextBindingRow[]): readonly string[] {
  // Three letters in a row make a word, so "Done" counts while units such as "kg" and bare numbers
  // do not.
  const isWord = ({ staticText }: TextBindingRow) => /\p{L}{3}/u.test(staticText);
  const unbound = texts.filter((text) => !text.boundKey && isWord(text));
  // If no word on the screen has a key, nobody has begun to translate it, and a warning would only
  // be noise.
  if (unbound.length === 0 || unbound.length === texts.filter(isWord).length) return [];
  const names = unbound.map(
    ({ widgetVarName, staticText }) => `${widgetVarName} "${staticText.slice(0, 30)}"`,
  );
  const named = firstNames(names, mostTranslationWarnings);
  return [`Without a key, these stay the same in all languages: ${named}.`];
}

function untranslatedWarning(
  project: ProjectDocument,
  keys: readonly string[],
  language: string,
): readonly string[] {
  const i18n = readI18n(project);
  const missing = keys.filter((key) => {
    const { values } = findI18nEntry(i18n, key) ?? {};
    // Keys without an entry are passed over. An empty text counts as absent.
    return values && !ownValue(values, language);
  });
  if (missing.length === 0) return [];
  const named = firstNames(missing, mostTranslationWarnings);
  return [`Without a text in language "${language}", these show that of another one: ${named}.`];
}
