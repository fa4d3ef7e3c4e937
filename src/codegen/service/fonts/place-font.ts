import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { writeInside } from '../../../platform/files/change-inside.ts';
import { hasContentMarker, withContentMarker } from '../../../resources/fonts/content-marker.ts';
import { embeddedFont } from '../../../resources/fonts/font-subset.ts';
import type { ExportedFont } from '../../core/fonts/vector/font-export.ts';
import { buildHostTtfArraySource, buildTtfArraySource } from '../../core/fonts/vector/ttf-array.ts';
import type { VectorFontFile } from '../../core/fonts/vector/vector-font-files.ts';
import {
  directArray,
  hostArray,
  sizeMacroOf,
  virtualArray,
} from '../../core/fonts/vector/vector-fonts.ts';
import type { HostFont } from '../../core/simulator/host-fs-files.ts';
import type { ConversionRequest } from '../conversions.ts';
import { fontPath, hostFontPath } from '../files/stale-files.ts';

/** What was made of one font file. */
export interface PlacedFont {
  /** In generated/font. */
  readonly fileNames: readonly string[];
  readonly hostFonts: readonly HostFont[];
  readonly exported: readonly ExportedFont[];
}

/** Large boards keep such arrays in an external flash. A project can name another section. */
const flashPlacement = '__attribute__((section("ExtFlashSection")))';

/** Writes a font in the forms in which the product and the simulator read it. */
export async function placeFont(
  conversion: ConversionRequest,
  bytes: Buffer,
  { fontFile, fonts, chars }: VectorFontFile,
): Promise<PlacedFont> {
  const data = await embeddedFont(bytes, chars);
  const subset = chars !== undefined;
  const hash = createHash('sha1').update(data).digest('hex');
  const write = (path: string, source: () => string) => writeMarked(conversion, path, hash, source);
  const placesOf = (source: string) =>
    new Set(fonts.filter((font) => font.source === source).map(({ place }) => place));

  const arrays: string[] = [];
  const exported: ExportedFont[] = [...placesOf('file')].map((path) => ({
    fontFile,
    path,
    data,
    subset,
  }));
  if (placesOf('direct').size > 0) {
    const name = directArray(fontFile);
    await write(fontPath(`${name}.c`), () => buildTtfArraySource(name, data, flashPlacement));
    arrays.push(name);
  }

  const macros = [...placesOf('virtual')];
  const arraySymbol = hostArray(fontFile);
  if (macros.length > 0) {
    const host = arraySymbol;
    await write(hostFontPath(host), () => buildHostTtfArraySource(host, data));
    const name = virtualArray(fontFile);
    const path = fontPath(`${name}.c`);
    await write(path, () => buildTtfArraySource(name, data));
    arrays.push(name);
    exported.push({
      fontFile,
      path: `font/${name}.c`,
      data: await readFile(join(conversion.projectDir, path)),
      subset,
      ttfSize: data.length,
    });
  }
  return {
    fileNames: arrays.map((name) => `${name}.c`),
    hostFonts: macros.map((dataMacro) => ({
      arraySymbol,
      dataMacro,
      sizeMacro: sizeMacroOf(dataMacro),
      size: data.length,
    })),
    exported,
  };
}

async function writeMarked(
  { projectDir, mustStay }: ConversionRequest,
  path: string,
  hash: string,
  source: () => string,
): Promise<void> {
  if (await hasContentMarker(join(projectDir, path), hash)) return;
  if (await mustStay?.(path)) return;
  await writeInside(projectDir, path, withContentMarker(hash, source()));
}
