/** Lengths in pixels, colours as 0xRRGGBB. */
export interface Box {
  /** Absent for the screen. */
  readonly parent?: bigint;
  /** Seen from the parent, like `y`. */
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly color: number;
  readonly borderWidth: number;
  readonly borderColor: number;
}

/** An object with all that is in it: 4 bytes a pixel, blue, green, red and alpha. */
export function drawBoxes(boxes: ReadonlyMap<bigint, Box>, outermost: bigint): Uint8Array {
  const outermostBox = boxes.get(outermost);
  if (!outermostBox) return new Uint8Array();
  const whole = areaOf(outermostBox, { left: 0, top: 0 });
  const width = whole.right;
  const frame = new Uint8Array(width * whole.bottom * 4);
  // A view on the same bytes, one number a pixel. On a little-endian machine 0xffff0000 is stored
  // as 00 00 ff ff, which is opaque red in the promised order.
  const pixels = new Uint32Array(frame.buffer);

  const fill = ({ left, top, right, bottom }: Area, color: number) => {
    // A box left of the frame can have a negative right edge, and `fill` would count that from the
    // end of the array: from 0 to -2 colours nearly everything.
    if (left >= right) return;
    for (let row = top * width; row < bottom * width; row += width) {
      pixels.fill(0xff000000 | color, row + left, row + right);
    }
  };
  const draw = (handle: bigint, box: Box, area: Area, visible: Area) => {
    fill(visible, box.borderColor);
    // The inset is taken from the full area, not the visible one, so no border appears along an
    // edge where the parent cuts the box off.
    fill(overlap(inset(area, box.borderWidth), visible), box.color);
    // The order of the map is the order of drawing: later siblings cover earlier ones, and
    // children cover their parent.
    for (const [child, childBox] of boxes) {
      if (childBox.parent !== handle) continue;
      const childArea = areaOf(childBox, area);
      draw(child, childBox, childArea, overlap(childArea, visible));
    }
  };
  draw(outermost, outermostBox, whole, whole);
  return frame;
}

interface Area {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

const areaOf = (box: Box, parent: Pick<Area, 'left' | 'top'>): Area => {
  const left = parent.left + Math.trunc(box.x);
  const top = parent.top + Math.trunc(box.y);
  return {
    left,
    top,
    right: left + Math.trunc(box.width),
    bottom: top + Math.trunc(box.height),
  };
};

/**
 * Areas that do not meet give a left edge beyond the right one, or a top below the bottom, and
 * `fill` draws nothing for them.
 */
const overlap = (a: Area, b: Area): Area => ({
  left: Math.max(a.left, b.left),
  top: Math.max(a.top, b.top),
  right: Math.min(a.right, b.right),
  bottom: Math.min(a.bottom, b.bottom),
});

const inset = ({ left, top, right, bottom }: Area, by: number): Area => ({
  left: left + by,
  top: top + by,
  right: right - by,
  bottom: bottom - by,
});
