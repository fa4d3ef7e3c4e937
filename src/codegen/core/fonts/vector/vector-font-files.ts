import { groupBy } from '../../../../base/lists.ts';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';
import { charsOfFont, type FontRequest } from '../font-requests.ts';
import { listVectorFonts, type VectorFont, vectorVariants } from './vector-fonts.ts';

/** A font file that the product draws from, at one or several sizes. */
export interface VectorFontFile {
  readonly fontFile: string;
  readonly fonts: readonly VectorFont[];
  /** Absent: all characters of the font. */
  readonly chars?: string;
  /** The symbols of the fonts by font key. */
  readonly names: readonly (readonly [key: string, symbol: string])[];
}

export function vectorFontFiles(
  project: ProjectDocument,
  requests: ReadonlyMap<string, FontRequest>,
): readonly VectorFontFile[] {
  const variants = vectorVariants(project);
  const byFile = groupBy(listVectorFonts(project), ({ fontFile }) => fontFile);
  return [...byFile].map(([fontFile, fonts]) => {
    const isWhole = variants.some(
      (variant) => variant.vectorFullFont && variant.fontFile === fontFile,
    );
    const own = [...requests].filter(
      ([, request]) => request.kind === 'vector' && request.fontFile === fontFile,
    );
    return {
      fontFile,
      fonts,
      chars: isWhole ? undefined : own.map(([, request]) => charsOfFont(request)).join(''),
      names: own.flatMap(([key, { size }]) => {
        const font = fonts.find((candidate) => candidate.size === Math.round(size));
        return font ? [[key, font.symbol] as const] : [];
      }),
    };
  });
}
