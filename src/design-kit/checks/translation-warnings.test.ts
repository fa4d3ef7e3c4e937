/*
 * Checks that a word without a key is reported on a partly translated screen, and only while the
 * project uses several languages.
 */
import { expect, test } from 'vitest';
import { aLabel } from '../../testing/lint-widgets.ts';
import { aProject, aScreen } from '../../testing/records.ts';
import { translationWarnings } from './translation-warnings.ts';

test('words that were left out when a screen was translated are named', () => {
  const bound = aLabel('Roast', { w: 200, textKeys: { text: 'roast' } });
  // "Done" should be named, while "65 kg" should not, as it has no three letters in a row. The
  // bound label makes the screen count as partly translated.
  const others = ['Done', '65 kg'].map((text, at) => aLabel(text, { id: `l${at}`, y: 60, w: 200 }));
  const entries = [{ key: 'roast', values: { en: 'Roast', de: 'Rösten' } }];
  const languages = ['en', 'de'].map((code) => ({ code, displayName: code }));
  const warningsFor = (useMultiLanguage: boolean) =>
    translationWarnings(
      aProject({
        settings: { useMultiLanguage },
        i18n: { languages, entries },
        screens: [aScreen({ widgets: [bound, ...others] })],
      }),
      'screen',
    );
  expect(warningsFor(false)).toEqual([]);
  expect(warningsFor(true)).toEqual([
    'Without a key, these stay the same in all languages: l0 "Done".',
  ]);
});
