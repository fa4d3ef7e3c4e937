/*
 * Gives readers of project, text and font files one costly input each and measures the processor
 * time they take. A single test runs through the table: an input may be read or refused, as long
 * as the refusal is not a RangeError and five seconds are enough. The two fonts with a table
 * directory get theirs from aFont, and the bitmap font is built by hand.
 */
import { expect, test } from 'vitest';
import { repairProject } from '../model/project/repair-project.ts';
import { lvglText } from '../model/texts/right-to-left.ts';
import { parseTranslationCsv } from '../model/texts/translation-csv.ts';
import { parseJson } from '../platform/files/json-file.ts';
import { isUsableFont } from '../resources/fonts/sfnt/font-glyphs.ts';
import { readFontNames } from '../resources/fonts/sfnt/font-names.ts';
import { parseXbf } from '../resources/fonts/xbf/xbf-font.ts';
import { aProject, aScreen } from '../testing/records.ts';

// Somebody may have made a small file, or one that packs well, to hold up the program. Read without
// care, each of these takes half a minute, and a larger one of its kind takes hours.
const heavyFiles: Readonly<Record<string, () => unknown>> = {
  'JSON with millions of levels': () => parseJson('['.repeat(2e7)),
  'JSON with millions of empty lists': () => parseJson(`[${'[],'.repeat(2e7)}0]`),
  'a project whose screens share an id': () =>
    repairProject(aProject({ screens: Array.from({ length: 20_000 }, () => aScreen()) })),
  'translations with many languages, and rows without texts': () => {
    // With 5000 languages and 100,000 rows that hold only a key, filling in each missing text
    // would make 500 million entries.
    const languages = Array.from({ length: 5000 }, (_, index) => `l${index}`);
    return parseTranslationCsv(`key,${languages.join()}\n${'a\n'.repeat(100_000)}`);
  },
  'a text with thousands of accents on one letter': () =>
    lvglText(`a${'\u0301'.repeat(150_000)}${'\u0323'.repeat(150_000)}`),
  'translations that begin with blanks': () => parseTranslationCsv(`${' '.repeat(200_000)}key`),
  'a font with many character maps in one place': () => {
    // All 2000 records lead to the same map of 30,000 groups. Going through it for each record
    // would mean 60 million groups, from a table of about 376 kB.
    const groups = 30_000;
    const map = Buffer.alloc(16 + 12 * groups);
    map.writeUInt16BE(12);
    map.writeUInt32BE(groups, 12);
    const places = Buffer.alloc(4 + 8 * 2000);
    places.writeUInt16BE(2000, 2);
    // The map follows right after the records, so the length of their list, 16,004, is its offset.
    for (let at = 4; at < places.length; at += 8) places.writeUInt32BE(places.length, at + 4);
    return isUsableFont(aFont('cmap', Buffer.concat([places, map])));
  },
  'a font with many names in one place': () => {
    const names = Buffer.alloc(6 + 12 * 30_000);
    names.writeUInt16BE(30_000, 2);
    // The offsets stay zero, so each of the 30,000 names claims the same 65,534 bytes, which do
    // lie within the table's 360,006. Read one by one they would come to almost 2 GB.
    for (let at = 6; at < names.length; at += 12) names.writeUInt16BE(65_534, at + 8);
    return readFontNames(aFont('name', names));
  },
  'a bitmap font with one large picture for all characters': () => {
    // The measures are chosen so that the picture's size still fits into its 16-bit field: 12 +
    // 250 * 260 = 65,012. Unpacked for each of the 2000 characters it would come to 260 million
    // pixels.
    const [width, height, count] = [500, 260, 2000];
    const start = 18 + 6 * count;
    const size = 12 + (width / 2) * height;
    const font = Buffer.alloc(start + size);
    font.write('GUIX');
    font.writeUInt16LE(height, 6);
    font.writeUInt16LE(count - 1, 16);
    for (let entry = 18; entry < start; entry += 6) {
      font.writeUInt32LE(start, entry);
      font.writeUInt16LE(size, entry + 4);
    }
    [width, height, 0, 0, width / 2].forEach((value, field) =>
      font.writeUInt16LE(value, start + 2 + 2 * field),
    );
    return parseXbf(font);
  },
};

test.each(Object.entries(heavyFiles))(
  '%s: read or refused at once',
  { timeout: 10_000 },
  (_, read) => {
    // Processor time, unlike time on the clock, hardly grows when other programs keep the machine
    // busy.
    const before = process.cpuUsage();
    try {
      read();
    } catch (error) {
      // The engine throws a RangeError when the stack overflows or a string or array gets too
      // long. A reader has to refuse the file before it comes to that.
      expect(error).not.toBeInstanceOf(RangeError);
    }
    const { user, system } = process.cpuUsage(before);
    // The usage is given in microseconds. This check is needed besides the timeout, which can't
    // interrupt a read that runs without a pause.
    expect((user + system) / 1e6).toBeLessThan(5);
  },
);

/** A font file with the tables that every font has, all in the same place. */
function aFont(tag: string, table: Buffer): Buffer {
  // The directory has a head of 12 bytes and 16 for each table. The first tag stands at 12 and its
  // offset at 20, and with six tags the shared table begins at byte 108. Checksums and lengths
  // stay zero.
  const tags = [tag, 'head', 'hhea', 'hmtx', 'maxp', 'glyf'];
  const head = Buffer.alloc(12 + 16 * tags.length);
  head.writeUInt16BE(tags.length, 4);
  tags.forEach((each, index) => {
    head.write(each, 12 + 16 * index);
    head.writeUInt32BE(head.length, 20 + 16 * index);
  });
  return Buffer.concat([head, table]);
}
