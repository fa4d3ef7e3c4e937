/*
 * Reads the stylesheet as plain text and checks the colour variables of each theme for contrast
 * and for matching names. Both tests cut out a theme's block by its selector, so they depend on
 * how the CSS is written.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { contrastRatio } from '../../design-kit/color.ts';

const css = readFileSync(new URL('./ui.css', import.meta.url), 'utf8');
const themes = [':root', "[data-theme='dark']", "[data-theme='blue']"];

test.each(themes)('texts can be read on every ground of %s', (selector) => {
  const colour = coloursOf(selector);
  const texts = ['text', 'muted', 'accent', 'danger', 'warn', 'ok'];
  const pairs = texts.flatMap((text) => ['bg', 'panel', 'field'].map((ground) => [text, ground]));
  const buttons = [
    ['on-accent', 'accent'],
    ['on-accent', 'danger'],
  ];
  // Six texts on three grounds and two button pairs make 20 pairs. Filtering them lets a failure
  // list each faint one.
  const faint = [...pairs, ...buttons].filter(
    ([text = '', ground = '']) => contrastRatio(colour(text), colour(ground)) < 4.5,
  );
  expect(faint).toEqual([]);
});

test('a colour of one theme stands in all of them', () => {
  // The order counts as well, since `toEqual` compares arrays place by place.
  const [light, ...others] = themes.map((selector) => blockOf(selector).match(/--[\w-]+/g));
  for (const names of others) expect(names).toEqual(light);
});

function blockOf(selector: string): string {
  return css.slice(css.indexOf(`${selector} {`)).split('}')[0] ?? '';
}

function coloursOf(selector: string): (name: string) => string {
  const block = blockOf(selector);
  return (name) => {
    const [, digits = ''] = new RegExp(`--${name}: #(\\w+);`).exec(block) ?? [];
    // A colour not written as `#` and digits, such as `rgb()`, ends up empty here and fails under
    // its variable's name.
    expect(digits, `--${name}`).not.toBe('');
    return `#${digits}`;
  };
}
