/** Colours, one byte a channel, each with the number of pixels that have it. */
export interface CountedColors {
  readonly words: Uint32Array;
  readonly counts: Uint32Array;
}

/**
 * Puts alike colours together: at most the given number of groups, none of them empty. Of channels
 * that differ alike, the first one decides.
 */
export function medianCut(
  colors: CountedColors,
  maxGroups: number,
  shifts: readonly number[] = channelShifts,
): readonly CountedColors[] {
  const boxes = colors.words.length > 0 ? [boxOf(colors, shifts)] : [];
  while (boxes.length < maxGroups) {
    const widest = boxes.reduce(
      (best, box, index) => (box.range > (boxes[best]?.range ?? 0) ? index : best),
      0,
    );
    const box = boxes[widest];
    if (!box || box.range === 0) break;
    boxes.splice(widest, 1, ...splitBox(box, shifts));
  }
  return boxes;
}

/** The colour that stands for a group. */
export function averageColor({ words, counts }: CountedColors): number {
  const total = sumOf(counts);
  return channelShifts.reduce((average, shift) => {
    let sum = 0;
    for (let i = 0; i < words.length; i++) sum += channelOf(words[i]!, shift) * counts[i]!;
    return average | (Math.round(sum / total) << shift);
  }, 0);
}

interface ColorBox extends CountedColors {
  /** The place in a pixel of the channel in which the colours differ most. */
  readonly shift: number;
  readonly range: number;
}

/** Where each channel begins in a word, from the lowest byte. */
const channelShifts = [0, 8, 16, 24];

const channelOf = (word: number, shift: number) => (word >>> shift) & 0xff;

function boxOf(colors: CountedColors, shifts: readonly number[]): ColorBox {
  const ranges = shifts.map((shift) => {
    let lowest = 255;
    let highest = 0;
    for (const word of colors.words) {
      const value = channelOf(word, shift);
      if (value < lowest) lowest = value;
      if (value > highest) highest = value;
    }
    return highest - lowest;
  });
  const range = Math.max(...ranges);
  return { ...colors, range, shift: shifts[ranges.indexOf(range)] ?? 0 };
}

/** Half of the pixels come into each box. */
function splitBox(box: ColorBox, shifts: readonly number[]): readonly ColorBox[] {
  const { words, counts } = sortByChannel(box, box.shift);
  const total = sumOf(counts);
  let cut = 0;
  let counted = 0;
  while (counted * 2 < total && cut < counts.length - 1) counted += counts[cut++]!;
  return [
    boxOf({ words: words.subarray(0, cut), counts: counts.subarray(0, cut) }, shifts),
    boxOf({ words: words.subarray(cut), counts: counts.subarray(cut) }, shifts),
  ];
}

/** Colours of the same value keep their order. */
function sortByChannel({ words, counts }: CountedColors, shift: number): CountedColors {
  const places = new Uint32Array(257);
  for (const word of words) places[channelOf(word, shift) + 1]! += 1;
  for (let value = 1; value < 257; value++) places[value]! += places[value - 1]!;

  const sorted = { words: new Uint32Array(words.length), counts: new Uint32Array(words.length) };
  for (let i = 0; i < words.length; i++) {
    const place = places[channelOf(words[i]!, shift)]!++;
    sorted.words[place] = words[i]!;
    sorted.counts[place] = counts[i]!;
  }
  return sorted;
}

function sumOf(counts: Uint32Array): number {
  let sum = 0;
  for (const count of counts) sum += count;
  return sum;
}
