import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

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
  const faint = [...pairs, ...buttons].filter(
    ([text = '', ground = '']) => contrast(colour(text), colour(ground)) < 4.5,
  );
  expect(faint).toEqual([]);
});

test('a colour of one theme stands in all of them', () => {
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
    expect(digits, `--${name}`).not.toBe('');
    return digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  };
}

/** As the Web Content Accessibility Guidelines define it. */
function contrast(a: string, b: string): number {
  const [dark = 0, light = 0] = [luminance(a), luminance(b)].toSorted((x, y) => x - y);
  return (light + 0.05) / (dark + 0.05);
}

function luminance(colour: string): number {
  const [red = 0, green = 0, blue = 0] = [0, 2, 4].map((start) => {
    const share = parseInt(colour.slice(start, start + 2), 16) / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
