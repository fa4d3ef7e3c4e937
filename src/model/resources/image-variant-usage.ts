/*
 * Finds the sizes at which a project shows its images, and the places that need each size. It
 * first lists the widgets of all design documents with their places, then gathers image uses from
 * screen backgrounds, from the widgets themselves and from event actions that change an image. The
 * uses end up in one grouping step, which drops those without a path or a positive size and merges
 * the rest by path and variant key.
 */
import { type DesignDocument, listDesignDocuments } from '../components/component-documents.ts';
import type { DisplayConfig, ProjectDocument } from '../project/project-document.ts';
import type { Screen } from '../project/screen.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { imageVariantKey } from './image-variants.ts';
import type { ResourceUsageEntry } from './resource-usage-entry.ts';
import { fittedImage, type SizedImage, widgetImages } from './widget-images.ts';

/** By image path: the sizes at which the design shows the image. */
export type ImageVariantUsage = ReadonlyMap<string, readonly ImageVariant[]>;

/**
 * One size of one image. Kind and size together tell variants apart, so the same image stretched
 * and tiled at 100 by 50 gives two: FIT_100X50 and TILE_100X50.
 */
export interface ImageVariant {
  /** The variant's `imageVariantKey`. */
  readonly variant: string;
  readonly width: number;
  readonly height: number;
  readonly users: readonly ResourceUsageEntry[];
}

export function collectImageVariantUsage(project: ProjectDocument | null): ImageVariantUsage {
  if (!project) return new Map();
  const placedWidgets = listDesignDocuments(project).flatMap(placeWidgets);
  // This index has to cover the whole design before any action is looked at, since an action may
  // target a widget that comes later or stands in another document. If two widgets share an id,
  // the later one wins.
  const placedById = new Map(placedWidgets.map((placed) => [placed.widget.id, placed]));
  return groupByVariant([
    ...project.screens.flatMap((screen) => screenBackground(screen, project.display)),
    ...placedWidgets.flatMap(({ widget, user }) => [
      ...widgetImages(widget, project).map((image) => ({ image, user })),
      ...actionImages(widget, placedById),
    ]),
  ]);
}

/**
 * A widget with its usage entry made in advance, so that an action elsewhere can name its target
 * as the user.
 */
interface PlacedWidget {
  readonly widget: WidgetNode;
  readonly user: ResourceUsageEntry;
}

interface ImageUse {
  readonly image: SizedImage;
  readonly user: ResourceUsageEntry;
}

function placeWidgets({ id, name, widgets }: DesignDocument): readonly PlacedWidget[] {
  return [...walkWidgets(widgets)].map((widget) => ({
    widget,
    user: { screenId: id, screenName: name, widgetId: widget.id, varName: widget.varName },
  }));
}

/**
 * Only a stretched background needs a variant, and a screen without a fill mode counts as
 * stretched. The size is that of the display, and the empty widget id marks the use as the
 * screen's own.
 */
function screenBackground(screen: Screen, { width, height }: DisplayConfig): readonly ImageUse[] {
  const { id, name, backgroundImage, backgroundImageFillMode = 'STRETCH' } = screen;
  if (!backgroundImage || backgroundImageFillMode !== 'STRETCH') return [];
  return [
    {
      image: { path: backgroundImage, kind: 'bg', width, height },
      user: { screenId: id, screenName: name, widgetId: '', varName: name },
    },
  ];
}

/** The images that a widget's events put into image widgets, anywhere in the design. */
function actionImages(
  widget: WidgetNode,
  placedById: ReadonlyMap<string, PlacedWidget>,
): readonly ImageUse[] {
  const actions = widget.events?.flatMap((event) => event.actions) ?? [];
  return actions.flatMap((action) => {
    if (action.type !== 'set-style') return [];
    const target = placedById.get(action.targetWidgetId ?? '');
    // Targets that don't exist or aren't image widgets are skipped here, which also covers an
    // action without a target id.
    if (target?.widget.type !== 'lv_img') return [];
    return (action.valueChanges ?? []).flatMap(({ property, value }) =>
      property === 'image' && typeof value === 'string'
        ? [{ image: fittedImage(value, target.widget), user: target.user }]
        : [],
    );
  });
}

function groupByVariant(uses: readonly ImageUse[]): ImageVariantUsage {
  const usage = new Map<string, (ImageVariant & { users: ResourceUsageEntry[] })[]>();
  const seen = new Set<string>();
  for (const { image, user } of uses) {
    const path = image.path.trim();
    const { width, height } = image;
    // Written as a negated test so that NaN is dropped as well as zero and negative sizes.
    if (!path || !(width > 0 && height > 0)) continue;
    const variant = imageVariantKey(image.kind, width, height);
    // One user counts once per path and variant, however often it shows the image, as with
    // repeated frames of an animation.
    const use = [path, variant, user.screenId, user.widgetId].join('\n');
    if (seen.has(use)) continue;
    seen.add(use);

    const variants = usage.get(path) ?? [];
    // The map holds this same array, so the pushes below reach it without a second set.
    usage.set(path, variants);
    const known = variants.find((entry) => entry.variant === variant);
    if (known) known.users.push(user);
    else variants.push({ variant, width, height, users: [user] });
  }
  return usage;
}
