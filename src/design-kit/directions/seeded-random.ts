/** Gives the next number, from 0 up to but not including 1. */
export type RandomSource = () => number;

/** The generator known as mulberry32: the same seed gives the same numbers everywhere. */
export function seededRandom(seed: number): RandomSource {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let z = state;
    z = Math.imul(z ^ (z >>> 15), z | 1);
    z ^= z + Math.imul(z ^ (z >>> 7), z | 61);
    return ((z ^ (z >>> 14)) >>> 0) / 2 ** 32;
  };
}

export function seededShuffle<Item>(items: readonly Item[], source: RandomSource): readonly Item[] {
  const shuffled = [...items];
  for (let last = shuffled.length - 1; last > 0; last--) {
    const other = Math.floor(source() * (last + 1));
    [shuffled[last], shuffled[other]] = [itemAt(shuffled, other), itemAt(shuffled, last)];
  }
  return shuffled;
}

/** Decides what a layout leaves open. */
export interface Picker {
  pick<Item>(items: readonly Item[]): Item;
  /** True with this probability. */
  chance(probability: number): boolean;
}

/** Each call takes one number from the source. */
export function randomPicker(source: RandomSource): Picker {
  return {
    pick: (items) => itemAt(items, Math.floor(source() * items.length)),
    chance: (probability) => source() < probability,
  };
}

export const firstChoicePicker: Picker = {
  pick: (items) => itemAt(items, 0),
  chance: () => false,
};

/** In a circle: behind the last item comes the first one. */
export function itemAt<Item>(items: readonly Item[], index: number): Item {
  if (items.length === 0) throw new Error('nothing to choose from');
  return items[index % items.length] as Item;
}
