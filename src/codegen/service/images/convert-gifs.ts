import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { freeName } from '../../../model/naming/free-name.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { findInside } from '../../../resources/folders/resource-paths.ts';
import { assignImageNames } from '../../../resources/images/encode/image-names.ts';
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
import { propString } from '../../core/widgets/widget-props.ts';
import type { ConversionRequest } from '../conversions.ts';
import { tryEach } from '../files/try-each.ts';
import type { RunDesignImageTask } from './design-image-tasks.ts';
import { gifTargetSize, readGifSize } from './gif-sizes.ts';

export interface ConvertedGifs {
  readonly files: readonly GeneratedFile[];
  /** What an `lv_gif` plays, by the keys under which its code looks. */
  readonly names: ReadonlyMap<string, string>;
  readonly errors: readonly unknown[];
}

/** A GIF as one or more widgets show it. */
interface ShownGif {
  readonly path: string;
  readonly box: Size;
}

interface ConvertedGif extends ShownGif {
  readonly variant: GifVariant;
  readonly isOwnSize: boolean;
  readonly file: GeneratedFile;
}

/** LVGL reads the GIF files themselves. For each size in the design one is made that has it. */
export async function convertGifs(
  runTask: RunDesignImageTask,
  { project, projectDir }: ConversionRequest,
): Promise<ConvertedGifs> {
  const shown = shownGifs(project);
  // The files are named after the symbols, and Windows doesn't care for upper and lower case.
  const toSymbol = (name: string) => gifSymbolName(name).toLowerCase();
  const names = assignImageNames(
    shown.map(({ path }) => path),
    toSymbol,
  );
  const taken = new Set([...names.values()].map(toSymbol));

  const convert = async ({ path, box }: ShownGif): Promise<ConvertedGif | undefined> => {
    const source = findInside(projectImages.rootOf(projectDir), path);
    const ownSize = await readGifSize(projectDir, path);
    if (!source || !ownSize) return undefined;
    const make = async (name: string, size: Size) => {
      const request = { lvglVersion: project.lvglVersion, symbol: name, size };
      const file = await runTask('convertDesignGif', source, request);
      const isOwnSize = size === ownSize;
      return file && { path, box, variant: { name, ...size }, isOwnSize, file };
    };
    const symbol = gifSymbolName(names.get(path) ?? path);
    const size = gifTargetSize(ownSize, box);
    const isResampled = size.width !== ownSize.width || size.height !== ownSize.height;
    const sizedSymbol = freeName(`${symbol}_${size.width}x${size.height}`, (name) =>
      taken.has(name.toLowerCase()),
    );
    // One that can't be resampled is scaled by LVGL.
    return (isResampled && (await make(sizedSymbol, size))) || make(symbol, ownSize);
  };
  const { results, errors } = await tryEach(shown, convert);
  const gifs = results.filter((gif) => gif !== undefined);
  return {
    files: [...new Map(gifs.map(({ file }) => [file.relativePath, file])).values()],
    names: gifNames(gifs),
    errors,
  };
}

/** A plain key has the GIF at its own size if there is one, else the first. */
function gifNames(gifs: readonly ConvertedGif[]): ReadonlyMap<string, string> {
  const plain = [...gifs.toReversed(), ...gifs.filter(({ isOwnSize }) => isOwnSize)];
  return new Map([
    ...plain.map(({ path, variant }) => [gifKey(path), gifVariantText(variant)] as const),
    ...gifs.map(
      ({ path, box, variant }) => [gifSizeKey(path, box), gifVariantText(variant)] as const,
    ),
  ]);
}

/** Each path and size once. */
function shownGifs(project: ProjectDocument): readonly ShownGif[] {
  const shown = designWidgets(project).flatMap((widget) => {
    const path = propString(widget, 'src')?.trim();
    if (widget.type !== 'lv_gif' || !path) return [];
    return [{ path, box: { width: widget.w, height: widget.h } }];
  });
  return [...new Map(shown.map((gif) => [gifSizeKey(gif.path, gif.box), gif])).values()];
}
