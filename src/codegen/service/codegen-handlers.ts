/*
 * Answers the page's requests about generated code: generating, planning, previewing, reading
 * single files, saving custom code, watching it and estimating memory. A generation runs first,
 * then its events go to the page and its story to the log, and what is left becomes the answer.
 * Plans and previews build the same project as a dry run, so they show code without writing it.
 * Between calls the handlers keep the number of the last diff, the arrays of the last full preview
 * and the one watch on custom code. Long arrays are sent without their text, which the page
 * fetches by path.
 */
import { nowMs } from '../../base/clock.ts';
import { errorText } from '../../base/error-text.ts';
import type {
  ChangePlan,
  CodegenOperations,
  CodegenRequest,
  CodegenResult,
  GeneratedFile,
  RegenReport,
} from '../../bridge/codegen-operations.ts';
import type { LogLevel, LogMessage } from '../../bridge/log-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { changedOnDisk } from '../../bridge/project-operations.ts';
import { withBuiltColorDepth } from '../../model/project/built-color-depth.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { withFileLock } from '../../platform/files/file-lock.ts';
import { type LogWindow, pushLog } from '../../platform/log/push-log.ts';
import type { HostBridge } from '../../platform/server/host-bridge.ts';
import { resolveLvglProfile } from '../profiles.ts';
import { estimateGifMemory, readGifPixelBytes } from './advice/gif-memory.ts';
import { estimateScreenHeap } from './advice/heap-estimate.ts';
import { logGifWarning } from './advice/log-gif-warning.ts';
import { logHeapWarning } from './advice/log-heap-warning.ts';
import { keptFilesText, logHandEdits, logRegenReport } from './advice/log-regen-report.ts';
import { largestUnpackedImages } from './advice/unpacked-images.ts';
import { buildProject, type CodegenContext } from './build-project.ts';
import { withoutFonts } from './conversions.ts';
import { isEditedSince, readCodegenManifest } from './files/codegen-manifest.ts';
import { listCustomFiles, writeCustomFile } from './files/custom-files.ts';
import { buildDiffPayload } from './files/diff-payload.ts';
import { type HandEdits, pathsOf } from './files/hand-edit-backups.ts';
import {
  isArrayFile,
  isStorageExport,
  listGeneratedFontFiles,
  listStorageExportFiles,
  readGeneratedArrayFile,
  readStorageExportFile,
  withoutLongText,
} from './files/listed-files.ts';
import { watchCustomDir } from './files/watch-custom-dir.ts';
import { generate } from './generate.ts';
import { findOutputChanges } from './output-changes.ts';

export interface CodegenHandlersContext extends CodegenContext {
  readonly bridge: Pick<HostBridge, 'emit' | 'onPageGone'>;
  readonly window: LogWindow;
}

export function codegenHandlers(context: CodegenHandlersContext): Handlers<CodegenOperations> {
  const { bridge, window } = context;
  const watch = customCodeWatch(bridge);
  // Raised before use, so the first diff gets 1. Generations without a diff use up no number.
  let runCount = 0;
  /** Arrays that the page has heard of. They may not have been written yet. */
  let previewed:
    { readonly projectDir: string; readonly arrays: readonly GeneratedFile[] } | undefined;

  return {
    // The estimate has to use the depth that the code is built for. A design with 24 bits for LVGL
    // 8, for instance, is counted with 16.
    codegenCheckGifMemory: ({ project, projectDir }) =>
      checkMemory(withBuiltColorDepth(project), projectDir, window),

    async codegenGenerate(request) {
      const generation = await generate(context, request);
      // The diff goes out as an event and the hand edits to the log, so both are taken out before
      // the rest is returned as the answer.
      const { diffFiles, handEdits, ...answer } = generation;
      if (!answer.success) {
        // An empty error text also falls back to the fixed one, so the log line is never blank.
        log(window, 'error', { message: answer.error || 'codegen failed' });
        return answer;
      }
      const { files, imageVariantMacros } = answer;
      if (imageVariantMacros) bridge.emit('onImageVariantMacros', imageVariantMacros);
      if (diffFiles) {
        bridge.emit('onCodegenDiff', { id: ++runCount, generatedAt: nowMs(), files: diffFiles });
      }
      logGeneration(window, answer, handEdits);
      const { keptFiles = [] } = handEdits ?? {};
      // The project has old code among the new.
      if (keptFiles.length > 0) {
        // The other files are written by now and logged above, but the caller must not take this
        // for a complete generation.
        return { success: false, files: [], error: keptFilesText(keptFiles) };
      }
      // A picture of 20,000 characters, for example, leaves as empty content with a deferredSize
      // of 20,000.
      return { ...answer, files: files.map(withoutLongText) };
    },

    codegenPlanChanges: (request) => planChanges(context, request),

    async codegenPreview(request) {
      const { projectDir, previewOptions } = request;
      const files = await previewCode(context, request);
      const isArray = (file: GeneratedFile) => isArrayFile(file.relativePath);
      // The preview of a single screen doesn't replace the remembered arrays, as it needn't hold
      // all those that the page was told of before.
      if (!previewOptions?.screenName) previewed = { projectDir, arrays: files.filter(isArray) };
      return files.map((file) => (isArray(file) ? withoutLongText(file) : file));
    },

    codegenReadGeneratedFile(projectDir, path) {
      if (isStorageExport(path)) return readStorageExportFile(projectDir, path);
      // Arrays remembered for another project don't count, since the same path may hold another
      // picture there.
      const arrays = previewed?.projectDir === projectDir ? previewed.arrays : [];
      const array = arrays.find(({ relativePath }) => relativePath === path);
      // An empty content means that the text was deferred, as with large fonts listed from disk,
      // so it leads to the file just as an unknown path does.
      return array?.content || readGeneratedArrayFile(projectDir, path);
    },

    codegenReadCustomFiles: listCustomFiles,

    async codegenSaveCustomFile(request) {
      const answer = await writeCustomFile(request);
      const { relativePath: path } = request;
      if (answer.success) {
        const messageKey = 'logs.codegen.saveCustomFileSuccess';
        log(window, 'info', { messageKey, messageParams: { path } });
      } else if (answer.error !== changedOnDisk) {
        // A file that another program has changed gets no log line. The caller learns of it from
        // the answer and can ask again.
        const messageKey = 'logs.codegen.saveCustomFileFailed';
        log(window, 'error', { messageKey, messageParams: { path, detail: answer.error } });
      }
      return answer;
    },

    codegenWatchCustom(projectDir) {
      watch.start(projectDir);
      return { success: true };
    },
    codegenUnwatchCustom() {
      watch.end();
      return { success: true };
    },
  };
}

const log = (window: LogWindow, level: LogLevel, message: LogMessage) =>
  pushLog(window, level, 'codegen', message);

/** Tells the page of changes in the custom code, for one project at a time. */
function customCodeWatch(bridge: CodegenHandlersContext['bridge']) {
  let watched: { readonly projectDir: string; readonly end: () => void } | undefined;
  const end = () => {
    // May be called with no watch running, such as when the page goes after it has ended the watch
    // itself.
    watched?.end();
    watched = undefined;
  };
  bridge.onPageGone(end);
  return {
    start(projectDir: string) {
      // A second start for the same project keeps the running watch. Another one would send each
      // change twice.
      if (watched?.projectDir === projectDir) return;
      // The watch on the former project ends before the new one begins, so two never run together.
      end();
      const endWatch = watchCustomDir(projectDir, () => bridge.emit('onCustomFilesChanged'));
      watched = { projectDir, end: endWatch };
    },
    end,
  };
}

/** Warns when the screens need more memory than LVGL gets. */
async function checkMemory(project: ProjectDocument, projectDir: string, window: LogWindow) {
  const budgetKb = heapBudgetKb(project);
  // Read once and used for both estimates, so that they agree on the size of each GIF.
  const gifPixelBytes = await readGifPixelBytes(project, projectDir);
  // Without a warning the answer holds null, so the field is there in any case.
  const warning = estimateGifMemory(project, gifPixelBytes, budgetKb) ?? null;
  if (warning) logGifWarning(window, warning);
  const unpackedImages = await largestUnpackedImages(project, projectDir);
  const files = { gifPixelBytes, unpackedImages };
  const heapWarning = estimateScreenHeap(project, budgetKb, files) ?? null;
  if (heapWarning) logHeapWarning(window, heapWarning);
  return { warning, heapWarning };
}

/** What LVGL gets when the project says nothing else. */
function heapBudgetKb({ systemSettings, lvglVersion }: ProjectDocument): number {
  // The default of the LVGL version counts if the project has no system settings or no memory size
  // in them. A size of 0 would be taken as given.
  return systemSettings?.lvgl.memSizeKb ?? resolveLvglProfile(lvglVersion).profile.memory.defaultKb;
}

/** Tells the user what was generated, and what the code lacks of the design. */
function logGeneration(
  window: LogWindow,
  { files, fontErrors, imageErrors = [], warnings = [], report }: SuccessfulResult,
  handEdits: HandEdits | undefined,
): void {
  const problems: readonly LogMessage[] = [
    ...fontErrors.map((text) => ({ message: `font conversion failed: ${text}` })),
    ...imageErrors.map((text) => ({ message: `image storage: ${text}` })),
    ...warnings,
  ];
  for (const problem of problems) log(window, 'warn', problem);
  // If edited files were kept, the line on success is left out, and the one about the kept files
  // ends the log instead.
  if (!handEdits?.keptFiles.length) {
    // A second run that writes nothing reports 0 + 0 + 21 = 21 files. Without a report, as with
    // another output folder, the files of the answer are counted.
    const messageParams = { count: report ? countGenerated(report) : files.length };
    log(window, 'info', { messageKey: 'logs.codegen.generateSuccess', messageParams });
  }
  if (report) logRegenReport(window, report);
  // Comes last, so that the word on backups and kept files stands at the end of the log.
  if (handEdits) logHandEdits(window, handEdits);
}

type SuccessfulResult = Extract<CodegenResult, { readonly success: true }>;

/** The sum of the summary that is shown below it. The user's own code isn't generated. */
const countGenerated = ({ created, updated, unchanged }: RegenReport): number =>
  created.length + updated.length + unchanged;

/** What the next generation would do to the project. */
async function planChanges(context: CodegenContext, request: CodegenRequest): Promise<ChangePlan> {
  const { projectDir } = request;
  try {
    // Held from the build to the comparison, so that no other holder of this lock changes the
    // project in between.
    return await withFileLock(projectDir, async () => {
      const built = await buildProject(context, request, { isDryRun: true });
      const manifest = readCodegenManifest(projectDir);
      const changes = await findOutputChanges(built, projectDir, manifest);
      // Asks only about files that would change. An edited file that the generation leaves alone
      // isn't named.
      const edited = changes.filter((change) => isEditedSince(manifest, change));
      return {
        success: true,
        files: buildDiffPayload(changes),
        modifiedByUser: pathsOf(edited),
      };
    });
  } catch (error) {
    // A design that can't be built, for instance because of clashing names, gives an answer with
    // the reason instead of an exception.
    return { success: false, files: [], modifiedByUser: [], error: errorText(error) };
  }
}

/** The code of a design for the user to read. Nothing is written. */
async function previewCode(
  context: CodegenContext,
  request: CodegenRequest,
): Promise<readonly GeneratedFile[]> {
  const { projectDir, previewOptions: { skipFonts = false, screenName } = {} } = request;
  // Replaces the converter for this build alone. The context that the other handlers share stays
  // as it is.
  const convertFonts = skipFonts ? withoutFonts : context.convertFonts;
  const { generatedFiles, customFiles } = await buildProject(
    { ...context, convertFonts },
    request,
    { isDryRun: true, screenName },
  );
  const files = [...generatedFiles, ...customFiles];
  // Leaves out the storage exports along with the fonts.
  if (skipFonts) return files;
  // These are listed from the project folder as they lie there, and not made from the design, so
  // they can be older than the code before them.
  return [
    ...files,
    ...(await listGeneratedFontFiles(projectDir)),
    ...(await listStorageExportFiles(projectDir)),
  ];
}
