export interface KeyboardKey {
  readonly text: string;
  /** The width as a share of the row's. */
  readonly units: number;
  /** Stands out from the keys that write something. */
  readonly isControl: boolean;
}

/** Rows of keys by the keyboard's mode; any other mode shows the lower-case letters. */
export function keyboardKeys(
  mode: string,
  offersArabic = false,
): readonly (readonly KeyboardKey[])[] {
  const rows =
    keyMaps.get(mode) ?? letters('q w e r t y u i o p', 'a s d f g h j k l', 'z x c v b n m');
  return rows.map((row) =>
    offersArabic && row === bottomRow ? row.toSpliced(1, 0, control('أب', 2)) : row,
  );
}

const backspace = '\uF55A';
const newLine = '\uF8A2';
const keyboard = '\uF11C';
const left = '\uF053';
const right = '\uF054';
const ok = '\uF00C';

function keys(texts: string, units = 1): readonly KeyboardKey[] {
  return texts.split(' ').map((text) => ({ text, units, isControl: false }));
}

function control(text: string, units: number): KeyboardKey {
  return { text, units, isControl: true };
}

const bottomRow: readonly KeyboardKey[] = [
  control(keyboard, 2),
  control(left, 2),
  { text: '\u00A0', units: 6, isControl: false },
  control(right, 2),
  control(ok, 2),
];

function letters(first: string, second: string, third: string, otherCase = 'ABC') {
  const signs = (texts: string) => texts.split(' ').map((text) => control(text, 1));
  return [
    [control('1#', 5), ...keys(first, 4), control(backspace, 7)],
    [control(otherCase, 6), ...keys(second, 3), control(newLine, 7)],
    [...signs('_ -'), ...keys(third), ...signs('. , :')],
    bottomRow,
  ];
}

const blank: KeyboardKey = { text: '', units: 1, isControl: false };

const keyMaps: ReadonlyMap<string, readonly (readonly KeyboardKey[])[]> = new Map([
  [
    // For Pinyin with nine keys. The last row is for what it proposes.
    'K9',
    [
      [control(',', 1), ...keys('123 abc def'), control(backspace, 1)],
      [control('.', 1), ...keys('ghi jkl mno'), control(keyboard, 1)],
      [control('?', 1), ...keys('pqrs tuv wxyz'), control(newLine, 1)],
      [control(left, 1), blank, blank, blank, control(right, 1)],
    ],
  ],
  ['TEXT_UPPER', letters('Q W E R T Y U I O P', 'A S D F G H J K L', 'Z X C V B N M', 'abc')],
  [
    'SPECIAL',
    [
      [...keys('1 2 3 4 5 6 7 8 9 0'), control(backspace, 2)],
      [control('abc', 2), ...keys('+ & / * = % ! ? # < >')],
      keys(`\\ @ $ ( ) { } [ ] ; " '`),
      bottomRow,
    ],
  ],
  [
    'NUMBER',
    [
      [...keys('1 2 3'), control(keyboard, 2)],
      [...keys('4 5 6'), control(ok, 2)],
      [...keys('7 8 9'), ...keys(backspace, 2)],
      keys(`+/- 0 . ${left} ${right}`),
    ],
  ],
]);
