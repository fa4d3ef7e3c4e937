/*
 * Brings an image or a font from the user's disk into the project. Both imports take the same
 * steps: validate the source file, make sure that the project has a folder, look at the abort
 * signal, copy, and register the copy with the page. Images are copied by the function in the
 * context and fonts by importFont; pathOfCopy turns either result into a relative path or a
 * refusal. Once the copy exists the import counts as done, even when the page can't list it.
 */
import { readFile } from 'node:fs/promises';
import type { ResourceImportResult } from '../../bridge/image-operations.ts';
import { importFont } from '../../resources/fonts/project/import-font.ts';
import { readImageSize } from '../../resources/images/decode/read-image-size.ts';
import { refusal, type ToolResult } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import type { HostToolContext } from './host-tool-handlers.ts';
import { fontFiles, imageFiles, type ImportSource, validateImportSource } from './import-source.ts';

type AssetContext = Pick<HostToolContext, 'getProjectDir' | 'askPage'>;

export async function imageImport(
  context: AssetContext & Pick<HostToolContext, 'importImage'>,
  { sourcePath, targetFolder = '', overwrite }: ArgsOf<'image_import'>,
  signal: AbortSignal,
): Promise<ToolResult> {
  // The source is checked before the project folder, so a bad path is reported first even when the
  // project is unsaved.
  const source = await validateImportSource(sourcePath, imageFiles);
  const projectDir = savedProjectDir(context);
  // Nothing has been written so far. After this the signal isn't read again, so a finished copy
  // also gets registered.
  signal.throwIfAborted();
  const copied = await context.importImage({
    projectDir,
    sourcePath: source.path,
    targetFolder,
    overwrite,
  });
  // Throws on a conflict or a failure, so nothing below runs without a copy in the project.
  const relativePath = pathOfCopy(copied, source, 'image', otherFolder);
  // Widgets that show it whole are as large.
  const size = await readImageSize(await readFile(source.path)).catch(() => undefined);
  // The size in pixels is an extra: when readImageSize rejects, size is undefined and the answer
  // just has no width and height.
  return register(context, source, {
    kind: 'image',
    relativePath,
    ...(size && { pixels: { width: size.width, height: size.height } }),
    next: 'Use relativePath as the value of an image property (see widget_catalog for which properties take an image).',
  });
}

const otherFolder =
  'Set overwrite to true to replace it (widgets using it will change), or put the new image in another targetFolder.';

export async function fontImport(
  context: AssetContext,
  { sourcePath, overwrite }: ArgsOf<'font_import'>,
  signal: AbortSignal,
): Promise<ToolResult> {
  const source = await validateImportSource(sourcePath, fontFiles);
  const projectDir = savedProjectDir(context);
  signal.throwIfAborted();
  // Uses the normalized path from the validation, not the text that the client sent.
  const copied = await importFont({ projectDir, sourcePath: source.path, overwrite });
  const relativePath = pathOfCopy(copied, source, 'font', otherName);
  return register(context, source, {
    kind: 'font',
    relativePath,
    next: 'Use relativePath as the fontFile of a typography with typography_set.',
    warnings: [
      'Check the font license: embedding a font in firmware needs a license that allows it. Tell the user to confirm this.',
    ],
  });
}

const otherName = 'Set overwrite to true to replace it, or rename the source file first.';

/**
 * Also guards the image settings tool. An empty folder counts as unsaved just like undefined, so
 * callers get a string they can use without a test of their own.
 */
export function savedProjectDir({ getProjectDir }: Pick<AssetContext, 'getProjectDir'>): string {
  const projectDir = getProjectDir();
  if (projectDir) return projectDir;
  throw refusal(
    'precondition-failed',
    'The project has not been saved to disk yet.',
    'Ask the user to save the project once (Ctrl+S), then retry.',
  );
}

/**
 * Sorts the three outcomes of a copy. A conflict is something the client can resolve, so it is a
 * failed precondition with a hint; any other error is internal.
 */
function pathOfCopy(
  copied: ResourceImportResult,
  { fileName }: ImportSource,
  label: 'image' | 'font',
  hint: string,
): string {
  if (copied.success) return copied.relativePath;
  if ('conflict' in copied) {
    const message = `A ${label} named "${fileName}" already exists in the project with different content.`;
    throw refusal('precondition-failed', message, hint);
  }
  // The cause goes into the details, and the message stays general.
  const details = { reason: copied.error };
  throw refusal('internal', `Importing the ${label} failed.`, undefined, details);
}

interface Copied {
  readonly kind: 'image' | 'font';
  readonly relativePath: string;
  /**
   * Spread into the answer as width and height; fonts leave it out.
   */
  readonly pixels?: { readonly width: number; readonly height: number };
  readonly next: string;
  readonly warnings?: readonly string[];
}

/** The page puts the copy on its list. The file is there all the same when it can't. */
async function register(
  { askPage }: AssetContext,
  { sizeBytes, extension: format }: ImportSource,
  { kind, relativePath, pixels, next, warnings = [] }: Copied,
): Promise<ToolResult> {
  const answer = await askPage('asset_register', { kind, path: relativePath });
  // A refusal by the page turns into one more warning: with the font's license warning that makes
  // two. The result stays ok, and registered tells the client which case it was.
  const all = answer.ok ? warnings : [...warnings, notListed(answer.error.message)];
  return {
    ok: true,
    data: {
      relativePath,
      sizeBytes,
      format,
      ...pixels,
      registered: answer.ok,
      next,
      ...(all.length > 0 && { warnings: all }),
    },
  };
}

const notListed = (reason: string) =>
  `The file was copied into the project but could not be added to the resource list: ${reason}`;
