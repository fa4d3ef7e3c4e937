/*
 * Defines one tool that edits the whole translation table: languages, keys with their texts, and
 * the binding of widget texts to keys. The small schemas build up to the input of i18nSetEntries,
 * and a call is checked as a whole before anything is applied. The steps then run in a fixed
 * order, whatever the order of fields in the call.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { defineTool, destructive, editsProject, reference } from '../tool-spec.ts';

/**
 * One letter and up to 15 more characters, so "en" and "zh-CN" pass and "1en" fails. Also used by
 * the typographies for their language overrides, so a change here alters both tools.
 */
export const languageCode = z.string().regex(/^[A-Za-z][A-Za-z0-9_-]{0,15}$/);

/**
 * One letter and up to 63 more characters. Unlike a language code it takes no hyphen: "btn_ok"
 * passes, "btn-ok" fails.
 */
const translationKey = z.string().regex(/^[A-Za-z][A-Za-z0-9_]{0,63}$/);

/**
 * Strict, so a misspelled field fails the call instead of being dropped silently.
 */
const namedLanguage = z.strictObject({
  code: languageCode,
  displayName: z.string().min(1).max(60),
});

/**
 * Adding comes before order and fallback, so both can name a language added in the same call, and
 * removing comes before order. With en and de, adding fr and removing de leaves en and fr, and
 * order must list exactly those two.
 */
const languageChanges = z.strictObject({
  add: z.array(namedLanguage).max(20).optional().describe('Languages to append.'),
  update: z
    .array(namedLanguage)
    .max(20)
    .optional()
    .describe('New display names of existing languages.'),
  remove: z
    .array(languageCode)
    .max(20)
    .optional()
    .describe('Removes languages and their translations; the last language cannot be removed.'),
  order: z
    .array(languageCode)
    .max(40)
    .optional()
    .describe('Every code once, in the wanted order; changes the C enum values.'),
  fallback: languageCode.optional().describe('Used when a translation is missing.'),
  startup: z
    .union([languageCode, z.literal('')])
    .optional()
    .describe('Active at power-up; "" clears it, falling back to the fallback language.'),
});

/**
 * Runs as set, rename, remove: a call that sets "a" and renames it to "b" must name "b" to remove
 * it.
 */
const entryChanges = z.strictObject({
  set: z
    .array(
      z.strictObject({
        key: translationKey,
        values: z
          .record(z.string(), z.string().max(2000))
          .describe('Text by language code; only the given languages change.'),
      }),
    )
    .max(200)
    .optional()
    .describe('Creates keys or merges texts into existing ones.'),
  rename: z
    .array(z.strictObject({ from: translationKey, to: translationKey }))
    .max(100)
    .optional()
    .describe('Widgets bound to the old key follow.'),
  remove: z
    .array(translationKey)
    .max(200)
    .optional()
    .describe('Widgets bound to these keys are unbound.'),
});

/**
 * Binding comes last, so a key renamed in the same call is named by its new name.
 */
const binding = z.strictObject({
  widget: reference('Widget id or varName on the active screen.'),
  property: reference('A translatable property such as "text".'),
  key: translationKey,
});

/**
 * The value of widgetsIn is the name of the bind input, whose entries name widgets, so rename both
 * together.
 */
export const i18nSetEntries = defineTool({
  ...editsProject,
  name: 'i18n_set_entries',
  toolset: 'i18n',
  widgetsIn: 'bind',
  annotations: destructive,
  description: oneLine`
    Edit the translation table in one call and optionally bind widget texts to keys. Everything is
    validated first; nothing changes when anything is wrong. resource_list with kind "translations"
    shows the current state. Order of application: enableMultiLanguage, languages.add,
    languages.update, entries.set, entries.rename, entries.remove, languages.remove,
    languages.order, languages.fallback and startup, bind. The language order is the order of the C
    enum and of the translation table, so order and remove change enum values that firmware may
    already use (the result warns about it): do it only when asked. Removing a language deletes its
    translations. set creates a key or merges values, rename also updates bound widgets, remove also
    clears their bindings. Keys are letters, digits and underscores starting with a letter, at most
    64 characters; two keys that map to the same C name (such as "a-b" and "a_b") are refused. bind
    connects a text property of a widget of the active screen to an existing key (widget_catalog
    shows the properties). Multi-language code is generated only while enableMultiLanguage is on;
    the result warns when it is off. IMPORTANT: changes to languages and entries are NOT part of the
    editor undo history, only the bindings are one undo step; the result lists the previous texts of
    everything overwritten, so that you can restore them. dryRun reports what would change without
    changing anything.`,
  input: {
    enableMultiLanguage: z
      .boolean()
      .optional()
      .describe("Turn the project's multi-language feature on or off."),
    languages: languageChanges.optional().describe('Language changes.'),
    entries: entryChanges.optional().describe('Translation entry changes.'),
    bind: z
      .array(binding)
      .max(100)
      .optional()
      .describe('Bind widget text properties to an existing key or to one created in this call.'),
    dryRun: z.boolean().optional().describe('Validate and report without applying; default false.'),
  },
});
