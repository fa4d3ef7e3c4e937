/*
 * Turns the Markdown chapters of a language into one HTML page with a title, contents and a
 * section for each chapter. The chapters are read first and handed in, so a caller can also pass
 * its own. Names in double braces are looked up in the program's own texts while the Markdown is
 * parsed, and a name without a text stops the whole page with an error. Page numbers are optional,
 * because they are known only after a first print.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { Marked, type Tokens } from 'marked';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { documentLanguages } from '../bridge/help-operations.ts';
import { type Lookup, tFor } from '../editor/i18n/texts.ts';
import { type Shortcut, shortcutTable } from '../editor/shell/shortcuts/shortcut-table.ts';

const application = join(import.meta.dirname, '..', '..');
const chaptersFolder = join(application, 'manual');

/** The chapters in their order. Their names begin with their numbers. */
export function readChapters(language: UiLanguage): readonly string[] {
  const folder = join(chaptersFolder, documentLanguages[language]);
  // The order is that of text, not of numbers: '10' comes before '2', so the numbers need leading
  // zeros once there are ten chapters.
  return readdirSync(folder)
    .sort()
    .map((name) => readFileSync(join(folder, name), 'utf8'));
}

export interface ManualOptions {
  readonly language: UiLanguage;
  readonly version: string;
  readonly chapters: readonly string[];
  /** Where the pictures are. One that is missing is left out. */
  readonly pictureAddress: (name: string) => string | undefined;
  /** The page on which each chapter begins, as far as they are known. */
  readonly pageNumbers?: readonly (number | undefined)[];
}

/** The whole manual as one page of HTML, ready to be printed. */
export function manualPage(options: ManualOptions): string {
  const { language, version, chapters, pageNumbers = [] } = options;
  const t = tFor(language);
  const markdown = chapterReader(options);
  const contents = chapters.map((chapter, index) => {
    // Takes the title from a heading on the very first line: '# Test' gives 'Test'. A chapter that
    // begins otherwise gets an empty title. The title skips the Markdown reader, so a name in
    // braces would stay as it is.
    const title = /^# (.+)/.exec(chapter)?.[1] ?? '';
    const number = pageNumbers[index] ?? '';
    return `<li><a href="#${chapterId(index)}"><span>${title}</span><i></i><span>${number}</span></a></li>`;
  });
  // The shortcut table goes in before parsing, so that the names in its headings are replaced too.
  // A function supplies it because '$' has a special meaning in a plain replacement string.
  const texts = chapters.map(
    (chapter, index) =>
      `<section id="${chapterId(index)}" class="chapter">${markdown.parse(
        chapter.replace('{{shortcutTable}}', () => shortcutsAsMarkdown(t)),
      )}</section>`,
  );
  return `<!doctype html>
<html lang="${language}">
<meta charset="utf-8">
<title>Tarnwick ${t('menu.helpManual')}</title>
<style>${styles()}</style>
<header>
  <img src="${fileAddress('shipped', 'splash', 'icon.svg')}" alt="">
  <p class="product">Tarnwick</p>
  <p>${t('menu.helpManual')}</p>
  <p class="version">${t('common.version')} ${version}</p>
</header>
<nav><h1>${contentsTitles[language]}</h1><ol>${contents.join('')}</ol></nav>
${texts.join('')}
`;
}

const contentsTitles: Readonly<Record<UiLanguage, string>> = {
  'zh-CN': '目录',
  'en-US': 'Contents',
};

/**
 * The contents link to this id, and printing finds the chapter's page in the PDF by it, so both
 * must get it from here. Index 0 gives 'chapter-1'.
 */
export const chapterId = (index: number): string => `chapter-${index + 1}`;

/**
 * Full file addresses work from wherever the HTML is written, which is a temporary folder when
 * printing.
 */
const fileAddress = (...path: string[]): string => pathToFileURL(join(application, ...path)).href;

function styles(): string {
  const font = (weight: number, name: string) => `@font-face {
    font-family: Manual;
    font-weight: ${weight};
    src: url("${fileAddress('node_modules', '@expo-google-fonts', 'noto-sans-sc', name, `NotoSansSC_${name}.ttf`)}");
  }`;
  const sheet = readFileSync(join(chaptersFolder, 'manual.css'), 'utf8');
  return [font(400, '400Regular'), font(700, '700Bold'), sheet].join('\n');
}

/** Reads Markdown in which `{{menu.build}}` stands for what the program calls it. */
function chapterReader({ language, pictureAddress }: ManualOptions): Marked {
  const reader = new Marked();
  reader.use({
    extensions: [
      {
        name: 'interfaceText',
        level: 'inline',
        // Tells the parser where plain text has to stop, so that a name in the middle of a
        // sentence gets its turn.
        start: (source) => source.indexOf('{{'),
        tokenizer(source) {
          // The source given here is the rest of the line of text, hence the anchor at its start.
          // Braces around other characters, such as spaces, don't match and remain text.
          const match = /^\{\{([\w.-]+)\}\}/.exec(source);
          return match ? { type: 'interfaceText', raw: match[0], key: match[1] } : undefined;
        },
        renderer: ({ key }) => `<b class="name">${interfaceText(key, language)}</b>`,
      },
    ],
    renderer: {
      // A picture is a paragraph of its own.
      paragraph({ tokens }) {
        const [only] = tokens;
        // False hands the paragraph to the default renderer, so a picture within a sentence
        // becomes an ordinary image and never asks for its address.
        if (tokens.length > 1 || only?.type !== 'image') return false;
        const { href, text } = only as Tokens.Image;
        const address = pictureAddress(href);
        // Drops the caption along with the picture.
        if (!address) return '';
        return `<figure class="${href}"><img src="${address}"><figcaption>${text}</figcaption></figure>`;
      },
    },
  });
  return reader;
}

function shortcutsAsMarkdown(t: Lookup): string {
  const names: Readonly<Record<string, string>> = {
    Click: t('shortcuts.keys.click'),
    Drag: t('shortcuts.keys.drag'),
    Arrows: '↑↓←→',
  };
  const row = ({ action, keys }: Shortcut) => {
    // Keys without an entry are shown as they are written: in 'Ctrl+Click' only 'Click' is
    // translated.
    const shown = keys.split('+').map((key) => `<kbd>${names[key] ?? key}</kbd>`);
    return `| ${t(action)} | ${shown.join(' ')} |`;
  };
  // A set keeps the order of first appearance, so the groups follow the table. The line breaks
  // around a heading leave blank lines, which end the table before it.
  return [...new Set(shortcutTable.map(({ group }) => group))]
    .flatMap((group) => [
      `\n## {{shortcuts.groups.${group}}}\n`,
      '| | |\n| --- | --- |',
      ...shortcutTable.filter((shortcut) => shortcut.group === group).map(row),
    ])
    .join('\n');
}

/** A text as a menu or button shows it, without the dots that announce a question. */
function interfaceText(key: string, language: UiLanguage): string {
  // The empty default makes a missing text recognizable on the next line.
  const text = tFor(language)(key, { defaultValue: '' });
  if (!text) throw new Error(`the program has no text ${key}`);
  // Such a text waits for values that a manual can't supply.
  if (text.includes('{{')) throw new Error(`the text ${key} has gaps: ${text}`);
  // Takes off one ending, so 'Open Project…' becomes 'Open Project'. The ampersand is escaped
  // first; otherwise the one in '&lt;' would be escaped again.
  return text
    .replace(/(\.\.\.|…|[:：])$/, '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;');
}
