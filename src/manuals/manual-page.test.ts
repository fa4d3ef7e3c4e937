/*
 * Builds manuals in memory, without a browser, and checks the HTML. The first test runs the real
 * chapters in each interface language, the second a one-line chapter with good and bad names.
 */
import { expect, test } from 'vitest';
import { uiLanguages } from '../editor/i18n/texts.ts';
import { manualPage, readChapters } from './manual-page.ts';
import { pictures } from './take-pictures.ts';

test.each(uiLanguages)('the manual in %s names and shows only what the program has', (language) => {
  const shown = new Set<string>();
  const page = manualPage({
    language,
    version: '1.2.3',
    chapters: readChapters(language),
    pageNumbers: [3],
    pictureAddress(name) {
      shown.add(name);
      return `${name}.png`;
    },
  });

  expect(page).not.toContain('{{');
  expect(page).toContain('<span>3</span>');
  // Equality works both ways: it fails for a picture that no chapter shows and for one that a
  // chapter asks for but nothing takes.
  expect([...shown].sort()).toEqual(Object.keys(pictures).sort());
});

test('a name that the program lacks is an error, not a gap in the text', () => {
  const print = (text: string) =>
    manualPage({
      language: 'en-US',
      version: '1.2.3',
      chapters: [`# Test\n\nClick ${text}.`],
      pictureAddress: () => undefined,
    });

  expect(print('{{menu.openProject}}')).toContain('Click <b class="name">Open Project</b>.');
  // Differs from the good key in one letter's case.
  expect(() => print('{{menu.openproject}}')).toThrow('no text menu.openproject');
  expect(() => print('{{titlebar.lvglVersion}}')).toThrow('has gaps');
});
