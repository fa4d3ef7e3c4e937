import { z } from 'zod';
import { designIcons } from '../icons.ts';
import { centerOffset, floorToGrid } from '../metrics.ts';
import { iconParam, screenParam } from './params.ts';
import { definePattern } from './pattern.ts';

// What lies across the whole display, at its top.

export const statusBar = definePattern({
  id: 'status_bar',
  title: 'Status bar',
  description:
    'Slim full-width strip at the top (y 0, above the title bar): small texts left and right, such as a product name and a clock, and status icons before the right text. Texts are not cut: keep them short.',
  params: z.object({
    left: z.string().max(40).optional().describe('Text at the left, e.g. the product name.'),
    right: z.string().max(40).optional().describe('Text at the right, e.g. a clock.'),
    icons: z
      .array(iconParam('A status icon.'))
      .max(4)
      .optional()
      .describe('Up to 4 status icons before the right text.'),
  }),
  defaultBox: ({ width, metrics: { rowHeight } }) => ({
    x: 0,
    y: 0,
    w: width,
    h: floorToGrid(0.6 * rowHeight),
  }),
  build({ theme: { colors }, metrics: { margin, gap } }, { left, right, icons = [] }, box, part) {
    const parent = part.panel('root', box, colors.surface);
    const y = centerOffset(box.h, part.measure('Ag', 'Caption').h);
    if (left) part.label('left', left, { x: margin, y }, 'Caption', colors.textMuted, { parent });
    let end = floorToGrid(box.w - margin);
    const placeBefore = (alias: string, text: string) => {
      const x = floorToGrid(end - part.measure(text, 'Caption').w);
      part.label(alias, text, { x, y }, 'Caption', colors.textMuted, { parent });
      end = x - gap;
    };
    if (right) placeBefore('right', right);
    icons.toReversed().forEach((icon, index) => placeBefore(`icon${index}`, designIcons[icon]));
  },
});

export const titleBar = definePattern({
  id: 'title_bar',
  title: 'Title bar',
  description:
    'Full-width header with the title of the screen, at the top by default. Optional: a round back button that jumps to another screen, and a round action button at the right end. Every screen but the home screen should have a way back.',
  params: z.object({
    title: z.string().min(1).max(40).describe('The title of the screen.'),
    back: screenParam(
      'Screen (name or id) that the back button jumps to; without it there is no back button.',
    ).optional(),
    action: z
      .object({
        icon: iconParam('Icon of the button.'),
        target: screenParam('Screen (name or id) that the button jumps to.').optional(),
      })
      .optional()
      .describe('Round icon button at the right end; without a target it does nothing yet.'),
  }),
  defaultBox: ({ width, metrics: { rowHeight } }) => ({ x: 0, y: 0, w: width, h: rowHeight }),
  build({ theme: { colors }, metrics }, { title, back, action }, box, part) {
    const { margin, gap, touch } = metrics;
    const parent = part.panel('root', box, colors.surface);
    const side = Math.min(touch, box.h);
    const buttonAt = (x: number) => ({ x, y: centerOffset(box.h, side), w: side, h: side });
    const look = { parent, fill: colors.surfaceAlt, font: 'Title' } as const;
    if (back) {
      const jump = { target: back, animation: 'move_right' };
      part.iconButton('back', 'left', buttonAt(margin), { ...look, ...jump });
    }
    if (action) {
      const jump = { target: action.target, animation: 'move_left' };
      const place = buttonAt(box.w - margin - side);
      part.iconButton('action', action.icon, place, { ...look, ...jump });
    }
    const besideButton = margin + side + gap;
    const x = back ? besideButton : margin;
    const room = box.w - x - (action ? besideButton : margin);
    const { w, h } = part.measure(title, 'Title');
    const at = { x, y: centerOffset(box.h, h) };
    part.label('title', title, at, 'Title', colors.text, { parent, w: Math.min(w, room) });
  },
});
