/*
 * Finds out which design theme a project has and turns theme tokens in styles into plain values.
 * The theme is recognised by comparing screen backgrounds with those of the known themes; the
 * stored choice of accent and corners is then laid over it, if it belongs to that theme. An accent
 * that is hard to see is shifted in lightness first, and the change is put in words for the
 * client. Resolving tokens goes through requireAppliedTheme, so it fails with a hint where no
 * theme is recognised.
 */
import { McpToolException } from '../bridge/tool-exception.ts';
import type { McpTheme, ProjectDocument } from '../model/project/project-document.ts';
import type { Screen } from '../model/project/screen.ts';
import { contrastRatio, hexToHsl, hslToHex, isDark } from './color.ts';
import {
  allTokenNames,
  cornerStyles,
  type DesignTheme,
  designThemes,
  findTheme,
  isCornerStyle,
  themeIds,
} from './themes.ts';

// A project has the theme whose background its screens have, with the accent and corners that the
// user chose for it.

export const hexColorPattern = /^#[0-9a-fA-F]{6}$/;

export interface CustomizedTheme {
  readonly theme: DesignTheme;
  /** What was done to the accent so that it can be told from its ground, for the client. */
  readonly adjustments: readonly string[];
}

/**
 * Gives undefined for an unknown base theme. A missing or malformed accent is ignored and the
 * theme's own stays, but the chosen corners still apply; an unknown radius falls back to the
 * theme's corners.
 */
export function customizeTheme({ base, accent, radius }: McpTheme): CustomizedTheme | undefined {
  const theme = findTheme(base);
  if (!theme) return undefined;
  const corners = isCornerStyle(radius) ? cornerStyles[radius] : theme.radius;
  if (!accent || !hexColorPattern.test(accent)) {
    return { theme: { ...theme, radius: corners }, adjustments: [] };
  }
  // Upper case here lets the comparison with primary below tell whether the colour itself was
  // changed, not merely how it was written.
  const wanted = accent.toUpperCase();
  const primary = visibleAccent(wanted, theme);
  // Text on the accent becomes white or black, whichever contrasts more. Yellow #FFFF00 has about
  // 1.07 with white and 19.56 with black, so it gets black text; a tie goes to white.
  const [onWhite, onBlack] = ['#FFFFFF', '#000000'].map((text) => contrastRatio(text, primary));
  const onPrimary = (onWhite ?? 0) >= (onBlack ?? 0) ? '#FFFFFF' : '#000000';
  return {
    theme: { ...theme, radius: corners, colors: { ...theme.colors, primary, onPrimary } },
    adjustments: primary === wanted ? [] : [describeAccent(wanted, primary, theme)],
  };
}

/** Lighter on dark grounds and darker on light ones, until it stands out from both. */
function visibleAccent(accent: string, { colors }: DesignTheme): string {
  // Each step starts from this original lightness, not from the last candidate, so rounding to hex
  // doesn't add up. On a dark ground a lightness of 0.30 is tried as 0.32, 0.34 and so on.
  const { hue, saturation, lightness } = hexToHsl(accent);
  const direction = isDark(colors.background) ? 1 : -1;
  const isVisible = (color: string) =>
    [colors.background, colors.surface].every((ground) => contrastRatio(color, ground) >= 3);
  let candidate = accent;
  // The loop stops at the first visible candidate, which keeps the accent as near as possible to
  // the wanted one. 50 steps of 0.02 span the whole lightness range, and an accent that is visible
  // already isn't touched.
  for (let step = 1; step <= 50 && !isVisible(candidate); step++) {
    const shifted = lightness + direction * 0.02 * step;
    candidate = hslToHex({ hue, saturation, lightness: Math.min(0.97, Math.max(0.03, shifted)) });
  }
  // Clamped at 0.03 or 0.97 a candidate may still be too faint against one of the two grounds;
  // then the theme's own accent is used.
  return isVisible(candidate) ? candidate : colors.primary;
}

function describeAccent(accent: string, used: string, { colors }: DesignTheme): string {
  if (used === colors.primary) {
    return `Accent ${accent} cannot be made readable on this background; kept the theme accent ${used}.`;
  }
  const [ground, change] = isDark(colors.background) ? ['dark', 'lighter'] : ['light', 'darker'];
  return `Accent ${accent} was too close to the ${ground} background; made it ${change}: ${used}.`;
}

/**
 * An empty background counts as white. Upper case matters because findAppliedTheme compares the
 * strings exactly.
 */
export function screenBackgroundColor({ background }: Pick<Screen, 'background'>): string {
  return (background || '#FFFFFF').toUpperCase();
}

/** The active screen counts first. */
export function findAppliedTheme(
  { screens, mcpTheme }: ProjectDocument,
  activeScreenId: string | null,
): DesignTheme | undefined {
  // The sort is stable and works on a copy, so the other screens keep their order behind the
  // active one.
  const ordered = screens.toSorted(
    (a, b) => Number(b.id === activeScreenId) - Number(a.id === activeScreenId),
  );
  for (const screen of ordered) {
    const background = screenBackgroundColor(screen);
    const theme = designThemes.find(({ colors }) => colors.background === background);
    if (!theme) continue;
    // The stored choice counts only if its base is the theme that the background shows; otherwise
    // the plain theme is returned.
    return (mcpTheme?.base === theme.id && customizeTheme(mcpTheme)?.theme) || theme;
  }
  return undefined;
}

export function requireAppliedTheme(
  project: ProjectDocument,
  activeScreenId: string | null,
): DesignTheme {
  const theme = findAppliedTheme(project, activeScreenId);
  if (theme) return theme;
  throw new McpToolException({
    code: 'invalid-argument',
    message: 'No theme is applied to this project, so theme tokens cannot be resolved.',
    hint: `Call theme_apply first (themes: ${themeIds.join(', ')}); it sets the screen backgrounds that identify the theme.`,
    details: { themes: themeIds },
  });
}

const tokenPrefix = 'token:';

const isToken = (value: unknown): value is string =>
  typeof value === 'string' && value.startsWith(tokenPrefix);

/** A style value "token:surface" or "token:radius_md". Nothing: the theme has no such token. */
export function resolveToken(
  { colors, radius }: DesignTheme,
  token: string,
): string | number | undefined {
  const values: Readonly<Record<string, string | number>> = { ...colors, ...radius };
  const name = token.slice(tokenPrefix.length);
  // The check for an own property keeps a name such as "token:constructor" from finding what every
  // object inherits.
  return Object.hasOwn(values, name) ? values[name] : undefined;
}

/** Widgets store the values, never the tokens: a later theme doesn't recolour them by itself. */
export function resolveThemeTokens<Value>(
  styles: Readonly<Record<string, Value>>,
  project: ProjectDocument,
  activeScreenId: string | null,
): Readonly<Record<string, Value | string | number>> {
  const entries = Object.entries(styles);
  // Styles without tokens come back as the same object and need no theme, so plain values also
  // work in a project that has none applied.
  if (!entries.some(([, value]) => isToken(value))) return styles;
  const theme = requireAppliedTheme(project, activeScreenId);
  // The ?? lets a token whose value is 0 through; only an unknown name reaches refuseToken, which
  // throws.
  return Object.fromEntries(
    entries.map(([property, value]) => [
      property,
      isToken(value) ? (resolveToken(theme, value) ?? refuseToken(value, property, theme)) : value,
    ]),
  );
}

function refuseToken(value: string, property: string, theme: DesignTheme): never {
  const tokens = allTokenNames.map((name) => `${tokenPrefix}${name}`);
  throw new McpToolException({
    code: 'invalid-argument',
    message: `Unknown theme token "${value}" for style ${property}.`,
    hint: `Tokens of theme ${theme.id}: ${tokens.join(', ')}.`,
    details: { property, available: allTokenNames },
  });
}
