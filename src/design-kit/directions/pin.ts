/*
 * Builds a PIN screen with the keypad on one side and, on the other, the entered value, the OK
 * button and an area for the client. Both directions share pinPadLayout and differ only in the
 * side they hand to it. The keypad's size comes from keypadSize, so the other column takes the
 * width that is left.
 */
import type { DesignContext } from '../metrics.ts';
import { keypadSize } from '../patterns/input.ts';
import { type DesignDirection, type DirectionLayout, regionOf } from './direction.ts';
import { layoutFrame, ownArea, titleBarRegion } from './layout-frame.ts';

export const pinDirections: readonly DesignDirection[] = [
  {
    id: 'pin-pad-right',
    name: 'Keys on the right',
    idea: 'The value and the OK button on the left, the 12 keys on the right.',
    build: (ctx) => pinPadLayout(ctx, 'right'),
  },
  {
    id: 'pin-pad-left',
    name: 'Keys on the left',
    idea: 'The 12 keys on the left, the value and the OK button on the right.',
    build: (ctx) => pinPadLayout(ctx, 'left'),
  },
];

function pinPadLayout(ctx: DesignContext, keysAt: 'left' | 'right'): DirectionLayout | undefined {
  const frame = layoutFrame(ctx, 'title');
  const { width, margin, gap, touch, rowHeight, top, bottom } = frame;
  const keys = keypadSize(ctx);
  // Three margins: one at each edge and one between the columns. At 320x240 this is 320 - 200 - 24
  // = 96, exactly the least width allowed below, three touch sizes of 32.
  const w = width - keys.w - 3 * margin;
  if (top + keys.h > bottom || w < 3 * touch) return undefined;
  const keysX = keysAt === 'right' ? width - margin - keys.w : margin;
  const x = keysAt === 'right' ? margin : margin + keys.w + margin;
  const buttonTop = top + 2 * rowHeight + margin;
  const y = buttonTop + touch + gap;
  const entered = { title: 'Enter PIN', value: '****' };
  return {
    regions: [
      titleBarRegion(frame, 'Unlock'),
      regionOf('keypad', 'keys', { x: keysX, y: top, ...keys }, {}),
      regionOf('data_card', 'entered value', { x, y: top, w, h: 2 * rowHeight }, entered),
      regionOf(
        'button_row',
        'confirm',
        { x, y: buttonTop, w, h: touch },
        { buttons: [{ label: 'OK', icon: 'ok' }] },
      ),
    ],
    own: ownArea(
      { x, y, w, h: bottom - y },
      'Under the button: e.g. a hint line or a badge with the attempts left.',
      frame,
    ),
  };
}
