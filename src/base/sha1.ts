/** The hexadecimal SHA-1 of a text, where neither Node nor a promise is at hand. */
export function sha1(text: string): string {
  const words = paddedWords(text);
  let state = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0];
  for (let start = 0; start < words.length; start += 16) {
    // The slice is a copy, which `hashBlock` lengthens from 16 to 80 words without touching
    // `words`.
    const sums = hashBlock(state, words.slice(start, start + 16));
    state = state.map((word, index) => (word + (sums[index] ?? 0)) | 0);
  }
  // After `| 0` a word may be negative, so `>>> 0` makes it unsigned before it is printed. The
  // padding keeps leading zeros, for 40 digits in all.
  return state.map((word) => (word >>> 0).toString(16).padStart(8, '0')).join('');
}

function hashBlock(state: readonly number[], block: number[]): readonly number[] {
  let [a = 0, b = 0, c = 0, d = 0, e = 0] = state;
  for (let round = 0; round < 80; round++) {
    const at = (back: number) => block[round - back] ?? 0;
    if (round >= 16) block[round] = rotate(at(3) ^ at(8) ^ at(14) ^ at(16), 1);
    const [mixed, constant] =
      round < 20
        ? [(b & c) | (~b & d), 0x5a827999]
        : round < 40
          ? [b ^ c ^ d, 0x6ed9eba1]
          : round < 60
            ? [(b & c) | (b & d) | (c & d), 0x8f1bbcdc]
            : [b ^ c ^ d, 0xca62c1d6];
    const next = (rotate(a, 5) + mixed + e + constant + at(0)) | 0;
    [a, b, c, d, e] = [next, a, rotate(b, 30), c, d];
  }
  return [a, b, c, d, e];
}

const rotate = (word: number, bits: number) => (word << bits) | (word >>> (32 - bits));

/** The words of a text in blocks of 16, closed by a single bit and the length. */
function paddedWords(text: string): number[] {
  const bytes = new TextEncoder().encode(text);
  // The closing byte and 8 bytes for the length must fit as well: 55 bytes of text give 16 words,
  // 56 give 32.
  const words = new Array<number>((((bytes.length + 8) >> 6) + 1) * 16).fill(0);
  [...bytes, 0x80].forEach((byte, index) => {
    // The first byte of a word is its highest: index 0 shifts by 24, index 3 by 0.
    words[index >> 2] = (words[index >> 2] ?? 0) | (byte << (24 - 8 * (index % 4)));
  });
  // The length counts bits, and the word before it stays 0 as its upper half.
  words[words.length - 1] = bytes.length * 8;
  return words;
}
