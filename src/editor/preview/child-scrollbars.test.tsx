/*
 * Draws the scrollbars of a container to static HTML and counts them by their background colour.
 * One group of containers takes no mode from the test, the other is tried with each scrollbar
 * mode.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { childArea } from '../../model/geometry/child-area.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { aLook } from '../../testing/draw-widget.tsx';
import { aWidget } from '../../testing/records.ts';
import { ChildScrollbars } from './child-scrollbars.tsx';

/**
 * Lies well within the container of 200 by 200, so by itself it calls for no bar.
 */
const smallChild = { x: 10, y: 10, w: 20, h: 20 };

function countBars(type: string, child: Partial<WidgetNode>, mode?: string): number {
  const properties = { scrollbar_mode: mode };
  const container = aWidget(type, { w: 200, h: 200, properties });
  const area = childArea(container, 480, 'v8.3.11');
  const widgets = [aWidget('lv_btn', { ...smallChild, ...child })];
  const html = renderToStaticMarkup(
    <ChildScrollbars look={aLook(container)} area={area} widgets={widgets} />,
  );
  // Splitting gives one piece more than there are bars. The colour must match to the letter, or
  // every count is 0.
  return html.split('background-color:rgba(158, 158, 158, 0.4)').length - 1;
}

test.each(['lv_tabview', 'lv_tileview', 'lv_menu'])(
  'a page of an %s has a bar for each side that its widgets reach out of',
  (type) => {
    expect(countBars(type, {})).toBe(0);
    // From x 10, a width of 300 ends at 310, past the right side only.
    expect(countBars(type, { w: 300 })).toBe(1);
    expect(countBars(type, { w: 300, h: 300 })).toBe(2);
    expect(countBars(type, { w: 300, flags: ['hidden'] })).toBe(0);
  },
);

test.each(['lv_obj', 'lv_win', 'lv_list'])(
  'the bars of an %s follow its scrollbar mode',
  (type) => {
    expect(countBars(type, { w: 300 }, 'OFF')).toBe(0);
    expect(countBars(type, { w: 300 }, 'AUTO')).toBe(1);
    expect(countBars(type, {}, 'ON')).toBe(2);
  },
);
