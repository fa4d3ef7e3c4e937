/**
 * What draws the native canvas: one display with LVGL objects on it. Objects go by handles;
 * 0 is none, and as a parent it is the screen. Colours are 0xRRGGBB.
 */
export interface CanvasLibrary {
  init(width: number, height: number): void;
  deinit(): void;
  /** The type is an LVGL class such as lv_btn. Answers 0 when there is no object of it. */
  createWidget(parent: bigint, type: string): bigint;
  deleteWidget(handle: bigint): void;
  clearScreen(): void;
  moveForeground(handle: bigint): void;
  moveBackground(handle: bigint): void;
  setParent(handle: bigint, parent: bigint): void;
  setPosition(handle: bigint, x: number, y: number): void;
  setSize(handle: bigint, width: number, height: number): void;
  setText(handle: bigint, text: string): void;
  setBgColor(handle: bigint, color: number): void;
  setValue(handle: bigint, value: number): void;
  setRange(handle: bigint, min: number, max: number): void;
  setChecked(handle: bigint, checked: boolean): void;
  setRadius(handle: bigint, radius: number): void;
  setBorderWidth(handle: bigint, width: number): void;
  setBorderColor(handle: bigint, color: number): void;
  setFontSize(handle: bigint, size: number): void;
  setOpacity(handle: bigint, opacity: number): void;
  setShadow(handle: bigint, width: number, spread: number, color: number): void;
  setPadding(handle: bigint, top: number, right: number, bottom: number, left: number): void;
  /** 0 left, 1 centre, 2 right. */
  setTextAlign(handle: bigint, align: number): void;
  sendMouseEvent(x: number, y: number, pressed: boolean): void;
  /** Lets LVGL run its timers and draw. */
  tick(elapsedMs: number): void;
  /** A copy of the picture: 4 bytes a pixel, blue, green, red and alpha. Empty when there is none. */
  getFrameBuffer(): Uint8Array;
  /** One option a line. */
  setOptions(handle: bigint, options: string): void;
  setMap(handle: bigint, map: string): void;
  setColCount(handle: bigint, count: number): void;
  setRowCount(handle: bigint, count: number): void;
  setVisibleRowCount(handle: bigint, count: number): void;
  setBrightness(handle: bigint, brightness: number): void;
  /** A JSON list of `BatchEntry`, and its length. */
  batchCommands(json: string, count: number): void;
}

/** A handle is written in decimal: JSON has no 64-bit integers. */
export type BatchEntry =
  | { type: 'SET_POSITION'; handle: string; x: number; y: number }
  | { type: 'SET_SIZE'; handle: string; width: number; height: number };
