import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { boxCanvas } from './box-canvas.ts';
import type { CanvasLibrary } from './canvas-library.ts';
import { loadNativeLibrary, nativeLibraryFile } from './native-library.ts';

/** The library in the given folder. Without one the canvas shows plain boxes. */
export function loadCanvasLibrary(dir: string): CanvasLibrary {
  const path = join(dir, nativeLibraryFile);
  if (!existsSync(path)) {
    console.log('[LVGLBridge] Drawing plain boxes, as there is no', path);
    return boxCanvas();
  }
  console.log('[LVGLBridge] Loading DLL:', path);
  try {
    searchForLibrariesIn(dir);
    const library = loadNativeLibrary(path);
    console.log('[LVGLBridge] DLL loaded successfully');
    return library;
  } catch (error) {
    console.error('[LVGLBridge] Failed to load DLL:', error);
    throw error;
  }
}

/** Windows looks for the libraries that a library needs along the PATH. */
function searchForLibrariesIn(dir: string): void {
  const path = process.env.PATH ?? '';
  if (!path.includes(dir)) process.env.PATH = `${dir}${delimiter}${path}`;
}
