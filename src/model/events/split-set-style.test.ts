/*
 * Feeds actions through splitSetStyleAction and compares the resulting pieces in order. Each piece
 * is reduced to a string, because the splitter gives new pieces fresh ids that can't be predicted:
 * a set-style piece becomes its property names, any other piece its type.
 */
import { expect, test } from 'vitest';
import type { EventAction } from './event-action.ts';
import { splitSetStyleAction } from './split-set-style.ts';

const main = { part: 'main', state: 'default' };
const pressed = { part: 'main', state: 'pressed' };
const animation = { move: { enabled: true, to: 9 } };

/** What each piece changes. */
function pieces(action: Partial<EventAction>): string[] {
  return splitSetStyleAction({
    id: 'a',
    type: 'set-style',
    targetWidgetId: 'w',
    ...action,
  } as EventAction).map((piece) => {
    if (piece.type !== 'set-style') return piece.type;
    const { valueChanges = [], styleChanges = [], generalChanges = [] } = piece;
    const changes = [...valueChanges, ...styleChanges, ...generalChanges];
    return changes.map(({ property }) => property).join(' ');
  });
}

test('an action becomes one for each change, but a gradient stays with its colour', () => {
  const changes = {
    valueChanges: [{ property: 'text', value: 'Hi' }],
    styleChanges: [
      { property: 'bg_color', ...main, value: '#000000' },
      { property: 'bg_grad_color', ...main, value: '#FFFFFF' },
      { property: 'bg_grad_dir', ...main, value: 'VER' },
      { property: 'radius', ...main, value: 3 },
      { property: 'bg_grad_color', ...pressed, value: '#FF0000' },
    ],
    generalChanges: [{ property: 'visible', value: 'hide' }],
    animation,
  } as const;
  // The order is values, styles, general changes, then the animation. The pressed gradient stands
  // alone because bg_color is changed only in the default state, and a companion must match part
  // and state.
  expect(pieces(changes)).toEqual([
    'text',
    'bg_color bg_grad_color bg_grad_dir',
    'radius',
    'bg_grad_color',
    'visible',
    'play-animation',
  ]);
});

test('an image keeps its fill mode', () => {
  const image = { property: 'bg_img_src', ...main, value: 'flag.png' };
  const fill = { property: 'bg_img_fill_mode', ...main, value: 'TILE' };
  // The fill comes first in the input, yet the image leads its group; companions are appended
  // after their main property.
  expect(pieces({ styleChanges: [fill, image] })).toEqual(['bg_img_src bg_img_fill_mode']);
  expect(pieces({ styleChanges: [fill] })).toEqual(['bg_img_fill_mode']);
});

test('what another type was given besides becomes actions of their own', () => {
  const stray = { generalChanges: [{ property: 'visible', value: 'hide' }] } as object;
  // The action itself already plays the animation, so no second play-animation piece is added.
  expect(pieces({ type: 'play-animation', animation, ...stray })).toEqual([
    'play-animation',
    'visible',
  ]);
  expect(pieces({ type: 'widget-action', ...stray })).toEqual(['widget-action', 'visible']);
});
