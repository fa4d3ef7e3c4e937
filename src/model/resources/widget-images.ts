/*
 * Lists the images that one widget shows together with the size they are shown at. Four helpers
 * each look at one place where a widget can name images, and give an empty list when it has none
 * there. Their results are joined without removing duplicates, so a path used twice comes twice.
 * List items, needles and backgrounds need a known size, while source images take that of the
 * widget.
 */
import type { ProjectDocument } from '../project/project-document.ts';
import type { ImageFillMode } from '../project/screen.ts';
import { listItemImageSize, normalizeListItems } from '../widgets/list-items.ts';
import { framesOf } from '../widgets/lv_animimg.ts';
import { needleImageSize } from '../widgets/meter-contents.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { partFillMode, widgetFillMode } from './image-variants.ts';
import { partImageSize } from './part-image-size.ts';

/** An image as the design shows it. */
export interface SizedImage {
  /** As it was entered: blank, or with blanks around it. */
  readonly path: string;
  readonly kind: 'fit' | 'center' | 'tile' | 'bg';
  readonly width: number;
  readonly height: number;
}

/** The images that a widget itself shows at a fixed size. */
export function widgetImages(widget: WidgetNode, project: ProjectDocument): readonly SizedImage[] {
  return [
    ...listItemImages(widget),
    ...needleImages(widget),
    ...backgroundImages(widget, project),
    ...sourceImages(widget),
  ];
}

/** An image stretched to the size of a widget. */
export function fittedImage(path: string, { w, h }: WidgetNode): SizedImage {
  return { path, kind: 'fit', width: w, height: h };
}

function listItemImages({ type, listItems }: WidgetNode): readonly SizedImage[] {
  if (type !== 'lv_list') return [];
  return normalizeListItems(listItems)
    .filter((item) => item.type === 'image')
    .flatMap((item) => imageOfSize(item.imageSrc, listItemImageSize(item)));
}

function needleImages({ type, meterIndicators = [] }: WidgetNode): readonly SizedImage[] {
  if (type !== 'lv_meter') return [];
  return meterIndicators
    .filter(({ kind }) => kind === 'needle_img')
    .flatMap((needle) => imageOfSize(needle.imageSrc, needleImageSize(needle)));
}

/**
 * Gives a list of one or none, so that flatMap drops an image without path or size. An empty path
 * is dropped, but one of blanks only gets through.
 */
function imageOfSize(
  path: string | undefined,
  size: { width: number; height: number } | undefined,
): readonly SizedImage[] {
  return path && size ? [{ path, kind: 'fit', ...size }] : [];
}

function backgroundImages(widget: WidgetNode, project: ProjectDocument): readonly SizedImage[] {
  const { styleChanges = [] } = widget;
  // Each change counts by itself: two states with their own stretched background give two images.
  // Other fill modes are left out here.
  return styleChanges
    .filter(({ property }) => property === 'bg_img_src')
    .filter((change) => partFillMode(styleChanges, change) === 'STRETCH')
    .flatMap((change) =>
      typeof change.value === 'string'
        ? imageOfSize(change.value, partImageSize(widget, change, project))
        : [],
    );
}

function sourceImages(widget: WidgetNode): readonly SizedImage[] {
  const { type, properties } = widget;
  // Frames are stretched whatever the fill mode says, and come from framesOf instead of the table
  // of source properties.
  if (type === 'lv_animimg') return framesOf(widget).map((path) => fittedImage(path, widget));
  const kind = kindByFillMode[widgetFillMode(widget)];
  // Only the kind follows the fill mode: a centred or tiled image still carries the widget's size.
  // An empty string passes the filter, so a path can be blank.
  return (imageSourceProps[type] ?? [])
    .map((key) => properties[key])
    .filter((value) => typeof value === 'string')
    .map((path) => ({ ...fittedImage(path, widget), kind }));
}

/**
 * The Record type makes the compiler demand an entry for each fill mode.
 */
const kindByFillMode: Readonly<Record<ImageFillMode, SizedImage['kind']>> = {
  STRETCH: 'fit',
  CENTER: 'center',
  TILE: 'tile',
};

/** The properties that name the images of a widget type. */
export const imageSourceProps: Readonly<Record<string, readonly string[]>> = {
  lv_img: ['src'],
  lv_animimg: ['src'],
  lv_imgbtn: [
    'src_released',
    'src_pressed',
    'src_disabled',
    'src_checked_released',
    'src_checked_pressed',
    'src_checked_disabled',
  ],
};
