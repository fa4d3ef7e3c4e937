/*
 * Holds the list of screen kinds and, for each kind, the texts and theme ids from which options
 * and briefs are made. It contains no layouts or logic: the generators look up a kind here and
 * shuffle, pick or copy what they find. That makes the length and order of the lists part of the
 * result, since an added or moved entry changes what a known seed gives. The settings kind takes
 * the theme ids exported by the themes module, while the others name a selection of their own.
 */
import { themeIds } from '../themes.ts';

// All that is said about the kinds of screens. Their layouts stand in a file each.

export const screenKinds = [
  'player',
  'instrument',
  'control',
  'settings',
  'dashboard',
  'clock',
  'pin',
] as const;

/**
 * A union of the literal names in the list above, made possible by its "as const". A new kind is
 * added there, and the compiler then asks for its entry in kindTexts. The order of the list
 * matters too: the test compares the counts of concepts and details in that order.
 */
export type ScreenKind = (typeof screenKinds)[number];

/**
 * The generators treat these lists differently. Interactions are copied whole into each option and
 * brief. One theme is picked at random, so each id has to be a real theme; the type is a plain
 * string and doesn't check that. Concepts are shuffled and reused from the start when more briefs
 * are asked for than there are entries. Each hero must suit its own concept, because the two are
 * taken as a pair. Of the details a brief takes two or three, so a list needs at least three
 * different entries.
 */
export interface KindTexts {
  /** What counts as such a screen, for AI clients. */
  readonly description: string;
  /** What its widgets usually do, in the words of the event tools. */
  readonly interactions: readonly string[];
  /** Ids of the themes that suit it. */
  readonly themes: readonly string[];
  /** Ideas for a whole screen, each with the element that dominates it. */
  readonly concepts: readonly { readonly concept: string; readonly hero: string }[];
  /** Small things that make a screen look finished. */
  readonly details: readonly string[];
}

/**
 * The Record type demands an entry for every kind, so a missing one is a compile error. Heroes are
 * written as short phrases because they begin the names of briefs: "the dots" may become "the
 * dots, teal on clean-light". Adding or removing a concept or detail also means changing the
 * counts in the test. Pin has the fewest concepts, three, so its fourth brief already repeats one;
 * player has five and repeats from the sixth. Details stand alone in wording, since any two or
 * three of them can meet in one brief in any order.
 */
export const kindTexts: Readonly<Record<ScreenKind, KindTexts>> = {
  player: {
    description: 'music / radio / podcast / video "now playing"',
    interactions: [
      'play button: set-value text on a status label ("Paused" / "Playing")',
      'previous / next buttons: set-value text on the title label (another track name)',
      'list or menu button: screen-jump to a playlist / settings screen',
      'volume or progress slider (LV_EVENT_VALUE_CHANGED): set-value text on a percentage label',
    ],
    themes: [
      'consumer-vibrant',
      'ocean-dark',
      'industrial-dark',
      'high-contrast',
      'consumer-fresh',
      'clean-light',
    ],
    concepts: [
      {
        concept:
          'The cover is a big circle that bleeds off one edge of the screen; the text sits in the space it leaves.',
        hero: 'oversized cover',
      },
      {
        concept:
          'Type as the picture: the track title in the largest letters, broken over two lines, with everything else small and quiet around it.',
        hero: 'the track title',
      },
      {
        concept:
          'One very large round play button in the centre, a thin progress line under it, and a single line of text above.',
        hero: 'the play button',
      },
      {
        concept:
          'A panel in the accent colour fills one half of the screen and carries title and artist; the controls stand on the calm other half.',
        hero: 'the accent panel',
      },
      {
        concept:
          'A classic radio: the frequency as a huge number over a ruler with stations, the station name small beneath it.',
        hero: 'the frequency display',
      },
    ],
    details: [
      'a quality badge (FLAC, HI-RES)',
      'a heart or list icon_button',
      'the time left instead of the total length',
      'the next track as one muted line',
      'a small volume slider with an icon',
      'a Bluetooth or Wi-Fi icon beside the source name',
      'a sleep timer badge',
    ],
  },
  instrument: {
    description: 'dials and readings: speed, RPM, pressure, engine, energy',
    interactions: [
      'a reading card or dial: screen-jump to a detail screen',
      'a mode / unit button: set-value text on the unit label',
      'a reset button: set-value value on the dial or bar back to 0',
    ],
    themes: ['industrial-dark', 'ocean-dark', 'high-contrast', 'clean-light'],
    concepts: [
      {
        concept:
          'One dial as high as the screen, pushed to the side so that part of it is cut off; the reading stands large in its open middle.',
        hero: 'the main dial',
      },
      {
        concept:
          'No dial at all: one number in the largest letters, its unit small beside it, and a thin bar that shows where it lies between the limits.',
        hero: 'the big number',
      },
      {
        concept:
          'Several bar-like readings stacked as horizontal gauges, each with its own label and warning colour.',
        hero: 'the stacked gauges',
      },
      {
        concept:
          'Two dials of clearly different size that touch: the large one for what matters now, the small one for what only has to be watched.',
        hero: 'the larger dial',
      },
    ],
    details: [
      'a warning badge that turns red above a limit',
      'a mode badge (ECO, SPORT)',
      'the highest value since the start as a small caption',
      'a marked safe range on the scale',
      'a row of status icons that are grey until they matter',
      'a trend arrow beside the reading',
    ],
  },
  control: {
    description: 'set a value and start / stop: oven, washer, thermostat, pump, lab device',
    interactions: [
      'minus / plus buttons: set-value value on the slider, arc or bar they change',
      'start / stop button: set-value text on a status label and set-style bg_color on itself',
      'mode buttons: set-style to highlight the chosen one',
      'settings button: screen-jump to the settings screen',
    ],
    themes: ['appliance-warm', 'clean-light', 'industrial-dark', 'medical-light', 'consumer-fresh'],
    concepts: [
      {
        concept:
          'The set value in the largest letters in the middle, with a large minus at the left edge and a large plus at the right one.',
        hero: 'the set value',
      },
      {
        concept:
          'A ruler runs along one side of the screen like a thermometer; the current and the wanted value are marks on it.',
        hero: 'the scale',
      },
      {
        concept:
          'A thick ring shows how far the program is; the time left stands in its middle, and a tap on the ring pauses it.',
        hero: 'the progress ring',
      },
      {
        concept:
          'One main button takes the lower third of the screen and changes its colour with the state; above it a single line says what will happen.',
        hero: 'the main button',
      },
    ],
    details: [
      'a timer badge with the time left',
      'a safety hint line in the warning colour',
      'the current value small beside the set value',
      'a row of presets (low, medium, high)',
      'a lock icon for child safety',
      'the time at which the program ends',
    ],
  },
  settings: {
    description: 'settings, menus, a list of things to open',
    interactions: [
      'each row or tile: screen-jump to its screen',
      'switches (LV_EVENT_VALUE_CHANGED): set-value text on a state label (On / Off)',
      'brightness or volume slider: set-value text on its percentage label',
      'back button: screen-jump to the previous screen',
    ],
    themes: themeIds,
    concepts: [
      {
        concept:
          'Large square tiles with one icon each and a single word; the tile that is used most has the accent colour.',
        hero: 'the tile grid',
      },
      {
        concept:
          'Rows in groups on rounded cards, with a small heading over each group and room between the groups instead of lines.',
        hero: 'the grouped list',
      },
      {
        concept:
          'The first entry is a tall row with the state of the device in it (network, version, battery); plain rows follow under it.',
        hero: 'the featured row',
      },
      {
        concept:
          'A narrow column of icons at the left chooses the topic; the settings of that topic fill the rest of the screen.',
        hero: 'the sidebar',
      },
    ],
    details: [
      'a section heading in the accent colour',
      'the current value in muted text at the end of a row',
      'a dot on an entry that needs attention',
      'the software version as a last small line',
      'a slider right in the row for brightness',
    ],
  },
  dashboard: {
    description: 'overview of several readings, with navigation',
    interactions: [
      'each card: screen-jump to its detail screen',
      'navigation items: screen-jump between the screens',
      'an acknowledge button: set-general visible "hide" on the alarm banner',
    ],
    themes: ['industrial-dark', 'ocean-dark', 'clean-light', 'medical-light', 'consumer-fresh'],
    concepts: [
      {
        concept:
          'One reading as a headline over the full width, in letters three times as large as the rest; the others form a quiet line at the bottom.',
        hero: 'the headline reading',
      },
      {
        concept:
          'A wide card in the accent colour says in one sentence how things are; small cards of unequal width lie under it.',
        hero: 'the wide card',
      },
      {
        concept:
          'No cards: one row a reading, with the name at the left, a thin bar in the middle and the value flush right, so that the numbers form a column.',
        hero: 'the row list',
      },
      {
        concept:
          'A strip along the left edge holds the state and the time; the readings stand to its right with a lot of room around them.',
        hero: 'the left strip',
      },
    ],
    details: [
      'a trend arrow next to a reading',
      'the time of the last update as a small caption',
      'a status dot for each device',
      'a badge with the number of open alarms',
      'a greeting or the name of the site in the title',
    ],
  },
  clock: {
    description: 'clock, standby or home screen of a device',
    interactions: [
      'scene buttons: set-style to highlight the active scene and set-value text on a caption',
      'alarm or settings button: screen-jump to its screen',
      'tap the time (clickable flag): screen-jump to the home / menu screen',
    ],
    themes: ['consumer-fresh', 'consumer-vibrant', 'appliance-warm', 'ocean-dark', 'clean-light'],
    concepts: [
      {
        concept:
          'The time as large as the width allows, flush left and low on the screen; the date stands small above it.',
        hero: 'the time',
      },
      {
        concept:
          'Hours above minutes in two lines of the same huge letters, the minutes in the accent colour.',
        hero: 'the stacked time',
      },
      {
        concept:
          'A ring that fills with the seconds or the day, the time in its middle and a single reading under it.',
        hero: 'the circle',
      },
      {
        concept:
          'A calm standby look: a dark screen, one thin accent line, the time in a light weight and a single status icon.',
        hero: 'the quiet time',
      },
    ],
    details: [
      'the weather as an icon and a temperature',
      'the next alarm with a bell icon',
      'the day of the week in the accent colour',
      'a battery or charging icon in a corner',
      'the indoor temperature as one small line',
    ],
  },
  pin: {
    description: 'PIN, passcode or number entry',
    interactions: [
      'OK button: screen-jump to the next screen',
      'cancel or back button: screen-jump to the previous screen',
      'keys: set-value text on the code label',
    ],
    themes: [
      'clean-light',
      'industrial-dark',
      'medical-light',
      'high-contrast',
      'consumer-vibrant',
    ],
    concepts: [
      {
        concept: 'The code as large dots at the top, a 3 x 4 key grid below with round keys.',
        hero: 'the dots',
      },
      {
        concept:
          'A large lock icon in a circle at one side greets the user and turns green when the code is right; the keys stand at the other side.',
        hero: 'the lock icon',
      },
      {
        concept:
          'A narrow panel in the middle of an otherwise empty screen holds the code line and plain keys without borders.',
        hero: 'the centred panel',
      },
    ],
    details: [
      'a hint line under the dots',
      'a badge with the attempts left',
      'a shake-style error colour on the dots',
      'a cancel link',
      'a lock icon above the dots',
    ],
  },
};
