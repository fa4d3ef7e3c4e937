/*
 * Builds a project whose size follows one number, so that the same measurement can run on a small
 * and a large product. Components, images and text keys are made first, then the screens, whose
 * widgets refer to them by turns. Everything is derived from indexes instead of chance, apart from
 * what the imported helpers add. The document only names its images; whoever opens it writes the
 * shared picture under these names.
 */
import type { ComponentDef } from '../../model/components/component-def.ts';
import { createInstanceWidget } from '../../model/components/component-instances.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { imageOfWords } from '../../resources/images/decoded-image.ts';
import { encodePng } from '../../resources/images/encode/encode-png.ts';
import { aProject, aScreen, aWidget } from '../records.ts';
import { newWidgets } from './large-project.ts';

/** What a product has with so many screens of 60 widgets: components, images and texts grow along. */
export function grownProject(screenCount: number): ProjectDocument {
  const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);
  // With 5 screens this makes 15 components, 10 images and 25 text keys.
  const components = numbers(screenCount * 3).map(aComponent);
  const images = numbers(screenCount * 2).map((index) => `image${index}.png`);
  const keys = numbers(screenCount * 5).map((index) => `text_${index}`);
  const screens = numbers(screenCount).map((screen) => {
    // 40 plain widgets, 10 instances, 2 images and 8 labels make 60. Names such as label_0 come
    // back on each screen, so the screen's number goes in front: 3_label_0 on screen 3.
    const widgets = inRows([
      ...newWidgets(40),
      ...numbers(10).map((index) =>
        createInstanceWidget(pick(components, screen * 10 + index), {
          id: `instance_${index}`,
          varName: `instance_${index}`,
          x: 0,
          y: 0,
        }),
      ),
      ...numbers(2).map((index) =>
        aWidget('lv_img', {
          id: `image_${index}`,
          properties: { src: pick(images, screen * 2 + index) },
        }),
      ),
      ...numbers(8).map((index) =>
        aWidget('lv_label', {
          id: `label_${index}`,
          textKeys: { text: pick(keys, screen * 8 + index) },
        }),
      ),
    ]).map((widget) => ({ ...widget, id: `${screen}_${widget.id}` }));
    return aScreen({ id: `${screen}`, name: `page_${screen}`, widgets });
  });
  return aProject({
    display: { width: 800, height: 480, colorDepth: 32 },
    screens,
    components,
    assets: { fonts: [], images, videos: [] },
    settings: { useMultiLanguage: true },
    i18n: {
      languages: ['en', 'de'].map((code) => ({ code, displayName: code })),
      fallbackLanguage: 'en',
      entries: keys.map((key) => ({ key, values: { en: `A ${key}`, de: `Ein ${key}` } })),
    },
  });
}

/**
 * Starts again at the front when the index passes the end: with 15 components, index 17 gives
 * number 2. The list must not be empty, since the "!" would hide an undefined result.
 */
const pick = <T>(list: readonly T[], index: number): T => list[index % list.length]!;

/**
 * The second child starts at y 20 and ends at 38, within the height of 40. Ids carry the
 * component's name, while the varName is the bare type and repeats from one component to the next.
 */
function aComponent(index: number): ComponentDef {
  const name = `card_${index}`;
  const widgets = ['lv_label', 'lv_btn'].map((type, row) =>
    aWidget(type, { id: `${name}_${type}`, varName: type, y: row * 20, w: 60, h: 18 }),
  );
  return { id: name, name, w: 70, h: 40, widgets };
}

/**
 * Replaces any position and size with a grid of ten columns. The last of 60 widgets gets x 715 and
 * y 399 and ends at 785 and 439, still inside the 800 by 480 display.
 */
function inRows(widgets: readonly WidgetNode[]): readonly WidgetNode[] {
  return widgets.map((widget, index) => ({
    ...widget,
    x: 4 + (index % 10) * 79,
    y: 4 + Math.floor(index / 10) * 79,
    w: 70,
    h: 40,
  }));
}

/** As a C array it has 200 KB. */
const side = 110;
/**
 * Encoded once, on import. The largest addend is 12,099 * 1234 = 14,930,166, which fits in 24
 * bits, so the highest byte stays ff in each pixel.
 */
export const aPicture = encodePng(
  imageOfWords(
    side,
    side,
    Uint32Array.from({ length: side * side }, (_, index) => 0xff000000 + index * 1234),
  ),
);
