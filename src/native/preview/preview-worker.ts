/*
 * Turns request messages into calls on a native preview library and their outcome into reply
 * messages. A LOAD has to succeed first, since the other requests work on the one preview that it
 * leaves behind. They are looked up by type in a table of handlers, which throw when something
 * fails, and the throw becomes a reply with an error text. A frame request also reworks the
 * library's pixels for the page: colours are swapped, the empty bands around the display cleared,
 * and the result deflated.
 */
import { existsSync } from 'node:fs';
import { deflateSync } from 'node:zlib';
import { errorText } from '../../base/error-text.ts';
import type { PreviewFrame, PreviewLayout } from '../../bridge/preview-operations.ts';
import type { Size } from '../../model/geometry/box.ts';
import { swapRedBlue } from '../../resources/images/decoded-image.ts';
import {
  isPing,
  type MessageFromWorker,
  type MessageToWorker,
  workerLifecycleId,
} from '../workers/worker-messages.ts';
import { type PreviewLibrary, viewMemory } from './preview-library.ts';
import type { PreviewMargins, PreviewPayloads, PreviewRequest } from './preview-requests.ts';

/**
 * A LOAD without a backdrop, such as the one RunningPreview sends, gets this colour.
 */
const defaultBackdrop = 0xe5e5e5;

/** Answers the host's requests, in a process of its own that the project's code may bring down. */
export function previewWorker(
  loadLibrary: (path: string) => PreviewLibrary,
): (message: MessageToWorker<PreviewRequest>) => MessageFromWorker {
  // Undefined before the first LOAD and after one that failed past its file check.
  let loaded: LoadedPreview | undefined;

  // The path is checked before the old library is let go, so a missing file leaves the present
  // preview working. A later failure leaves nothing loaded, and other requests are refused until a
  // LOAD succeeds.
  const load = ({ dllPath, width, height, margin, backdrop }: PreviewPayloads['LOAD']) => {
    if (!existsSync(dllPath)) throw new Error(`preview DLL not found: ${dllPath}`);
    loaded?.unload();
    loaded = undefined;
    const library = loadLibrary(dllPath);
    const { left, top, right, bottom } = margin;
    const color = backdrop ?? defaultBackdrop;
    if (library.init(width, height, left, top, right, bottom, color) !== 1) {
      throw new Error('preview_init failed');
    }
    // Input stays off until a SET_INPUT turns it on.
    library.setInput(0);
    // This comes after init because the constructor asks the library for its layout.
    loaded = new LoadedPreview(library, { w: width, h: height });
  };
  const answer = ({ type, payload }: PreviewRequest): object | void => {
    if (type === 'LOAD') return load(payload);
    if (!(type in answers)) throw new Error(`unknown request: ${type}`);
    if (!loaded) throw new Error('preview DLL not loaded');
    // Looked up by a union of types, a handler loses its tie to its payload, hence the cast. The
    // Answers type still checks each handler against its own payload.
    return (answers[type] as AnyAnswer)(loaded, payload);
  };

  return (message) => {
    const { id } = message;
    if (isPing(message)) {
      // A ping is answered under the shared lifecycle id instead of its own, and without touching
      // the library, so it works before any LOAD.
      return { id: workerLifecycleId, success: true, data: { lifecycle: 'alive' } };
    }
    try {
      return { id, success: true, data: answer(message) ?? {} };
    } catch (error) {
      // Only thrown errors end up here. A crash in native code takes the process down, and the
      // client then sees its request rejected instead of answered.
      return { id, success: false, error: errorText(error) };
    }
  };
}

type AnyAnswer = (preview: LoadedPreview, payload: object) => object | void;

/**
 * A request type added to PreviewPayloads doesn't compile until it has a handler here.
 */
type Answers = {
  readonly [Type in Exclude<keyof PreviewPayloads, 'LOAD'>]: (
    preview: LoadedPreview,
    payload: PreviewPayloads[Type],
  ) => object | void;
};

const answers: Answers = {
  TICK(preview, { elapsedMs = 16 }) {
    preview.library.tick(elapsedMs);
    return { seq: preview.readSeq() };
  },
  // Without sinceSeq the count is compared with -1, which no count from zero upwards equals, so
  // the pixels are sent.
  GET_FRAME: (preview, { sinceSeq = -1 }) => preview.frame(sinceSeq),
  LOAD_SCREEN({ library }, { screenId }) {
    const index = library.screenIndexOf(screenId);
    if (index === -1) throw new Error('unknown screen id');
    succeed(library.loadScreen(index));
  },
  SET_LANGUAGE: ({ library }, { language = 0 }) => void library.setLanguage(language),
  SET_INPUT: ({ library }, { enabled }) => void library.setInput(enabled ? 1 : 0),
  SET_MARGIN: (preview, { margin }) => preview.setMargin(margin),
  SEND_MOUSE: ({ library }, { x, y, pressed }) => void library.sendMouse(x, y, pressed ? 1 : 0),
  // Widgets without a rectangle are left out: asked for two ids of which one is unknown, it
  // answers one entry. Match entries by widgetId, not by position.
  GET_RECTS: (preview, { widgetIds = [] }) => ({
    rects: widgetIds.flatMap((widgetId) => preview.rectOf(widgetId) ?? []),
  }),
  SET_GEOMETRY(preview, { widgetId, x, y, w, h }) {
    succeed(preview.library.setGeometry(preview.find(widgetId), x, y, w, h));
  },
  SET_STYLE(preview, style) {
    const { widgetId, property, part, state } = style;
    // The screen itself has no id.
    const handle = widgetId === '' ? -1 : preview.find(widgetId);
    // A style needn't carry all three fields, so they are read through a wider type with defaults.
    // One with just a color passes num as 0, and without remove it is set.
    const {
      num = 0,
      color = 0,
      remove = false,
    } = { ...style } as Partial<Record<'num' | 'color', number> & { remove: boolean }>;
    succeed(
      remove
        ? preview.library.removeStyle(handle, property, part, state)
        : preview.library.setStyle(handle, property, num, color, part, state),
    );
  },
  SET_PROP(preview, { widgetId, property, value }) {
    succeed(preview.library.setProp(preview.find(widgetId), property, value));
  },
  CREATE_WIDGET(preview, { type, parentId, widgetId }) {
    // Without a parentId the library gets 0 as the parent. An id that is given but unknown fails
    // instead.
    const parent = parentId ? preview.find(parentId, 'parent not found') : 0;
    if (!preview.library.createWidget(type, parent, widgetId)) throw new Error('not applied');
  },
  DELETE_WIDGET: ({ library }, { widgetId }) => succeed(library.deleteWidget(widgetId)),
  HIT_TEST: ({ library }, { x, y }) => ({ handle: String(library.hitTest(x, y)) }),
  DUMP_FRAME: ({ library }, { path }) => succeed(library.dumpFrame(path)),
};

/**
 * The comparison is strict: true or 1n would count as a failure too.
 */
function succeed(result: unknown): void {
  if (result !== 1) throw new Error('not applied');
}

class LoadedPreview {
  readonly library: PreviewLibrary;
  readonly #display: Size;
  #layout: PreviewLayout;

  constructor(library: PreviewLibrary, display: Size) {
    this.library = library;
    this.#display = display;
    this.#layout = readLayout(library);
  }

  unload(): void {
    try {
      this.library.deinit();
      this.library.unload();
    } catch {
      // The next one is loaded all the same.
    }
  }

  find(widgetId: string, problem = 'widget not found'): unknown {
    const handle = this.library.findObj(widgetId);
    if (!handle) throw new Error(problem);
    return handle;
  }

  rectOf(widgetId: string) {
    const handle = this.library.findObj(widgetId);
    // The library writes its results into the first slot of these arrays.
    const [x, y, w, h] = [[0], [0], [0], [0]] as const;
    if (!handle || this.library.getRect(handle, x, y, w, h) !== 1) return undefined;
    return { widgetId, x: x[0], y: y[0], w: w[0], h: h[0] };
  }

  setMargin({ left, top, right, bottom }: PreviewMargins): void {
    if (this.library.setMargin(left, top, right, bottom) !== 1) {
      throw new Error('preview_set_margin failed');
    }
    // New margins change the layout, and frame() relies on the kept copy to find the bands.
    this.#layout = readLayout(this.library);
  }

  /** Another number than before means that something was drawn. */
  readSeq(): number {
    const seq = [0];
    this.library.getFramebuffer([0], seq);
    return seq[0] ?? 0;
  }

  frame(sinceSeq: number): PreviewFrame {
    const [length, count] = [[0], [0]] as const;
    const pixels = this.library.getFramebuffer(length, count);
    const seq = count[0] ?? 0;
    if (!pixels || seq === sinceSeq) return { ...this.#layout, seq, stale: true };
    // LVGL has blue first, the page red.
    const drawn = swapRedBlue(new Uint8Array(viewMemory(pixels, length[0] ?? 0)));
    // This is a view on the same bytes, so the clearing must come before they are deflated.
    clearBands(new Uint32Array(drawn.buffer), this.#layout, this.#display);
    // Deflated, it takes a third of the time to the page.
    const buffer = deflateSync(drawn, { level: 1 });
    return { ...this.#layout, seq, buffer };
  }
}

function readLayout(library: PreviewLibrary): PreviewLayout {
  const [width, height, left, top] = [[0], [0], [0], [0]] as const;
  library.getLayout(width, height, left, top);
  const [marginLeft = 0, marginTop = 0] = [left[0], top[0]];
  return { width: width[0] ?? 0, height: height[0] ?? 0, marginLeft, marginTop };
}

/** Around the display only the widgets are seen that overhang it. */
function clearBands(pixels: Uint32Array, layout: PreviewLayout, { w, h }: Size): void {
  const { width, height, marginLeft, marginTop } = layout;
  // The bands are wider than what overhangs, so that a corner shows their colour as it was drawn.
  const corner = marginLeft + marginTop > 0 ? 0 : pixels.length - 1;
  // With a margin at the left or top, pixel 0 lies in a band. With neither, a band can only be at
  // the right or bottom, where the last pixel is.
  const backdrop = pixels[corner];
  const clear = (from: number, end: number) => {
    for (let at = from; at < end; at++) if (pixels[at] === backdrop) pixels[at] = 0;
  };
  for (let y = 0; y < height; y++) {
    // Rows above and below the display are cleared in full, the others at both sides. With width
    // 120, marginLeft 10, marginTop 5 and a display 100 wide, row 5 spans 600 to 719, and 600 to
    // 609 and 710 to 719 are cleared.
    const [start, end] = [y * width, (y + 1) * width];
    const isBeside = y >= marginTop && y < marginTop + h;
    clear(start, isBeside ? start + marginLeft : end);
    if (isBeside) clear(start + marginLeft + w, end);
  }
}
