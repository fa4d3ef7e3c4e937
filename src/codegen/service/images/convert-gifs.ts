import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { freeName } from '../../../model/naming/free-name.ts';
import { assignImageNames } from '../../../model/naming/image-names.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { findInside } from '../../../resources/folders/resource-paths.ts';
import { isTooLarge } from '../../../resources/images/decoded-image.ts';
import { projectImages } from '../../../resources/images/project-images.ts';
import {
  gifKey,
  gifSizeKey,
  gifSymbolName,
  type GifVariant,
  gifVariantText,
} from '../../core/images/gif-names.ts';
import type { Size } from '../../core/images/image-names.ts';
import { designWidgets } from '../../core/project/design-contents.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import type { ConversionRequest } from '../conversions.ts';
import { tryEach } from '../files/try-each.ts';
import type { RunDesignImageTask } from './design-image-tasks.ts';
import { gifTargetSize, readGifSize } from './gif-sizes.ts';
import { type LeftOutImage, withoutLeftOut } from './left-out-images.ts';

export interface ConvertedGifs {
  readonly files: readonly GeneratedFile[];
  /** What an `lv_gif` plays, by the keys under which its code looks. */
  readonly names: ReadonlyMap<string, string>;
  readonly leftOut: readonly LeftOutImage[];
  readonly errors: readonly unknown[];
}

/** A GIF as one or more widgets show it. */
interface ShownGif {
  readonly path: string;
  readonly box: Size;
}

interface ConvertedGif extends ShownGif {
  readonly variant: GifVariant;
  readonly isResampled: boolean;
  readonly file: GeneratedFile;
}

/** LVGL plays the GIF files themselves. For each size in the design one is made that has it. */
export async function convertGifs(
  runTask: RunDesignImageTask,
  { project, projectDir }: ConversionRequest,
): Promise<ConvertedGifs> {
  const shown = shownGifs(project);
  const symbolOf = gifSymbols(shown.map(({ path }) => path));
  const { maxSide } = resolveLvglProfile(project.lvglVersion).profile.images;
  const convert = async ({ path, box }: ShownGif): Promise<ConvertedGif | LeftOutImage> => {
    const source = findInside(projectImages.rootOf(projectDir), path);
    const ownSize = await readGifSize(projectDir, path);
    if (!source || !ownSize) return { path, gap: 'unreadable' };
    const make = async (size: Size, isResampled: boolean) => {
      const name = symbolOf(path, isResampled ? size : undefined);
      const request = { lvglVersion: project.lvglVersion, symbol: name, size };
      const file = await runTask('convertDesignGif', source, request);
      return file && { path, box, variant: { name, ...size }, isResampled, file };
    };
    const size = gifTargetSize(ownSize, box);
    const hasOwnSize = size.width === ownSize.width && size.height === ownSize.height;
    if (isTooLarge(size, maxSide)) return { path, gap: 'too large' };
    // LVGL scales what can't be resampled.
    const gif = (!hasOwnSize && (await make(size, true))) || (await make(ownSize, false));
    return gif ?? { path, gap: 'unreadable' };
  };

  const { results, errors } = await tryEach(shown, convert);
  const { images: gifs, leftOut } = withoutLeftOut(results);
  const files = new Map(gifs.map(({ file }) => [file.relativePath, file]));
  return {
    files: [...files.values()],
    names: gifNames(gifs),
    leftOut,
    errors,
  };
}

/** The animations of a design, each path and size once. */
function shownGifs(project: ProjectDocument): readonly ShownGif[] {
  const shown = designWidgets(project).flatMap((widget) => {
    const path = propsOf(widget, 'lv_gif').src.trim();
    if (widget.type !== 'lv_gif' || !path) return [];
    return [{ path, box: { width: widget.w, height: widget.h } }];
  });
  return [...new Map(shown.map((gif) => [gifSizeKey(gif.path, gif.box), gif])).values()];
}

/** Names a GIF, or its copy of another size. */
function gifSymbols(paths: readonly string[]): (path: string, size?: Size) => string {
  // The files are named after the symbols, and Windows doesn't care for upper and lower case.
  const toKey = (name: string) => gifSymbolName(name).toLowerCase();
  const names = assignImageNames(paths, toKey);
  const taken = new Set([...names.values()].map(toKey));
  return (path, size) => {
    const symbol = gifSymbolName(names.get(path) ?? path);
    if (!size) return symbol;
    const sized = `${symbol}_${size.width}x${size.height}`;
    return freeName(sized, (name) => taken.has(name.toLowerCase()));
  };
}

/** A plain key has the GIF at its own size if there is one, else the first. */
function gifNames(gifs: readonly ConvertedGif[]): ReadonlyMap<string, string> {
  const plain = [...gifs.toReversed(), ...gifs.filter(({ isResampled }) => !isResampled)];
  return new Map([
    ...plain.map(({ path, variant }) => [gifKey(path), gifVariantText(variant)] as const),
    ...gifs.map(
      ({ path, box, variant }) => [gifSizeKey(path, box), gifVariantText(variant)] as const,
    ),
  ]);
}
