import { groupBy } from '../../../../base/lists.ts';
import { freeName } from '../../../../model/naming/free-name.ts';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';
import type { BuildContext } from '../../build-context.ts';
import { distinctConstants } from '../../languages/distinct-constants.ts';
import type { LvglTraits } from '../../lvgl-target.ts';
import { fileWords, type VectorFont } from './vector-fonts.ts';

/** A vector font in the struct through which the product reaches it. */
export interface FontMember {
  readonly font: VectorFont;
  readonly member: string;
  readonly id: string;
  /** The call that makes it, as C. */
  readonly create: string;
}

export function fontMembers(
  fonts: readonly VectorFont[],
  { project, target }: Pick<BuildContext, 'project' | 'target'>,
): readonly FontMember[] {
  const constants = distinctConstants(
    fonts.map(({ fontFile }) => fontFile),
    (fontFile) => memberBase(fontFile).toUpperCase(),
  );
  const data = new Map(fontData(fonts, project).map(({ font, name }) => [dataKey(font), name]));
  return fonts.map((font) => {
    const base = memberBase(font.fontFile);
    // The constant may have got a number. The member takes it and keeps its small letters.
    const number = constants.get(font.fontFile)?.slice(base.length) ?? '';
    const member = `${base}${number}_${font.size}`;
    const create = createCall(font, data.get(dataKey(font)) ?? '', target.traits);
    return { font, member, id: `UI_TTF_ID_${member.toUpperCase()}`, create };
  });
}

function createCall(
  { source, size }: VectorFont,
  name: string,
  { glyphCacheBytes }: LvglTraits,
): string {
  const [kind, data] =
    source === 'file' ? ['file', `${name}_PATH`] : ['data', `${name}_DATA, ${name}_SIZE`];
  const glyphBytes = size * size;
  // LVGL 8 divides by zero when not one would fit.
  return glyphCacheBytes && glyphBytes > glyphCacheBytes / 4
    ? `lv_tiny_ttf_create_${kind}_ex(${data}, ${size}, ${4 * glyphBytes})`
    : `lv_tiny_ttf_create_${kind}(${data}, ${size})`;
}

/** A font file in the product, which may serve several sizes. */
export interface FontData {
  readonly font: VectorFont;
  /** Begins the macros that tell where it lies. */
  readonly name: string;
}

export function fontData(
  fonts: readonly VectorFont[],
  { macros = [] }: ProjectDocument,
): readonly FontData[] {
  const taken = new Set(macros.map(({ name }) => name.replace(/_(DATA|SIZE|PATH)$/, '')));
  return [...groupBy(fonts, dataKey).values()].map(([font]) => {
    const name = freeName(memberBase(font.fontFile).toUpperCase(), (other) => taken.has(other));
    taken.add(name);
    return { font, name };
  });
}

const dataKey = ({ source, fontFile, place }: VectorFont) => [source, fontFile, place].join('\n');

const memberBase = (fontFile: string) => fileWords(fontFile).replace(/^(?=\d)/, 'font_');
