import { expandComponentInstances } from '../../../model/components/expanded-instances.ts';
import type { Size } from '../../../model/geometry/box.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { shownImages } from '../../preview/images/shown-images.ts';
import { prefetchImages } from '../../preview/images/use-preview-images.ts';
import type { DesignState } from '../../state/design-state.ts';
import { designStore } from '../../state/design-store.ts';
import { PictureQueue } from './picture-queue.ts';
import { whenPointerIsUp } from './pointer-held.ts';
import { renderScreen, type ScreenPicture } from './render-screen.tsx';

const pictures = new PictureQueue<ScreenPicture>(64, (error) => reportError(error));

/**
 * The same picture for everyone who shows these widgets; nothing when they can't be drawn, or when
 * nobody wants it any more.
 */
export function getScreenThumbnail(
  widgets: WidgetTree,
  size: Size,
  isWanted: () => boolean,
): Promise<ScreenPicture | undefined> {
  const state = designStore.getState();
  const { activeSlots, previewLanguage, kzProject } = state;
  const sources = [widgets, ...pictureSources(state)].map(identityNumber);
  const key = JSON.stringify([sources, activeSlots, previewLanguage, size]);
  const draw = async () => {
    await whenPointerIsUp();
    const tree = expandComponentInstances(widgets, kzProject?.components);
    await prefetchImages(
      [...walkWidgets(tree)].flatMap((widget) => shownImages(widget, widget.styleChanges ?? [])),
    );
    return renderScreen(tree, activeSlots, size);
  };
  return pictures.get(key, draw, isWanted);
}

/** What a picture shows besides the widgets themselves. Each is another object once it changes. */
export function pictureSources({ kzProject, imageSettingsMap }: DesignState) {
  return [
    kzProject?.components,
    kzProject?.typographies,
    kzProject?.i18n,
    kzProject?.assets.images,
    imageSettingsMap,
  ];
}

function identityNumber(source: object = nothing): number {
  const known = identityNumbers.get(source);
  if (known !== undefined) return known;
  identityNumbers.set(source, nextNumber);
  return nextNumber++;
}

const nothing = {};
const identityNumbers = new WeakMap<object, number>();
let nextNumber = 0;
