import type { BatchEntry, CanvasLibrary } from './canvas-library.ts';
import { type Box, drawBoxes } from './draw-boxes.ts';

/**
 * Stands in for the native canvas library where none is installed. Keeps the same tree of
 * objects, and draws each of them as a plain box.
 */
export function boxCanvas(): CanvasLibrary {
  // Siblings are in the order in which they are drawn. The screen is an object as well.
  const boxes = new Map<bigint, Box>();
  let lastHandle = 0n;

  const find = (handle: bigint): Box => {
    const box = boxes.get(handle);
    if (!box) throw new Error(`no object ${handle}`);
    return box;
  };
  const accept = (handle: bigint) => void find(handle);
  const change = (handle: bigint, fields: Partial<Box>) =>
    void boxes.set(handle, { ...find(handle), ...fields });
  const remove = (handle: bigint) => {
    boxes.delete(handle);
    for (const [child, { parent }] of [...boxes]) if (parent === handle) remove(child);
  };

  const canvas: CanvasLibrary = {
    init(width, height) {
      boxes.clear();
      boxes.set(screen, { ...newBox, width, height, color: 0xf5f5f5, borderWidth: 0 });
    },
    deinit: () => boxes.clear(),
    createWidget(parent) {
      find(parent);
      boxes.set(++lastHandle, { ...newBox, parent });
      return lastHandle;
    },
    deleteWidget(handle) {
      find(handle);
      remove(handle);
    },
    clearScreen() {
      const empty = find(screen);
      boxes.clear();
      boxes.set(screen, empty);
    },
    moveForeground(handle) {
      const box = find(handle);
      boxes.delete(handle);
      boxes.set(handle, box);
    },
    moveBackground(handle) {
      const reordered = [[handle, find(handle)] as const, ...boxes];
      boxes.clear();
      for (const [key, box] of reordered) boxes.set(key, box);
    },
    setParent(handle, parent) {
      find(parent);
      change(handle, { parent });
      canvas.moveForeground(handle);
    },
    setPosition: (handle, x, y) => change(handle, { x, y }),
    setSize: (handle, width, height) => change(handle, { width, height }),
    setBgColor: (handle, color) => change(handle, { color }),
    setBorderWidth: (handle, borderWidth) => change(handle, { borderWidth }),
    setBorderColor: (handle, borderColor) => change(handle, { borderColor }),
    batchCommands(json) {
      for (const entry of JSON.parse(json) as BatchEntry[]) {
        const handle = BigInt(entry.handle);
        if (entry.type === 'SET_POSITION') canvas.setPosition(handle, entry.x, entry.y);
        else canvas.setSize(handle, entry.width, entry.height);
      }
    },
    getFrameBuffer: () => drawBoxes(boxes, screen),

    // A plain box has nothing to show for these.
    setText: accept,
    setValue: accept,
    setRange: accept,
    setChecked: accept,
    setRadius: accept,
    setFontSize: accept,
    setOpacity: accept,
    setShadow: accept,
    setPadding: accept,
    setTextAlign: accept,
    setOptions: accept,
    setMap: accept,
    setColCount: accept,
    setRowCount: accept,
    setVisibleRowCount: accept,
    setBrightness: accept,
    sendMouseEvent() {},
    tick() {},
  };
  return canvas;
}

const screen = 0n;

const newBox: Box = {
  x: 0,
  y: 0,
  width: 100,
  height: 50,
  color: 0xffffff,
  borderWidth: 2,
  borderColor: 0xe0e0e0,
};
