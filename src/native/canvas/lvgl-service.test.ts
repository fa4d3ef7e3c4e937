/*
 * Sends commands to a real service that draws plain boxes, and checks the replies and the
 * resulting pixels. Helpers build the commands, carry them out in order and turn a frame into
 * lines of letters, so that a picture can be compared at a glance. Each test has a service of its
 * own, and no process or native library takes part.
 */
import { expect, onTestFinished, test } from 'vitest';
import type { CanvasCommand, CanvasFrame } from '../../bridge/canvas-operations.ts';
import { boxCanvas } from './box-canvas.ts';
import { LVGLBridge } from './lvgl-bridge.ts';
import { LVGLService } from './lvgl-service.ts';

/** A canvas of 8 x 5 pixels that has carried out these commands. */
function aCanvas(...commands: CanvasCommand[]): LVGLService {
  const service = new LVGLService(new LVGLBridge(boxCanvas));
  onTestFinished(() => service.stop());
  // The canvas has to be set up first, because widgets are refused while the service is not
  // running.
  carryOut(service, { type: 'INIT_CANVAS', width: 8, height: 5 }, ...commands);
  return service;
}

function carryOut(service: LVGLService, ...commands: CanvasCommand[]): void {
  for (const command of commands) {
    expect(service.handleCommand(command)).toMatchObject({ success: true });
  }
}

function frameOf(service: LVGLService): CanvasFrame {
  const reply = service.handleCommand({ type: 'GET_FRAME' });
  // A refused frame becomes an empty object, so that the expectation on it fails rather than this
  // helper.
  return (reply.success ? reply.data : {}) as CanvasFrame;
}

/**
 * Keys are pixels read as 32-bit numbers, with alpha on top. Any other colour, the screen's
 * included, shows as a dot.
 */
const letters: Record<number, string> = { 0xffff0000: 'R', 0xff00ff00: 'G', 0xff0000ff: 'B' };

/** A line of text for each row of pixels. */
function pictureOf(service: LVGLService): string[] {
  const { width, height, buffer } = frameOf(service);
  const picture = Array.from(new Uint32Array(buffer.buffer), (pixel) => letters[pixel] ?? '.');
  return Array.from({ length: height }, (_, y) =>
    picture.slice(y * width, (y + 1) * width).join(''),
  );
}

const anObject = (widgetId: string, parentId?: string): CanvasCommand => ({
  type: 'CREATE_WIDGET',
  widgetId,
  widgetType: 'lv_obj',
  parentId,
});

/**
 * The border is set to 0 so that the background colour reaches the edges and every visible pixel
 * of the box has one letter.
 */
const aBox = (
  widgetId: string,
  [x, y, width, height]: [number, number, number, number],
  colorArgb: number,
  parentId?: string,
): CanvasCommand[] => [
  anObject(widgetId, parentId),
  { type: 'SET_BORDER_WIDTH', widgetId, width: 0 },
  { type: 'SET_BG_COLOR', widgetId, colorArgb },
  {
    type: 'BATCH_COMMANDS',
    commands: [
      { type: 'SET_POSITION', widgetId, x, y },
      { type: 'SET_SIZE', widgetId, width, height },
    ],
  },
];

test('the frame shows the widgets where they are, cut off by their parents', () => {
  // Red covers columns 1 to 5 and rows 1 to 3. Green is placed from red's corner, at column 4 and
  // row 2, and its width of 9 is cut to the two columns left inside red. Blue starts outside the
  // screen and keeps only its lower right 2 x 2 pixels, drawn last and so on top.
  const canvas = aCanvas(
    ...aBox('red', [1, 1, 5, 3], 0xff0000),
    ...aBox('green', [3, 1, 9, 1], 0x00ff00, 'red'),
    ...aBox('blue', [-2, -2, 4, 4], 0x0000ff),
  );
  expect(pictureOf(canvas)).toEqual(['BB......', 'BBRRRR..', '.RRRGG..', '.RRRRR..', '........']);

  // Blue goes behind red but stays in front of the screen, so it loses just the pixel they share.
  // Green without a parent belongs to the screen: it moves to column 3 and row 1, and is now cut
  // at the screen's edge after five pixels.
  carryOut(canvas, { type: 'MOVE_BACKGROUND', widgetId: 'blue' });
  carryOut(canvas, { type: 'SET_PARENT', widgetId: 'green' });
  expect(pictureOf(canvas)).toEqual(['BB......', 'BRRGGGGG', '.RRRRR..', '.RRRRR..', '........']);
});

// Typed as plain objects, since several of these commands break the type on purpose. The SET_SIZE
// for 'other' has two faults and shows that the missing widget is reported before the width.
test.each<[refusal: string, command: object]>([
  ['width must be a positive finite number', { type: 'SET_SIZE', widgetId: 'box', width: 0 }],
  ['height must be a positive finite number', { type: 'INIT_CANVAS', width: 8, height: Infinity }],
  ['x/y must be finite numbers', { type: 'SET_POSITION', widgetId: 'box', x: 1, y: NaN }],
  ['padding values must be finite numbers', { type: 'SET_PADDING', widgetId: 'box', top: 1 }],
  ['text must be a string', { type: 'SET_TEXT', widgetId: 'box', text: 1 }],
  ['options must be a non-empty string', { type: 'SET_OPTIONS', widgetId: 'box', options: ' ' }],
  ['widgetId must be a non-empty string', { type: 'DELETE_WIDGET', widgetId: ' ' }],
  ['Widget not found: other', { type: 'SET_SIZE', widgetId: 'other', width: 0 }],
  ['Parent widget not found: other', anObject('new', 'other')],
  ['Parent widget not found: other', { type: 'SET_PARENT', widgetId: 'box', parentId: 'other' }],
])('refuses with "%s"', (error, command) => {
  // `rejected` marks a command that was refused up front, which the worker does not count towards
  // its limit of consecutive errors.
  expect(aCanvas(anObject('box')).handleCommand(command as CanvasCommand)).toEqual({
    success: false,
    error,
    rejected: true,
  });
});

test.each<[refusal: string, last: object]>([
  ['Widget not found: other', { type: 'SET_SIZE', widgetId: 'other', width: 1, height: 1 }],
  ['Unsupported batch command type: SET_TEXT', { type: 'SET_TEXT', widgetId: 'box', text: '' }],
])('a batch with a bad command moves nothing: %s', (error, last) => {
  const canvas = aCanvas(...aBox('box', [0, 0, 2, 1], 0xff0000));
  const before = pictureOf(canvas);
  // The first entry is valid by itself. It must have no effect either, because the whole batch is
  // checked before anything moves.
  const commands = [{ type: 'SET_POSITION', widgetId: 'box', x: 3, y: 3 }, last];

  const reply = canvas.handleCommand({ type: 'BATCH_COMMANDS', commands } as CanvasCommand);
  expect(reply).toEqual({ success: false, error, rejected: true });
  expect(pictureOf(canvas)).toEqual(before);
});

test('what was inside a deleted widget is gone as well', () => {
  // 'moved' starts out on the screen and enters 'middle' later, so deleting 'outer' has to follow
  // the present parents, not those given at creation.
  const canvas = aCanvas(anObject('outer'), anObject('middle', 'outer'), anObject('moved'));
  carryOut(
    canvas,
    { type: 'SET_PARENT', widgetId: 'moved', parentId: 'middle' },
    { type: 'DELETE_WIDGET', widgetId: 'outer' },
  );
  for (const widgetId of ['outer', 'middle', 'moved']) {
    expect(canvas.handleCommand({ type: 'SET_TEXT', widgetId, text: '' })).toMatchObject({
      error: `Widget not found: ${widgetId}`,
    });
  }
});

test('a stopped canvas has no widgets and an empty frame', () => {
  // STOP ends the canvas but not the service, which goes on answering and can be set up again with
  // another size. Ids from before the stop stay unknown after that.
  const canvas = aCanvas(anObject('box'), { type: 'STOP' });

  expect(frameOf(canvas)).toEqual({ width: 0, height: 0, buffer: new Uint8Array() });
  expect(canvas.handleCommand(anObject('new'))).toMatchObject({ error: 'LVGLService not running' });
  carryOut(canvas, { type: 'INIT_CANVAS', width: 3, height: 2 });
  expect(frameOf(canvas)).toMatchObject({ width: 3, height: 2 });
  expect(canvas.handleCommand({ type: 'SET_TEXT', widgetId: 'box', text: '' })).toMatchObject({
    error: 'Widget not found: box',
  });
});
