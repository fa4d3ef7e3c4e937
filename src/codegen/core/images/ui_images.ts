import { imageAliasName } from '../../../model/macros/alias-names.ts';
import { toMacroWords } from '../../../model/macros/resource-macro-names.ts';
import { freeName } from '../../../model/naming/free-name.ts';
import { toImageSymbolName } from '../../../model/naming/image-names.ts';
import type { BuildContext } from '../build-context.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { type Alias, buildAliasHeader } from '../project/alias-header.ts';
import { isGifKey } from './gif-names.ts';
import { type ImageKey, parseImageKey } from './image-names.ts';

/** The images that are compiled in, for the user's code. */
export const uiImagesFile: FileMaker = (build) =>
  buildAliasHeader({
    fileName: 'ui_images.h',
    aliases: imageAliases(build),
    declareMacro: build.target.lv('LV_IMG_DECLARE'),
    comment: [
      'Stable aliases of the generated image symbols.',
      'UI_IMAGE_<NAME> is the image at its own size, or the only widget-sized variant when the',
      'image has just one. UI_IMAGE_<NAME>_<W>X<H> picks a widget-sized variant explicitly.',
      'Images stored as files have no C symbol and are not listed.',
    ],
  });

interface CompiledImage extends ImageKey {
  readonly symbol: string;
}

function imageAliases({ images }: BuildContext): readonly Alias[] {
  const { imageNameByPath, filePathBySymbol, imageSettings } = images;
  const compiled = [...imageNameByPath]
    .filter(([key, symbol]) => !isGifKey(key) && !filePathBySymbol.has(symbol))
    .map(([key, symbol]) => ({ ...parseImageKey(key), symbol }));

  const taken = new Set<string>();
  return [...new Set(compiled.map(({ path }) => path))].sort().flatMap((path) => {
    const base = baseName(path, imageSettings[path]?.referenceName);
    const copies = compiled.filter((image) => image.path === path);
    return aliasesOfCopies(base, copies).map((alias) => {
      const name = freeName(alias.name, (other) => taken.has(other));
      taken.add(name);
      return { ...alias, name };
    });
  });
}

function baseName(path: string, referenceName: string | undefined): string {
  const symbol = toImageSymbolName(path.replace(/[\\/]+/g, '_'));
  return imageAliasName(referenceName) ?? `UI_IMAGE_${toMacroWords(symbol.replace(/^img_/, ''))}`;
}

/** The plain name is that of the image as it is, or of a copy that is the only one. */
function aliasesOfCopies(base: string, copies: readonly CompiledImage[]): readonly Alias[] {
  const plain = copies.length === 1 ? copies[0] : copies.find(({ box }) => !box);
  return [
    ...(plain ? [{ name: base, symbol: plain.symbol }] : []),
    ...copies.flatMap(({ box, symbol }) => {
      if (!box || symbol === plain?.symbol) return [];
      const mode = box.fillMode === 'STRETCH' ? '' : `_${box.fillMode}`;
      return [{ name: `${base}_${box.width}X${box.height}${mode}`, symbol }];
    }),
  ];
}
