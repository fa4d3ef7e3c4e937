/*
 * Holds the canvas library and the size of its display, and the presence of that size is what
 * counts as initialized. Initializing loads the library on demand, while unloading releases the
 * display first.
 */
import type { CanvasLibrary } from './canvas-library.ts';

export interface ScreenSize {
  readonly width: number;
  readonly height: number;
}

/** Loads the canvas library when it is needed, and knows whether it has a display. */
export class LVGLBridge {
  readonly #loadLibrary: () => CanvasLibrary;
  #library?: CanvasLibrary;
  /** Absent without a display. */
  #screenSize?: ScreenSize;

  constructor(loadLibrary: () => CanvasLibrary) {
    this.#loadLibrary = loadLibrary;
  }

  get library(): CanvasLibrary {
    if (!this.#library) throw new Error('LVGLBridge not loaded');
    return this.#library;
  }

  load(): void {
    if (this.#library) console.log('[LVGLBridge] Already loaded');
    else this.#library = this.#loadLibrary();
  }

  /** The next use loads it again. */
  unload(): void {
    // Must come first, as releasing the display still needs the library.
    this.deinit();
    this.#library = undefined;
  }

  init(width: number, height: number): void {
    if (!this.#library) this.load();
    console.log(`[LVGLBridge] Initializing LVGL: ${width}x${height}`);
    this.library.init(width, height);
    // Set only after the library has succeeded, so a failed init on a fresh bridge leaves it
    // without a display.
    this.#screenSize = { width, height };
  }

  deinit(): void {
    // Makes a second call harmless, and also one before any init.
    if (!this.#screenSize) return;
    console.log('[LVGLBridge] Deinitializing LVGL');
    this.library.deinit();
    this.#screenSize = undefined;
  }

  isInitialized(): boolean {
    return this.#screenSize !== undefined;
  }

  getScreenSize(): ScreenSize {
    return this.#screenSize ?? { width: 0, height: 0 };
  }
}
