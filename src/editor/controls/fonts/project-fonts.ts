import type { SystemFontInfo } from '../../../bridge/font-operations.ts';
import type { FontMeta } from '../../../model/resources/font-meta.ts';
import { PageCache } from '../../preview/page-cache.ts';
import { useLoaded } from '../../preview/use-loaded.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { hostApi } from '../../state/host-api.ts';

/** None known before the host has looked through the system. */
export function useSystemFonts(): readonly SystemFontInfo[] | undefined {
  return useLoaded(systemFonts, ['all'], (name) => name).get('all');
}

const systemFonts = new PageCache<readonly SystemFontInfo[]>(async () => {
  const answer = await hostApi()
    ?.fontListSystem({})
    .catch(() => undefined);
  return answer?.fonts ?? [];
});

type FontMetaMap = Readonly<Record<string, FontMeta>>;

/** By path below assets/fonts. */
export function useFontMeta(): FontMetaMap {
  const projectDir = useProjectDir() ?? '';
  return useLoaded(fontMeta, [projectDir], (dir) => dir || undefined).get(projectDir) ?? {};
}

const fontMeta = new PageCache<FontMetaMap>(async (projectDir) => {
  const answer = await hostApi()?.fontGetMeta({ projectDir });
  return answer?.success ? answer.meta : undefined;
});
