/*
 * Checks the text lookup and both dictionaries without a browser or a host. `aHome` builds a page
 * from a map and an array, `initUiLanguage` takes it in, and the tests then read the storage, the
 * `lang` of the root and what the host was told. The language and the page are state of the texts
 * module that all tests here share, so each test starts from a new page. `texts` and
 * `placeholders` flatten the nested dictionaries to make them comparable.
 */
import { beforeEach, expect, test } from 'vitest';
import { uiTextsEnUs } from './en-US.ts';
import {
  changeUiLanguage,
  currentUiLanguage,
  initUiLanguage,
  type LanguageHome,
  t,
  tFor,
} from './texts.ts';
import { uiTextsZhCn } from './zh-CN.ts';

// With nothing stored this also puts the language back to Chinese. Tests that end in English would
// otherwise break later ones that expect '保存'.
beforeEach(() => initUiLanguage(aHome().home));

test('both dictionaries have a text with the same placeholders for every key', () => {
  // The types already demand every English key in Chinese, but they can't see placeholders inside
  // a string, nor extra keys that arrive through a spread.
  expect(placeholders(uiTextsEnUs)).toEqual(placeholders(uiTextsZhCn));
  // Keeps the key beside the text, so that a failure names the blank entries.
  expect([...texts(uiTextsEnUs), ...texts(uiTextsZhCn)].filter(([, text]) => !text.trim())).toEqual(
    [],
  );
});

test('the page starts in the stored language, else in Chinese', () => {
  const fresh = aHome();
  initUiLanguage(fresh.home);
  // `lang` is compared as well, because it is set apart from the language of the lookup.
  expect([t('common.save'), fresh.home.root.lang]).toEqual(['保存', 'zh-CN']);

  const stored = aHome('en-US');
  initUiLanguage(stored.home);
  expect([t('common.save'), stored.home.root.lang]).toEqual(['Save', 'en-US']);
  // Taking over a stored language is no change: the host gets neither a call nor a log entry.
  expect(stored.told).toEqual([]);
});

test('a change of language is kept and told to the host', () => {
  const { home, told } = aHome();
  initUiLanguage(home);
  changeUiLanguage('en-US');

  // Nothing is awaited here: the lookup has to answer in the new language as soon as
  // `changeUiLanguage` returns.
  expect(t('common.save')).toBe('Save');
  expect([home.storage.getItem('language'), home.root.lang]).toEqual(['en-US', 'en-US']);
  // The order counts: the host first gets the language, then the log entry.
  expect(told).toEqual([
    'en-US',
    { level: 'info', source: 'ui', message: 'language changed to en-US' },
  ]);
});

test('a page without a host changes its language all the same', () => {
  const { home } = aHome();
  // Both forms of a missing host are tried, first an `api` without methods, then none at all. The
  // spread keeps the same storage object, so the second start reads the 'en-US' that the change
  // before it stored.
  initUiLanguage({ ...home, api: {} });
  changeUiLanguage('en-US');
  initUiLanguage({ ...home, api: undefined });
  expect(currentUiLanguage()).toBe('en-US');
  changeUiLanguage('zh-CN');
  expect(home.storage.getItem('language')).toBe('zh-CN');
});

// Only the beginning "en" decides. "en_US" becomes the hyphenated code, and "fr-FR" falls back to
// the default.
test.each([
  ['fr-FR', 'zh-CN'],
  ['en_US', 'en-US'],
])('a stored language "%s", which is not offered, is read as %s', (stored, language) => {
  initUiLanguage(aHome(stored).home);
  expect(currentUiLanguage()).toBe(language);
});

// The current language is Chinese here, so the English result can only come from the argument.
test('a lookup for one language does not follow the current one', () => {
  expect([tFor('zh-CN')('common.save'), tFor('en-US')('common.save')]).toEqual(['保存', 'Save']);
});

test('values are inserted as they are', () => {
  changeUiLanguage('en-US');
  // `count` has to be an ordinary value. Taken as an option of i18next, it would ask for plural
  // forms.
  expect(t('logs.deleteWidgets', { count: 1 })).toBe('[Delete] 1 widgets');
  // Contains what could be changed on the way: characters that HTML escaping would replace, a
  // placeholder with its own name and the nesting syntax of i18next.
  const name = 'A & B <{{name}}> $t(common.save)';
  expect(t('logs.project.saveSuccess', { name })).toBe(`Project ${name} saved`);
});

test('a default text stands in for a missing key', () => {
  // The default is a template too: its placeholders are filled from the same values.
  expect(t('host.unknown', { defaultValue: 'Port {{port}}', port: 80 })).toBe('Port 80');
  expect(t('host.unknown', { defaultValue: '' })).toBe('');
  // A text that exists wins over the default.
  expect(t('common.save', { defaultValue: 'x' })).toBe('保存');
});

/** A page with its storage, and what the host hears of it. */
function aHome(stored?: string) {
  const items = new Map(stored ? [['language', stored]] : []);
  const told: unknown[] = [];
  const home: LanguageHome = {
    storage: {
      // A map answers `undefined` for an unknown key, whereas `Storage` promises `null`.
      getItem: (key) => items.get(key) ?? null,
      setItem: (key, value) => void items.set(key, value),
    },
    root: { lang: '' },
    api: {
      changeLanguage: (language) => void told.push(language),
      // The entry is pushed before the promise is returned, so tests can read `told` without
      // awaiting anything.
      appLogWrite: async (entry) => {
        told.push(entry);
        return { success: true };
      },
    },
  };
  // `told` is the live array: calls made after this return still show up in it.
  return { home, told };
}

type Dictionary = { readonly [name: string]: string | Dictionary };

/**
 * Walks depth first and carries the path along: `{ port: { label: 'Port' } }` gives
 * `['port.label', 'Port']`.
 */
function texts(node: Dictionary, path = ''): [key: string, text: string][] {
  return Object.entries(node).flatMap(([name, value]) =>
    typeof value === 'string' ? [[path + name, value]] : texts(value, `${path}${name}.`),
  );
}

/**
 * Maps each key to its placeholders, without duplicates and sorted, since word order differs
 * between languages and a text may repeat a value. A text without any makes `match` return null,
 * from which `Set` builds an empty set.
 */
function placeholders(dictionary: Dictionary): Record<string, string[]> {
  return Object.fromEntries(
    texts(dictionary).map(([key, text]) => [key, [...new Set(text.match(/{{\w+}}/g))].toSorted()]),
  );
}
