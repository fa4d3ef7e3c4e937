import type { CompilerDiagnostic, CompileResult } from '../../bridge/build-operations.ts';
import type {
  CodegenResult,
  GifMemoryWarning,
  HeapWarning,
} from '../../bridge/codegen-operations.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { LogMessage } from '../../bridge/log-operations.ts';
import type { Screen } from '../../model/project/screen.ts';
import { tFor } from '../i18n/texts.ts';

// What a build has come to, as AI clients read it.

/** The steps that were taken. The last of them failed, or the build is finished. */
export interface BuildReport {
  readonly warnings: readonly object[];
  readonly codegen?: CodegenResult;
  readonly compile?: CompileResult;
  readonly simulation?: HostResult;
}

export function describeBuild(
  { warnings, codegen, compile, simulation }: BuildReport,
  projectDir: string,
  listsFiles: boolean,
) {
  const steps = {
    warnings: codegen?.success ? [...warnings, ...describeGaps(codegen)] : warnings,
    ...(codegen && { codegen: describeCodegen(codegen, listsFiles) }),
    ...(compile && { compile: describeCompile(compile, projectDir) }),
    ...(simulation && { simulation: describeSimulation(simulation) }),
  };
  const failed = (failedStep: string, next: string) => ({
    status: 'failed',
    ...steps,
    failedStep,
    next,
  });
  if (!codegen?.success) {
    return failed('codegen', 'Code generation failed. See codegen.error for the reason.');
  }
  if (compile && !compile.success) {
    return failed(
      'compile',
      'Fix the first error first; later ones often follow from it. originHints says where each file comes from.',
    );
  }
  if (simulation && !simulation.success) {
    return failed(
      'simulation',
      'The build succeeded but the simulator did not start. See simulation.error.',
    );
  }
  return {
    status: 'succeeded',
    ...steps,
    ...(simulation && {
      next: 'The simulator is running in its own window and the editor is locked. Call simulation_stop before editing.',
    }),
  };
}

/** A build succeeds without an image that can't be read, and without letters that no font has. */
function describeGaps({ imageErrors = [], warnings = [] }: CodegenResult & { success: true }) {
  return [...imageErrors, ...warnings.map(inEnglish)].map((message) => ({
    kind: 'left-out',
    message,
  }));
}

/** For clients, whatever the user's language is. */
export const inEnglish = ({ messageKey, messageParams, message = '' }: LogMessage): string =>
  messageKey ? t(messageKey, { ...messageParams, defaultValue: messageKey }) : message;

const t = tFor('en-US');

const listedFiles = 50;

function describeCodegen(answer: CodegenResult, listsFiles: boolean) {
  if (!answer.success) {
    const error = answer.error || 'Code generation failed.';
    return { ok: false, fileCount: 0, fontErrors: [], error };
  }
  const files = answer.files.map(({ relativePath }) => relativePath);
  const omitted = files.length - listedFiles;
  return {
    ok: true,
    fileCount: files.length,
    ...(listsFiles && {
      files: files.slice(0, listedFiles),
      ...(omitted > 0 && { filesOmitted: omitted }),
    }),
    fontErrors: answer.fontErrors,
  };
}

const listedDiagnostics = 40;

function describeCompile({ success, errors, output, error }: CompileResult, projectDir: string) {
  const isError = ({ type }: CompilerDiagnostic) => type === 'error';
  const ordered = [...errors.filter(isError), ...errors.filter((each) => !isError(each))];
  const omitted = ordered.length - listedDiagnostics;
  const diagnostics = ordered.slice(0, listedDiagnostics).map((diagnostic) => {
    const { file, line, column, type, message } = diagnostic;
    const { origin, projectPath } = originOf(file, projectDir);
    return { file, ...(projectPath && { projectPath }), line, column, type, message, origin };
  });
  const origins = new Set(diagnostics.map(({ origin }) => origin));
  return {
    ok: success,
    errorCount: errors.filter(isError).length,
    warningCount: errors.filter((each) => !isError(each)).length,
    diagnostics,
    ...(omitted > 0 && { omittedDiagnostics: omitted }),
    ...(success && output.includes('no work to do') && { note: nothingCompiled }),
    originHints: Object.fromEntries([...origins].map((origin) => [origin, originHints[origin]])),
    outputTail: tailOf(output),
    ...(!success && { error: error || 'Build failed.' }),
  };
}

const nothingCompiled =
  'Nothing had changed, so nothing was compiled: warnings of earlier builds are not repeated here.';

const originHints = {
  generated:
    'Regenerated on every build, so never edit these files. Read the lines around the error with file_read (path = projectPath), then fix the cause in the design (widget properties, events, resources) and build again.',
  custom:
    'User-written code in custom/ (never regenerated). Read the lines around the error with file_read (path = projectPath; note its contentHash). If you have custom_code_write, fix the cause with the smallest change (replace_lines, expectedHash = that contentHash); otherwise, if you can edit files yourself, fix the cause at this file and line and build again, or report the file, line and message to the user.',
  simulator:
    'Simulator build configuration, not user code. Report it to the user together with compile.outputTail.',
  other:
    'Not a project source file (for example LVGL itself). Usually a consequence of an earlier error in generated/ or custom/ code, so fix the first error first.',
} as const;

type Origin = keyof typeof originHints;

interface FileOrigin {
  readonly origin: Origin;
  readonly projectPath?: string;
}

/** The compiler names files as it sees them from its own folder. */
function originOf(file: string, projectDir: string): FileOrigin {
  // The project may have been closed while it was built.
  if (!projectDir) return { origin: 'other' };
  const isAbsolute = /^([A-Za-z]:)?[/\\]/.test(file);
  const path = plainPath(isAbsolute ? file : `${projectDir}/simulator/build/${file}`);
  const folder = `${plainPath(projectDir)}/`;
  if (!path.toLowerCase().startsWith(folder.toLowerCase())) return { origin: 'other' };
  const projectPath = path.slice(folder.length);
  const [top = ''] = projectPath.toLowerCase().split('/');
  return { origin: isOrigin(top) ? top : 'other', projectPath };
}

const isOrigin = (name: string): name is Origin => Object.hasOwn(originHints, name);

function plainPath(path: string): string {
  const segments: string[] = [];
  for (const segment of path.replaceAll('\\', '/').split('/')) {
    const isRoot = segments.length === 1 && /^([A-Za-z]:)?$/.test(segments[0] ?? '');
    if (segment === '..') {
      if (!isRoot) segments.pop();
    } else if (segment !== '.' && (segment !== '' || segments.length === 0)) {
      segments.push(segment);
    }
  }
  return segments.join('/');
}

const tailLines = 40;
const tailChars = 4000;

function tailOf(output: string): string {
  const plain = output.replaceAll(/\u001b\[[\d;]*m|\r/g, '').trimEnd();
  const tail = plain.split('\n').slice(-tailLines).join('\n');
  return tail.length > tailChars ? `…${tail.slice(-tailChars)}` : tail;
}

const describeSimulation = (answer: HostResult) =>
  answer.success
    ? { ok: true }
    : { ok: false, error: answer.error || 'Failed to start the simulation.' };

export function describeGifMemory(details: GifMemoryWarning) {
  const { requiredKb, budgetKb, widgets } = details;
  const names = widgets.map(({ screenName, widgetVarName }) => `${screenName}.${widgetVarName}`);
  return {
    kind: 'gif-memory',
    message: `Estimated lv_gif decode memory is ${requiredKb} KB but LV_MEM_SIZE is ${budgetKb} KB. The simulator or device may run out of memory. Widgets: ${names.join(', ')}.`,
    details,
  };
}

/** Clients that create a screen for each page easily forget the one that was there. */
export function describeEmptyStart([first, ...others]: readonly Screen[]) {
  const isEmpty = ({ widgets, backgroundImage }: Screen) =>
    widgets.length === 0 && !backgroundImage;
  if (!first || !isEmpty(first) || others.every(isEmpty)) return undefined;
  return {
    kind: 'empty-start',
    message: `The product starts with its first screen, "${first.name}", which is empty. Delete it with screen_delete, or build the start screen there.`,
  };
}

export function describeHeapMemory(details: HeapWarning) {
  const { requiredKb, budgetKb, strategy } = details;
  const need =
    strategy === 'resource'
      ? `Estimated LVGL heap peak is ${requiredKb} KB when switching screens (Resource First: the old and new screen coexist)`
      : `Estimated LVGL heap usage is ${requiredKb} KB`;
  return {
    kind: 'heap-memory',
    message: `${need}, at least 80% of LV_MEM_SIZE (${budgetKb} KB). Consider fewer widgets or a larger LV_MEM_SIZE.`,
    details,
  };
}
