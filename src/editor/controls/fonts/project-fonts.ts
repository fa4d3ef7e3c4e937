import { useEffect } from 'react';
import type { SystemFontInfo } from '../../../bridge/font-operations.ts';
import type { FontMeta, FontMetaMap } from '../../../model/resources/font-meta.ts';
import { PageCache } from '../../preview/page-cache.ts';
import { useLoaded } from '../../preview/use-loaded.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { askHost } from '../../state/ask-host.ts';
import { design } from '../../state/design-store.ts';
import { hostApi } from '../../state/host-api.ts';
import { openProjectDir } from '../../state/open-project-dir.ts';

/** Lists what was put into the project's folder by other means, so that it can be chosen as well. */
export function useFontFolder(): void {
  const projectDir = useProjectDir();
  useEffect(() => {
    if (!projectDir) return;
    void askHost((api) => api.fontList({ projectDir, includePrebuilt: true })).then((listing) => {
      if (!listing.success || openProjectDir() !== projectDir) return;
      for (const { relativePath } of listing.files) design.addFontAsset(relativePath);
    });
  }, [projectDir]);
}

/** The fonts of the system. None known before the host has looked through it. */
export function useSystemFonts(): readonly SystemFontInfo[] | undefined {
  return useLoaded(systemFonts, ['all'], (name) => name).get('all');
}

const systemFonts = new PageCache<readonly SystemFontInfo[]>(async () => {
  const answer = await hostApi()
    ?.fontListSystem({})
    .catch(() => undefined);
  return answer?.fonts ?? [];
});

/**
 * Where the project's fonts came from, by path below assets/fonts. Asked for again when `occasion`
 * changes.
 */
export function useFontMeta(occasion?: unknown): FontMetaMap {
  const projectDir = useProjectDir() ?? '';
  const known = useLoaded(fontMeta, [projectDir], (dir) => dir || undefined, occasion);
  return known.get(projectDir) ?? {};
}

const fontMeta = new PageCache<FontMetaMap>(async (projectDir) => {
  const answer = await hostApi()?.fontGetMeta({ projectDir });
  return answer?.success ? answer.meta : undefined;
});

/** What lists and fields call a font of the project. */
export const fontName = (path: string, meta: FontMetaMap): string =>
  fontFaceName(meta[path]) || path;

/** "Noto Sans Bold"; empty for a font that doesn't say. */
export const fontFaceName = (meta: FontMeta | undefined): string =>
  [meta?.familyName, meta?.styleName].filter(Boolean).join(' ');
