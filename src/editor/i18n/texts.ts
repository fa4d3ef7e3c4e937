import { createInstance } from 'i18next';
import { useMemo, useSyncExternalStore } from 'react';
import type { Api } from '../../bridge/api.ts';
import type { UiLanguage } from '../../bridge/app-operations.ts';
import type { MessageParams } from '../../bridge/log-operations.ts';
import { pageLooksKeys } from '../../bridge/page-looks.ts';
import { uiTextsEnUs } from './en-US.ts';
import { uiTextsZhCn } from './zh-CN.ts';

/** In the order in which the page offers them. */
export const uiLanguages = ['zh-CN', 'en-US'] as const satisfies readonly UiLanguage[];

const defaultLanguage: UiLanguage = 'zh-CN';

type KeysOf<Tree> = {
  [Name in keyof Tree & string]: Tree[Name] extends string ? Name : `${Name}.${KeysOf<Tree[Name]>}`;
}[keyof Tree & string];

/** A key may be formed from a value: `palette.widgets.${type}` with a widget type compiles. */
export type TextKey = KeysOf<typeof uiTextsEnUs>;

export interface Lookup {
  (key: TextKey, values?: MessageParams): string;
  /** For keys that may be missing, such as those of host messages. */
  (key: string, values: MessageParams & { readonly defaultValue: string }): string;
}

const i18n = createInstance();
void i18n.init({
  lng: defaultLanguage,
  fallbackLng: defaultLanguage,
  resources: {
    'zh-CN': { translation: uiTextsZhCn },
    'en-US': { translation: uiTextsEnUs },
  },
  initAsync: false,
  nsSeparator: false,
  interpolation: { escapeValue: false },
});

/** The text in the current language. Components use `useTexts`, or they would keep the old one. */
export const t: Lookup = (key: string, values?: MessageParams) => lookUp(key, values);

/** A lookup that stays with one language. */
export function tFor(language: string): Lookup {
  return (key: string, values?: MessageParams) => lookUp(key, values, language);
}

function lookUp(key: string, values?: MessageParams, lng = i18n.language): string {
  if (values) return translate(key, values, lng);
  const place = `${lng} ${key}`;
  const known = plainTexts.get(place) ?? plainText(key, lng) ?? translate(key, {}, lng);
  plainTexts.set(place, known);
  return known;
}

/** Texts without values. A table asks for hundreds in each frame, and i18next takes its time. */
const plainTexts = new Map<string, string>();

/** Spares the page's first picture what i18next does to find and fill in places for values. */
function plainText(key: string, lng: string): string | undefined {
  const text: unknown = i18n.getResource(lng, 'translation', key);
  return typeof text === 'string' && !text.includes('{{') ? text : undefined;
}

function translate(key: string, values: MessageParams, lng: string): string {
  // Among its options i18next would take a value named "count" for a wish for plural forms.
  return i18n.t(key, { lng, replace: values, defaultValue: values.defaultValue ?? key });
}

export const currentUiLanguage = () => i18n.language as UiLanguage;

/** The current language for components. They are drawn again when it changes. */
export function useUiLanguage(): UiLanguage {
  return useSyncExternalStore(onLanguageChanged, currentUiLanguage, currentUiLanguage);
}

/** `t` for components. They are drawn again when the language changes. */
export function useTexts(): Lookup {
  const language = useUiLanguage();
  return useMemo(() => tFor(language), [language]);
}

function onLanguageChanged(listener: () => void): () => void {
  i18n.on('languageChanged', listener);
  return () => i18n.off('languageChanged', listener);
}

/** Where the choice is kept, and who hears of it. */
export interface LanguageHome {
  readonly storage: Pick<Storage, 'getItem' | 'setItem'>;
  /** The element whose `lang` speaks for the whole page. */
  readonly root: { lang: string };
  readonly api?: Partial<Pick<Api, 'changeLanguage' | 'appLogWrite'>>;
}

/** Without a page, as in tests of the editor state, there is none. */
let home: LanguageHome | undefined;

/** Takes the stored language. Runs before the first drawing, so that no other one flashes up. */
export function initUiLanguage(page: LanguageHome): void {
  home = page;
  const language = normalizeUiLanguage(page.storage.getItem(pageLooksKeys.language) ?? '');
  void i18n.changeLanguage(language);
  page.root.lang = language;
}

/** The offered language that comes closest to a stored code. No date can be written in "en_US". */
function normalizeUiLanguage(code: string): UiLanguage {
  return code.startsWith('en') ? 'en-US' : defaultLanguage;
}

export function changeUiLanguage(language: UiLanguage): void {
  void i18n.changeLanguage(language);
  if (!home) return;
  const { storage, root, api } = home;
  storage.setItem(pageLooksKeys.language, language);
  root.lang = language;
  api?.changeLanguage?.(language);
  const message = `language changed to ${language}`;
  void api?.appLogWrite?.({ level: 'info', source: 'ui', message });
}
