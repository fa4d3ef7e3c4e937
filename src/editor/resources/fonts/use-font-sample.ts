/*
 * Asks the host for font data for the characters of one text and registers it in the page under a
 * generated family name, cached by file, modification time and text.
 */
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { PageCache } from '../../preview/page-cache.ts';
import { useLoaded } from '../../preview/use-loaded.ts';
import { hostApi } from '../../state/host-api.ts';

/** The family in which a text can be written as soon as the page has its letters from the font. */
export function useFontSample(
  { absolutePath, mtimeMs }: Pick<ResourceFile, 'absolutePath' | 'mtimeMs'>,
  text: string,
): string | undefined {
  // The modification time is in the key so that a changed file is loaded anew.
  const key = JSON.stringify([absolutePath, mtimeMs, text]);
  return useLoaded(samples, [key], (name) => name).get(key);
}

const samples: PageCache<string> = new PageCache(async (key) => {
  // Keeps the family already made, without registering a second face.
  const known = samples.peek(key);
  if (known) return known;
  const [filePath, , chars] = JSON.parse(key) as [string, number, string];
  const answer = await hostApi()?.fontGetDataUrl({ filePath, chars });
  if (!answer?.dataUrl) return undefined;
  const family = `font-sample-${++sampleCount}`;
  const face = new FontFace(family, `url(${answer.dataUrl})`);
  // The name is returned only after loading, so text set in it has its letters at once.
  document.fonts.add(await face.load());
  return family;
});

let sampleCount = 0;
