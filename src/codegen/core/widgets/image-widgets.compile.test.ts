/*
 * Has gcc compile one screen with four variants of each image widget, and expects no message at
 * all. This catches C that the text comparisons of other tests would accept.
 */
import { expect } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { noImages } from '../build-context.ts';

const images = {
  ...noImages,
  imageNameByPath: new Map([
    ['a.png', 'img_a'],
    ['a.png\n100x40\nSTRETCH', 'img_a_fit_100x40'],
    ['gif:big.gif', 'gif_big|200|200'],
  ]),
};

testWithGcc('all image widgets compile without a warning', () => {
  // The same source goes into each property that may hold one. Angle and zoom lie outside the
  // usual ranges on purpose.
  const withSources = (src: string): Partial<WidgetNode> => ({
    properties: {
      src,
      src_released: src,
      src_checked_released: src,
      angle: 400,
      zoom: -1,
      text: src,
    },
  });
  // No source, a still image, a GIF, and a path that would end a C comment or string if it weren't
  // escaped.
  const variants = [{}, ...['a.png', 'big.gif', '*/"\\'].map(withSources)];
  const widgets = ['lv_img', 'lv_imgbtn', 'lv_animimg', 'lv_gif'].flatMap((type) =>
    variants.map((fields, index) => aWidget(type, { id: `${type}${index}`, ...fields })),
  );
  const project = aProject({ screens: [aScreen({ widgets })] });
  expect(compilerMessages(project, { images })).toBe('');
});
