import { stopWidths, symbolWidths } from './code128-patterns.ts';

/**
 * The bars (true) and gaps of a Code 128 barcode, one element a module, with its quiet zones.
 * Of several shortest encodings it is the one that LVGL draws. Absent: the text can't be encoded.
 */
export function encodeBarcodeText(text: string): readonly boolean[] | undefined {
  const lastStep = findShortestEncoding(toChars(text));
  if (!lastStep) return undefined;
  const symbols = symbolsUpTo(lastStep);
  const checkSymbol = symbols.reduce((sum, symbol, i) => sum + symbol * Math.max(i, 1), 0) % 103;
  const widths = [...symbols, checkSymbol].map((symbol) => symbolWidths[symbol]).join('');
  return [...quietZone, ...toModules(widths + stopWidths), ...quietZone];
}

/** A character code, or the function character that GS1 barcodes begin with. */
type Char = number | 'FNC1';

/** The characters of a text as LVGL reads it: blanks are left out. */
function toChars(text: string): readonly Char[] {
  const pieces = text.match(/\[FNC1\]|[^ ]/gu) ?? [];
  return pieces.map((piece) => (piece === '[FNC1]' ? 'FNC1' : (piece.codePointAt(0) ?? 0)));
}

const quietZone: readonly boolean[] = Array<boolean>(10).fill(false);

function toModules(widths: string): readonly boolean[] {
  return [...widths].flatMap((width, i) => Array<boolean>(Number(width)).fill(i % 2 === 0));
}

/** Set A has capitals and control characters, B both cases, C pairs of digits. */
type CodeSet = 'A' | 'B' | 'C';

const startSymbols: Readonly<Record<CodeSet, number>> = { A: 103, B: 104, C: 105 };
const switchSymbols: Readonly<Record<CodeSet, number>> = { A: 101, B: 100, C: 99 };

/** One more symbol of an encoding. */
interface Step {
  readonly previous?: Step;
  readonly set: CodeSet;
  readonly symbol: number;
  /** How many characters are encoded. */
  readonly position: number;
  /** How many symbols that took, with the start and the switches between sets. */
  readonly length: number;
}

function findShortestEncoding(chars: readonly Char[]): Step | undefined {
  if (chars.length === 0) return undefined;
  let best: Step | undefined;
  const shortest = new Map<string, number>();
  const steps: Step[] = [startStep('C'), startStep('A'), startStep('B')];
  // The list grows while it is walked.
  for (const step of steps) {
    // Without this, a text that goes back and forth between letters and digits takes for ever.
    const place = `${step.set}${step.position}`;
    if (step.length >= (shortest.get(place) ?? Infinity)) continue;
    shortest.set(place, step.length);

    if (step.position < chars.length) steps.push(...nextSteps(chars, step));
    else if (step.length < (best?.length ?? Infinity)) best = step;
  }
  return best;
}

function startStep(set: CodeSet): Step {
  return { set, symbol: startSymbols[set], position: 0, length: 1 };
}

/** An encoding leaves set A or B for the other one only when it has to. */
function nextSteps(chars: readonly Char[], step: Step): readonly Step[] {
  const inA = nextStep(chars, step, 'A');
  const inB = nextStep(chars, step, 'B');
  const inC = nextStep(chars, step, 'C');
  const next = { A: [inC, inA ?? inB], B: [inC, inB ?? inA], C: inC ? [inC] : [inA, inB] };
  return next[step.set].filter((found) => found !== undefined);
}

function nextStep(chars: readonly Char[], previous: Step, set: CodeSet): Step | undefined {
  const symbol = symbolIn(set, chars, previous.position);
  if (symbol === undefined) return undefined;
  const isPair = set === 'C' && symbol < 100;
  return {
    previous,
    set,
    symbol,
    position: previous.position + (isPair ? 2 : 1),
    length: previous.length + (set === previous.set ? 1 : 2),
  };
}

function symbolIn(set: CodeSet, chars: readonly Char[], position: number): number | undefined {
  const char = chars[position];
  if (char === undefined) return undefined;
  if (char === 'FNC1') return 102;
  if (set === 'C') return digitPair(char, chars[position + 1]);
  if (set === 'A' && char < 32) return char + 64;
  return char >= 32 && char < (set === 'A' ? 96 : 128) ? char - 32 : undefined;
}

function digitPair(first: number, second?: Char): number | undefined {
  const isPair = typeof second === 'number' && isDigit(first) && isDigit(second);
  return isPair ? 10 * (first - zero) + (second - zero) : undefined;
}

const zero = 48;

function isDigit(char: number): boolean {
  return char >= zero && char < zero + 10;
}

function symbolsUpTo(lastStep: Step): readonly number[] {
  const symbols: number[] = [];
  for (let step: Step | undefined = lastStep; step; step = step.previous) {
    symbols.unshift(step.symbol);
    if (step.previous && step.previous.set !== step.set) symbols.unshift(switchSymbols[step.set]);
  }
  return symbols;
}
