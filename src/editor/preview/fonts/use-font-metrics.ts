/*
 * Fetches line height and base line from the host for fonts named by metrics keys, and keeps them
 * in a cache shared by the whole page.
 */
import { hostApi } from '../../state/host-api.ts';
import { useDesign } from '../../state/use-design.ts';
import { PageCache } from '../page-cache.ts';
import { useLoaded } from '../use-loaded.ts';
import { useProjectDir } from '../use-project-dir.ts';
import { type LineMetrics, parseFontMetricsKey } from './line-metrics.ts';

/** By metrics key. A font has measures once code was generated with it at that size. */
export function useFontMetricsList(keys: readonly string[]): ReadonlyMap<string, LineMetrics> {
  const projectDir = useProjectDir();
  const generatedVersion = useDesign((state) => state.codegenGeneratedVersion);
  // The request is the cache key too, so it holds the project directory: the same font name in two
  // projects gives two entries.
  const requestOf = (key: string) =>
    projectDir && JSON.stringify({ projectDir, ...parseFontMetricsKey(key) });
  return useLoaded(fontMetrics, keys, requestOf, generatedVersion);
}

const fontMetrics = new PageCache<LineMetrics>(async (request) => {
  // Without a host both measures are undefined and there is no result. A measure of 0 still
  // counts.
  const { lineHeight, baseLine } = (await hostApi()?.fontGetMetrics(JSON.parse(request))) ?? {};
  return lineHeight === undefined || baseLine === undefined ? undefined : { lineHeight, baseLine };
});
