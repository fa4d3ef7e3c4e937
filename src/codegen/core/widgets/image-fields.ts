import type { ImageFillMode } from '../../../model/project/screen.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment } from '../c/c-text.ts';
import { imageName } from '../images/image-names.ts';

/** An image that a widget shows: the copy made for the widget's size when there is one. */
export function imageFields(
  path: string,
  { w: width, h: height }: WidgetNode,
  build: BuildContext,
  fillMode?: ImageFillMode,
) {
  return {
    src: escapeCComment(path),
    imageName: imageName(path.trim(), build, { width, height }, fillMode),
  };
}
