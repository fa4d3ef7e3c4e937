import type { ImageFillMode } from '../project/screen.ts';
import type { StyleChange } from '../styles/style-change.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

// An image that is shown at a fixed size is converted once more for that size: a variant.

/** Under this name the image's storage settings keep a variant: FIT_100X50. */
export function imageVariantKey(kind: string, width: number, height: number): string {
  return `${kind.toUpperCase()}_${width}X${height}`;
}

export function widgetFillMode({ properties }: WidgetNode): ImageFillMode {
  return toFillMode(properties.fill_mode);
}

/** How the background image of one part is drawn in one state. */
export function partFillMode(
  styleChanges: readonly StyleChange[],
  { part, state }: Pick<StyleChange, 'part' | 'state'>,
): ImageFillMode {
  const change = styleChanges.find(
    (other) =>
      other.property === 'bg_img_fill_mode' && other.part === part && other.state === state,
  );
  return toFillMode(change?.value);
}

function toFillMode(value: unknown): ImageFillMode {
  return value === 'CENTER' || value === 'TILE' ? value : 'STRETCH';
}
