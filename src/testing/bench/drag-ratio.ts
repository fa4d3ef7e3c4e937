import type { Page } from 'playwright-core';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from '../records.ts';
import { withPage } from './with-page.ts';

/** The slow frames while 300 of 1,000 widgets follow the mouse, against those of a single one. */
export const dragRatio = () => ratioOf((widgets) => widgets);

/** The same drags with all widgets in a container, which cuts them off at its edges. */
export const dragInContainerRatio = () =>
  ratioOf((children) => [aWidget('lv_obj', { id: 'container', w: 780, h: 470, children })]);

async function ratioOf(
  place: (widgets: readonly WidgetNode[]) => readonly WidgetNode[],
): Promise<number> {
  const many = await slowFrameMs(place(widgetGrid(40, 25)), 'w24-11');
  const one = await slowFrameMs(place(widgetGrid(1, 1)), 'w0-0');
  return many / one;
}

const types = ['lv_btn', 'lv_label', 'lv_switch', 'lv_checkbox', 'lv_obj'];

function widgetGrid(columns: number, rows: number): readonly WidgetNode[] {
  return Array.from({ length: rows * columns }, (_, index) => {
    const [row, column] = [Math.floor(index / columns), index % columns];
    return aWidget(types[index % types.length] ?? '', {
      id: `w${row}-${column}`,
      x: 8 + column * 19,
      y: 8 + row * 18,
      w: 16,
      h: 15,
      properties: { text: 'a' },
    });
  });
}

/** Drags all widgets from the first to the last one. 95 of 100 frames are quicker. */
function slowFrameMs(widgets: readonly WidgetNode[], last: string): Promise<number> {
  return withPage(async ({ page, open }) => {
    const display = { width: 800, height: 480, colorDepth: 32 };
    await open(aProject({ display, screens: [aScreen({ widgets })] }));
    const from = await centreOf(page, 'w0-0');
    const to = await centreOf(page, last);
    await page.keyboard.down('Shift');
    // Beside the container, which would take the press.
    await page.mouse.move(from.x - 60, from.y - 60);
    await page.mouse.down();
    await page.mouse.move(to.x + 9, to.y + 9, { steps: 5 });
    await page.mouse.up();
    await page.keyboard.up('Shift');
    return dragFrom(page, from);
  });
}

async function centreOf(page: Page, id: string) {
  const box = await page.locator(`[data-widget-overlay="${id}"]`).boundingBox();
  if (!box) throw new Error(`${id} is not on the canvas`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

async function dragFrom(page: Page, { x, y }: { x: number; y: number }): Promise<number> {
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + 10, y + 10, { steps: 3 });
  const frames = page.evaluate(countFrames, 180);
  let isDone = false;
  void frames.then(() => (isDone = true));
  for (let step = 0; !isDone; step++) {
    await page.mouse.move(x + 60 * Math.sin(step / 15), y + 40 * Math.cos(step / 11));
  }
  await page.mouse.up();
  const times = (await frames).toSorted((a, b) => a - b);
  return times[Math.floor(times.length * 0.95)] ?? NaN;
}

/** Runs in the page. */
function countFrames(count: number): Promise<number[]> {
  return new Promise((resolve) => {
    const times: number[] = [];
    let last = performance.now();
    requestAnimationFrame(function next(now) {
      times.push(now - last);
      last = now;
      if (times.length < count) requestAnimationFrame(next);
      else resolve(times);
    });
  });
}
