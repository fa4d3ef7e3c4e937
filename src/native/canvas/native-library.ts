/*
 * Loads a shared library with koffi and turns a table of C prototypes into the methods of
 * CanvasLibrary. The key in the table is the name that callers use, while the name inside the
 * prototype is the symbol that koffi looks up, so a missing symbol fails at loading and not at the
 * first call. A few methods are then wrapped, where C and TypeScript differ in their types or in
 * who owns the memory.
 */
import koffi from 'koffi';
import type { CanvasLibrary } from './canvas-library.ts';

/**
 * The extension brings its own dot and depends on the platform: lvgl_sim.dll on Windows,
 * lvgl_sim.so on Linux.
 */
export const nativeLibraryFile = `lvgl_sim${koffi.extension}`;

/** Binds a library that draws with LVGL itself. All of its functions have to be there. */
export function loadNativeLibrary(path: string): CanvasLibrary {
  const library = koffi.load(path);
  const functions = Object.fromEntries(
    Object.entries(prototypes).map(([name, prototype]) => [name, library.func(prototype)]),
  ) as Record<keyof CanvasLibrary, ReturnType<typeof library.func>>;

  // The plain functions are spread first, so that the wrappers below replace those of the same
  // name.
  return {
    ...functions,
    // koffi answers small 64-bit integers as plain numbers.
    createWidget: (parent, type) => BigInt(functions.createWidget(parent, type)),
    // The C function takes an int, so true goes out as 1 and false as 0.
    setChecked: (handle, checked) => functions.setChecked(handle, checked ? 1 : 0),
    sendMouseEvent: (x, y, pressed) => functions.sendMouseEvent(x, y, pressed ? 1 : 0),
    getFrameBuffer() {
      // koffi fills an out parameter through an array of one element, which holds the number of
      // bytes after the call.
      const size = [0];
      const frame = functions.getFrameBuffer(size);
      // A null pointer or a size of zero gives an empty array, so callers needn't handle null.
      if (!frame || !size[0]) return new Uint8Array();
      // The library draws the next frame into the same memory.
      return new Uint8Array(koffi.view(frame, size[0])).slice();
    },
  };
}

/**
 * Parameters are matched by position, so their order here has to agree with both the C function
 * and CanvasLibrary. Handles are int64_t throughout. The Record type makes the compiler demand a
 * prototype for each method.
 */
const prototypes: Record<keyof CanvasLibrary, string> = {
  init: 'void lvgl_sim_init(int width, int height)',
  deinit: 'void lvgl_sim_deinit()',
  createWidget: 'int64_t lvgl_create_obj(int64_t parent, const char *type)',
  deleteWidget: 'void lvgl_delete_obj(int64_t obj)',
  clearScreen: 'void lvgl_clear_screen()',
  moveForeground: 'void lvgl_move_foreground(int64_t obj)',
  moveBackground: 'void lvgl_move_background(int64_t obj)',
  setParent: 'void lvgl_set_parent(int64_t obj, int64_t parent)',
  setPosition: 'void lvgl_set_pos(int64_t obj, int x, int y)',
  setSize: 'void lvgl_set_size(int64_t obj, int width, int height)',
  setText: 'void lvgl_set_text(int64_t obj, const char *text)',
  setBgColor: 'void lvgl_set_bg_color(int64_t obj, int color)',
  setValue: 'void lvgl_set_value(int64_t obj, int value)',
  setRange: 'void lvgl_set_range(int64_t obj, int min, int max)',
  setChecked: 'void lvgl_set_checked(int64_t obj, int state)',
  setRadius: 'void lvgl_set_radius(int64_t obj, int radius)',
  setBorderWidth: 'void lvgl_set_border_width(int64_t obj, int width)',
  setBorderColor: 'void lvgl_set_border_color(int64_t obj, int color)',
  setFontSize: 'void lvgl_set_font_size(int64_t obj, int size)',
  setOpacity: 'void lvgl_set_opacity(int64_t obj, int opa)',
  setShadow: 'void lvgl_set_shadow(int64_t obj, int width, int spread, int color)',
  setPadding: 'void lvgl_set_padding(int64_t obj, int top, int right, int bottom, int left)',
  setTextAlign: 'void lvgl_set_text_align(int64_t obj, int align)',
  sendMouseEvent: 'void lvgl_send_mouse_event(int x, int y, int pressed)',
  tick: 'void lvgl_tick(int elapsed)',
  getFrameBuffer: 'void *lvgl_get_framebuffer(_Out_ int *size)',
  setOptions: 'void lvgl_set_options(int64_t obj, const char *options)',
  setMap: 'void lvgl_set_map(int64_t obj, const char *map)',
  setColCount: 'void lvgl_set_col_count(int64_t obj, int count)',
  setRowCount: 'void lvgl_set_row_count(int64_t obj, int count)',
  setVisibleRowCount: 'void lvgl_set_visible_row_count(int64_t obj, int count)',
  setBrightness: 'void lvgl_set_brightness(int64_t obj, int brightness)',
  batchCommands: 'void lvgl_batch_commands(const char *json, int count)',
};
