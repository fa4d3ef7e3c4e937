import { freeName } from '../../../model/naming/free-name.ts';
import {
  assignImageNames,
  flattenImagePath,
  toImageSymbolName,
} from '../../../model/naming/image-names.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import type { ImageKey } from '../../core/images/image-names.ts';
import { requestedImages } from './requested-images.ts';

/** An image of the design as it is converted: at its own size, or fitted to where it is shown. */
export interface ImageCopy extends ShownImage {
  /** Gives the copy its C symbol, which no other has. */
  readonly name: string;
}

interface ShownImage extends ImageKey {
  /** Only for a fitted one, to tell it from others of its size. */
  readonly kind?: 'fit' | 'center' | 'tile' | 'bg';
}

/** The images that the code of one screen or of all shows. An image has one name in both cases. */
export function listImageCopies(
  project: ProjectDocument,
  settings: ImageSettingsMap,
  screenName?: string,
): readonly ImageCopy[] {
  const { images, screenBackgrounds } = requestedImages({
    project,
    screenName: areNamesUnlike(project.assets.images) ? screenName : undefined,
  });
  const { width, height } = project.display;
  const usedPaths = new Set(images.map(({ path }) => path));
  // The user's code asks for them.
  const referenced = Object.keys(settings).filter(
    (path) => settings[path]?.referenceName?.trim() && !usedPaths.has(path),
  );
  const copies: readonly ShownImage[] = [
    ...images.filter(({ box }) => !box),
    ...images.flatMap(({ path, box }) => (box ? [{ path, box, kind: kinds[box.fillMode] }] : [])),
    ...screenBackgrounds.map((path) => ({
      path,
      box: { width, height, fillMode: 'STRETCH' as const },
      kind: 'bg' as const,
    })),
    ...referenced.map((path) => ({ path })),
  ];

  const names = assignImageNames(copies.map(({ path }) => path));
  const symbols = new Set([...names.values()].map((name) => toImageSymbolName(name)));
  return copies.map((copy) => ({
    ...copy,
    name: copyName(names.get(copy.path) ?? copy.path, copy, symbols),
  }));
}

/** Otherwise an image is called after what other screens show. */
const areNamesUnlike = (paths: readonly string[]): boolean =>
  [...assignImageNames(paths)].every(([path, name]) => name === flattenImagePath(path));

const kinds = { STRETCH: 'fit', CENTER: 'center', TILE: 'tile' } as const;

function copyName(name: string, { kind, box }: ShownImage, symbols: ReadonlySet<string>): string {
  if (!box) return name;
  const [, stem = name, extension = '.png'] = /^(.*)(\.[^.]*)$/s.exec(name) ?? [];
  const free = freeName(`${stem}_${kind}_${box.width}x${box.height}`, (other) =>
    symbols.has(toImageSymbolName(`${other}${extension}`)),
  );
  return `${free}${extension}`;
}
