// The looks that a design can be given as a whole. A new theme is one more row of the tables.

const colorTokenNames = [
  'background',
  'surface',
  'surfaceAlt',
  'border',
  'text',
  'textMuted',
  'primary',
  'onPrimary',
  'success',
  'warning',
  'danger',
] as const;

/**
 * From the smallest corner to the largest, which is also the order of the arguments of corners().
 */
const radiusTokenNames = ['radius_sm', 'radius_md', 'radius_lg'] as const;

/**
 * The eleven colors come first, then the three radii: fourteen names in one list.
 */
export const allTokenNames = [...colorTokenNames, ...radiusTokenNames] as const;

/**
 * Derived from the list, so a name added there is at once required in the colors of each theme,
 * and the compiler points out the rows that lack it.
 */
export type ColorToken = (typeof colorTokenNames)[number];
/**
 * A further name has to be given a value in corners() too, since that builds the whole record.
 */
export type RadiusToken = (typeof radiusTokenNames)[number];

/**
 * One row of the table below. Both records need a value for each of their tokens, so code that
 * reads a token needs no fallback.
 */
export interface DesignTheme {
  /**
   * What findTheme() looks for. It has to be unique, as the first match hides a later theme with
   * the same id.
   */
  readonly id: string;
  /** Tells an AI client what the theme looks like and which products it suits. */
  readonly description: string;
  /** As "#RRGGBB". */
  readonly colors: Readonly<Record<ColorToken, string>>;
  /**
   * Plain numbers, unlike the colors, which are strings. In each row below they grow from
   * radius_sm to radius_lg.
   */
  readonly radius: Readonly<Record<RadiusToken, number>>;
}

/**
 * Lets a row give its radii in short: corners(6, 12, 16) becomes radius_sm 6, radius_md 12 and
 * radius_lg 16. It is called while the module loads, so it has to stand above the tables that use
 * it.
 */
const corners = (sm: number, md: number, lg: number): DesignTheme['radius'] => ({
  radius_sm: sm,
  radius_md: md,
  radius_lg: lg,
});

/**
 * Corners that can be named apart from a theme. Some themes have the same values: "soft" equals
 * the corners of "industrial-dark", and "round" those of "consumer-vibrant". But "sharp" ends in 6
 * where "high-contrast" has 8, so a theme's corners need not be one of these styles.
 */
export const cornerStyles = {
  sharp: corners(2, 4, 6),
  soft: corners(4, 8, 12),
  round: corners(8, 16, 24),
} as const;

/**
 * Follows the keys above, so a new style needs no change here or in the check below.
 */
export type CornerStyle = keyof typeof cornerStyles;

/**
 * Narrows a name that may be absent or unknown. After a true result, the compiler lets it index
 * cornerStyles.
 */
export function isCornerStyle(name: string | undefined): name is CornerStyle {
  // Only own keys count: "toString" is refused, though every object inherits it. Case matters as
  // well, so "Soft" is no style.
  return name !== undefined && Object.hasOwn(cornerStyles, name);
}

/** A project's theme is recognised by its background, so no two themes share one. */
export const designThemes: readonly DesignTheme[] = [
  {
    id: 'industrial-dark',
    description:
      'INDUSTRIAL: dark blue-grey background, blue accent. Machines, control panels, meters, PLC/HMI dashboards, anything used in dim places.',
    colors: {
      background: '#0F1419',
      surface: '#1A2129',
      surfaceAlt: '#242D38',
      border: '#3A4756',
      text: '#E8EDF2',
      textMuted: '#9AA7B5',
      primary: '#1F6FEB',
      onPrimary: '#FFFFFF',
      success: '#3FB950',
      warning: '#E3B341',
      danger: '#F85149',
    },
    radius: corners(4, 8, 12),
  },
  {
    id: 'clean-light',
    description:
      'GENERAL LIGHT: light grey background, white cards, blue accent. Neutral choice for settings screens, tools and anything that has no stronger domain.',
    colors: {
      background: '#F4F6F8',
      surface: '#FFFFFF',
      surfaceAlt: '#EAEEF2',
      border: '#C9D1D9',
      text: '#1B2430',
      textMuted: '#5B6776',
      primary: '#0B6BCB',
      onPrimary: '#FFFFFF',
      success: '#1A7F37',
      warning: '#9A6700',
      danger: '#CF222E',
    },
    radius: corners(4, 8, 12),
  },
  {
    id: 'medical-light',
    description:
      'MEDICAL: cool white-teal, calm and clinical, teal accent. Patient monitors, infusion pumps, thermometers, blood-pressure / glucose meters, lab and care devices.',
    colors: {
      background: '#EEF5F7',
      surface: '#FFFFFF',
      surfaceAlt: '#E0EDF0',
      border: '#B3C8CE',
      text: '#10303A',
      textMuted: '#476872',
      primary: '#00796B',
      onPrimary: '#FFFFFF',
      success: '#2E7D32',
      warning: '#8F5B00',
      danger: '#C62828',
    },
    radius: corners(4, 8, 12),
  },
  {
    id: 'appliance-warm',
    description:
      'APPLIANCE: warm cream with an orange accent, friendly and homely. Ovens, washing machines, rice cookers, coffee machines, thermostats, kitchen and home devices.',
    colors: {
      background: '#FAF3E8',
      surface: '#FFFCF7',
      surfaceAlt: '#F1E5D2',
      border: '#D3BC9B',
      text: '#3A2A1A',
      textMuted: '#6F5841',
      primary: '#B34700',
      onPrimary: '#FFFFFF',
      success: '#2F7D32',
      warning: '#8A5A00',
      danger: '#B3261E',
    },
    radius: corners(6, 12, 16),
  },
  {
    id: 'consumer-vibrant',
    description:
      'CONSUMER DARK: deep purple with a bright violet accent, playful and immersive. Music / media players, smart speakers, wearables, games, gadgets, night mode.',
    colors: {
      background: '#14101F',
      surface: '#1E1830',
      surfaceAlt: '#2B2342',
      border: '#4B3F6B',
      text: '#F3EEFF',
      textMuted: '#B5A9D6',
      primary: '#B388FF',
      onPrimary: '#1A0F33',
      success: '#5EEAA0',
      warning: '#FFD166',
      danger: '#FF6B8B',
    },
    radius: corners(8, 16, 24),
  },
  {
    id: 'consumer-fresh',
    description:
      'CONSUMER LIGHT: soft lavender-white with an indigo accent, modern and light. Smart-home panels, fitness and health trackers, personal gadgets, daytime apps.',
    colors: {
      background: '#F1F0FF',
      surface: '#FFFFFF',
      surfaceAlt: '#E4E2FB',
      border: '#C2BEF0',
      text: '#1F1B3A',
      textMuted: '#58528C',
      primary: '#5B4BDB',
      onPrimary: '#FFFFFF',
      success: '#1B7F5C',
      warning: '#8A5A00',
      danger: '#C7254E',
    },
    radius: corners(8, 16, 24),
  },
  {
    id: 'ocean-dark',
    description:
      'MARINE / ENERGY / VEHICLE DARK: deep navy with a cyan accent, technical and calm. Marine and outdoor instruments, EV chargers, solar and energy monitors, dashboards in vehicles.',
    colors: {
      background: '#0B1D2A',
      surface: '#12293B',
      surfaceAlt: '#1B3A52',
      border: '#35566E',
      text: '#E6F1F7',
      textMuted: '#9FB8C7',
      primary: '#2CB5E8',
      onPrimary: '#04202E',
      success: '#3DDC97',
      warning: '#F5C451',
      danger: '#FF6B6B',
    },
    radius: corners(4, 8, 12),
  },
  {
    id: 'high-contrast',
    description:
      'HIGH CONTRAST / OUTDOOR / SAFETY: pure black with white text and a yellow accent, maximum legibility. Sunlight-readable handhelds, emergency and safety devices, accessibility, very small low-quality screens.',
    colors: {
      background: '#000000',
      surface: '#141414',
      surfaceAlt: '#2A2A2A',
      border: '#8C8C8C',
      text: '#FFFFFF',
      textMuted: '#C8C8C8',
      primary: '#FFD400',
      onPrimary: '#000000',
      success: '#4CFF7A',
      warning: '#FFB000',
      danger: '#FF5252',
    },
    radius: corners(2, 4, 8),
  },
];

/**
 * Ids are compared exactly, so "Ocean-Dark" finds nothing. For an unknown id the result is
 * undefined, and the caller decides what to do then.
 */
export function findTheme(id: string): DesignTheme | undefined {
  return designThemes.find((theme) => theme.id === id);
}

/**
 * In the order of the table, from "industrial-dark" to "high-contrast". The list is made once,
 * when the module loads, so it has to come after designThemes. Its type is plain strings, so the
 * compiler does not catch a mistyped id; findTheme() shows that at run time.
 */
export const themeIds = designThemes.map(({ id }) => id);
