/** How much damage a code survives. Previews never need the lowest level. */
export type EccLevel = 'M' | 'Q' | 'H';

// ISO/IEC 18004, table 9: by level, then by version from 1 on.

const eccCodewordsPerBlock: Readonly<Record<EccLevel, readonly number[]>> = {
  M: [
    10, 16, 26, 18, 24, 16, 18, 22, 22, 26, 30, 22, 22, 24, 24, 28, 28, 26, 26, 26, 26, 28, 28, 28,
    28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28,
  ],
  Q: [
    13, 22, 18, 26, 18, 24, 18, 22, 20, 24, 28, 26, 24, 20, 30, 24, 28, 28, 26, 30, 28, 30, 30, 30,
    30, 28, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30,
  ],
  H: [
    17, 28, 22, 16, 22, 28, 26, 26, 24, 28, 24, 28, 22, 24, 24, 30, 28, 28, 26, 28, 30, 24, 30, 30,
    30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30,
  ],
};

const blockCounts: Readonly<Record<EccLevel, readonly number[]>> = {
  M: [
    1, 1, 1, 2, 2, 4, 4, 4, 5, 5, 5, 8, 9, 9, 10, 10, 11, 13, 14, 16, 17, 17, 18, 20, 21, 23, 25,
    26, 28, 29, 31, 33, 35, 37, 38, 40, 43, 45, 47, 49,
  ],
  Q: [
    1, 1, 2, 2, 4, 4, 6, 6, 8, 8, 8, 10, 12, 16, 12, 17, 16, 18, 21, 20, 23, 23, 25, 27, 29, 34, 34,
    35, 38, 40, 43, 45, 48, 51, 53, 56, 59, 62, 65, 68,
  ],
  H: [
    1, 1, 2, 4, 4, 4, 5, 6, 8, 8, 11, 11, 16, 16, 18, 16, 19, 21, 25, 25, 25, 34, 30, 32, 35, 37,
    40, 42, 45, 48, 51, 54, 57, 60, 63, 66, 70, 74, 77, 81,
  ],
};

export function dataCodewordCount(version: number, level: EccLevel): number {
  const { eccLength, blockCount } = blockLayout(version, level);
  return rawCodewordCount(version) - eccLength * blockCount;
}

/** Spreads the data over blocks, so that one spot of dirt harms each of them only a little. */
export function addEccAndInterleave(
  data: readonly number[],
  version: number,
  level: EccLevel,
): readonly number[] {
  const { eccLength, blockCount } = blockLayout(version, level);
  const shortLength = Math.floor(data.length / blockCount);
  const shortCount = blockCount - (data.length % blockCount);
  const blocks = Array.from({ length: blockCount }, (_, i) => {
    const start = i * shortLength + Math.max(0, i - shortCount);
    return data.slice(start, start + shortLength + (i < shortCount ? 0 : 1));
  });
  const generator = generatorPolynomial(eccLength);
  return [
    ...interleave(blocks),
    ...interleave(blocks.map((block) => eccCodewords(block, generator))),
  ];
}

function blockLayout(version: number, level: EccLevel) {
  return {
    eccLength: eccCodewordsPerBlock[level][version - 1] ?? 0,
    blockCount: blockCounts[level][version - 1] ?? 1,
  };
}

/** The modules that the function patterns leave free, in bytes. */
function rawCodewordCount(version: number): number {
  const alignments = Math.floor(version / 7) + 2;
  const free = (16 * version + 128) * version + 64;
  const alignmentModules = version >= 2 ? (25 * alignments - 10) * alignments - 55 : 0;
  const versionModules = version >= 7 ? 36 : 0;
  return Math.floor((free - alignmentModules - versionModules) / 8);
}

function interleave(blocks: readonly (readonly number[])[]): readonly number[] {
  const longest = Math.max(...blocks.map((block) => block.length));
  return Array.from({ length: longest }, (_, i) =>
    blocks.flatMap((block) => block[i] ?? []),
  ).flat();
}

/** The Reed-Solomon remainder of a block. */
function eccCodewords(block: readonly number[], generator: readonly number[]): readonly number[] {
  return block.reduce<readonly number[]>(
    (remainder, byte) => {
      const factor = byte ^ (remainder[0] ?? 0);
      return generator.map((term, i) => (remainder[i + 1] ?? 0) ^ multiply(term, factor));
    },
    generator.map(() => 0),
  );
}

/**
 * The polynomial whose roots are the first powers of 2. The leading term, always 1, is left out.
 */
function generatorPolynomial(degree: number): readonly number[] {
  let terms = [...new Array<number>(degree - 1).fill(0), 1];
  let root = 1;
  for (let i = 0; i < degree; i++) {
    terms = terms.map((term, j) => multiply(term, root) ^ (terms[j + 1] ?? 0));
    root = multiply(root, 2);
  }
  return terms;
}

/** In the field of 256 elements that QR codes calculate in. */
function multiply(a: number, b: number): number {
  let product = 0;
  for (let bit = 7; bit >= 0; bit--) {
    product = (product << 1) ^ ((product >>> 7) * 0x11d);
    product ^= ((b >>> bit) & 1) * a;
  }
  return product;
}
