/*
 * Binds the C functions of a preview library to JavaScript through koffi. One table of C
 * prototypes yields both the type and the bound functions, so the two can't drift apart. A caller
 * loads a library by its path, calls its functions, and unloads it at the end.
 */
import koffi from 'koffi';

/** The functions that every preview library has. 1 stands for success, and a handle of 0 for none. */
export type PreviewLibrary = Readonly<
  Record<keyof typeof prototypes, (...args: unknown[]) => unknown>
> & {
  unload(): void;
};

/**
 * Each load binds its own set of functions, so a second library doesn't change those of the first.
 */
export function loadPreviewLibrary(path: string): PreviewLibrary {
  const library = koffi.load(path);
  // Object.fromEntries loses the exact keys, and the cast brings them back.
  const functions = Object.fromEntries(
    Object.entries(prototypes).map(([name, prototype]) => [name, library.func(prototype)]),
  ) as Record<keyof typeof prototypes, ReturnType<typeof library.func>>;
  // Once this has run, neither the functions nor any view of the library's memory may be used.
  return { ...functions, unload: () => library.unload() };
}

/** Memory of the library, as long as that doesn't draw. */
export const viewMemory = (pointer: unknown, length: number): ArrayBuffer =>
  koffi.view(pointer, length);

/**
 * The key is the name used in TypeScript, and the string must match the exported C function:
 * findObj calls preview_find_obj. Parameters marked _Out_ are filled by the library, so the caller
 * passes an array for each to receive the value.
 */
const prototypes = {
  init: 'int preview_init(int w, int h, int left, int top, int right, int bottom, uint32_t backdrop)',
  getLayout: 'void preview_get_layout(_Out_ int *w, _Out_ int *h, _Out_ int *left, _Out_ int *top)',
  deinit: 'void preview_deinit()',
  loadScreen: 'int preview_load_screen(int index)',
  screenIndexOf: 'int preview_screen_index_of(const char *screen_id)',
  setLanguage: 'void preview_set_language(int language)',
  setInput: 'void preview_set_input(int enabled)',
  setMargin: 'int preview_set_margin(int left, int top, int right, int bottom)',
  sendMouse: 'void preview_send_mouse(int x, int y, int pressed)',
  tick: 'void preview_tick(int elapsed_ms)',
  getFramebuffer: 'void *preview_get_framebuffer(_Out_ int *len, _Out_ int *seq)',
  findObj: 'int64_t preview_find_obj(const char *widget_id)',
  getRect:
    'int preview_get_rect(int64_t handle, _Out_ int *x, _Out_ int *y, _Out_ int *w, _Out_ int *h)',
  setGeometry: 'int preview_set_geometry(int64_t handle, int x, int y, int w, int h)',
  createWidget:
    'int64_t preview_create_widget(const char *type, int64_t parent, const char *widget_id)',
  deleteWidget: 'int preview_delete_widget(const char *widget_id)',
  setProp: 'int preview_set_prop(int64_t handle, const char *name, const char *value)',
  hitTest: 'int64_t preview_hit_test(int x, int y)',
  dumpFrame: 'int preview_dump_frame(const char *path)',
  setStyle:
    'int preview_set_style(int64_t handle, const char *name, int32_t num, uint32_t color, const char *part, const char *state)',
  removeStyle:
    'int preview_remove_style(int64_t handle, const char *name, const char *part, const char *state)',
} as const;
