/*
 * Tests colour arithmetic together with the themes that rely on it: contrast, conversion to and
 * from HSL, accents, corner radii and style tokens. The theme tests use real theme names and exact
 * colours, so editing a theme's values can make them fail.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen } from '../testing/records.ts';
import { customizeTheme, findAppliedTheme, resolveThemeTokens } from './applied-theme.ts';
import { contrastRatio, hexToHsl, hslToHex } from './color.ts';
import { designThemes } from './themes.ts';

// A theme is faint if either of its two grounds fails. The accent needs a ratio of 3, text the
// stricter 4.5.
test('colours keep their distance from their ground in every theme', () => {
  const faint = designThemes.filter(({ colors }) =>
    [colors.background, colors.surface].some(
      (ground) =>
        contrastRatio(colors.primary, ground) < 3 || contrastRatio(colors.text, ground) < 4.5,
    ),
  );
  // Comparing with an empty list makes a failure print the themes concerned.
  expect(faint).toEqual([]);
  // (1 + 0.05) / (0 + 0.05) = 21, give or take floating point.
  expect(contrastRatio('#FFFFFF', '#000000')).toBeCloseTo(21);
});

// The samples reach each branch of the hue calculation. #808080 has no spread, and #FF0055 has
// less green than blue, so its hue wraps: (0 - 85) / 255 + 6 = 5.67 sextants, or 340 degrees.
test('a colour comes back from hue, saturation and lightness', () => {
  for (const color of [
    '#E53935',
    '#808080',
    '#FFB300',
    '#3949AB',
    '#00796B',
    '#B388FF',
    '#FF0055',
  ]) {
    expect(hslToHex(hexToHsl(color))).toBe(color);
  }
});

test('an accent is changed only as far as it could not be seen', () => {
  const accentOf = (base: string, accent: string) => {
    const { theme, adjustments = [] } = customizeTheme({ base, accent }) ?? {};
    return [theme?.colors.primary, theme?.colors.onPrimary, adjustments.join(' ')];
  };
  // A lowercase accent comes back in capitals, and the empty string means that nothing was
  // adjusted.
  expect(accentOf('industrial-dark', '#e53935')).toEqual(['#E53935', '#000000', '']);
  expect(accentOf('consumer-vibrant', '#B388FF')).toEqual(['#B388FF', '#000000', '']);
  const [darker = '', , note] = accentOf('clean-light', '#FFB300');
  expect(contrastRatio(darker, '#F4F6F8')).toBeGreaterThanOrEqual(3);
  expect(note).toBe(
    `Accent #FFB300 was too close to the light background; made it darker: ${darker}.`,
  );
});

test('a project has the theme of its screens, with the corners chosen for it', () => {
  const screens = [aScreen({ id: 'a' }), aScreen({ id: 'b', background: '#0b1d2a' })];
  const radiusWith = (mcpTheme?: { base: string; radius?: string }) =>
    findAppliedTheme(aProject({ screens, mcpTheme }), 'a')?.radius.radius_lg;
  expect([radiusWith(), radiusWith({ base: 'ocean-dark', radius: 'round' })]).toEqual([12, 24]);
  // Corners chosen for another theme than the one the screens show are ignored.
  expect(radiusWith({ base: 'clean-light', radius: 'round' })).toBe(12);
  // Every plain object inherits a "constructor", so a careless lookup would find something under
  // this name.
  expect(radiusWith({ base: 'ocean-dark', radius: 'constructor' })).toBe(12);
});

test('tokens in styles become the values of the theme', () => {
  const project = aProject({ screens: [aScreen({ id: 'a', background: '#000000' })] });
  const resolve = (styles: Record<string, string>) => resolveThemeTokens(styles, project, 'a');
  expect(
    resolve({ radius: 'token:radius_md', bg_color: 'token:surface', text_color: '#123456' }),
  ).toEqual({
    radius: 4,
    bg_color: '#141414',
    text_color: '#123456',
  });
  // Token names are case-sensitive, and the error names both the token and the style.
  expect(() => resolve({ bg_color: 'token:Surface' })).toThrow(
    'Unknown theme token "token:Surface" for style bg_color.',
  );
  expect(() => resolveThemeTokens({ bg_color: 'token:text' }, aProject({}), null)).toThrow(
    'No theme',
  );
});
