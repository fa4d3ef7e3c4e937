import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import { memberIdName } from '../../model/object-ids/ui-id-names.ts';
import { componentInstanceType, type WidgetNode } from '../../model/widgets/widget-node.ts';
import { namesInCode } from '../state/own-files.ts';

// Where a widget is found in the generated code, and how C code reaches it.

export interface CodeLocation {
  readonly relativePath: string;
  /** Counted from 1. */
  readonly line: number;
  /** The last one. Absent for a single line. */
  readonly endLine?: number;
  /** The name of the function. */
  readonly label?: string;
}

export interface WidgetCodeLocations {
  /** The lines that create the widget. */
  readonly definition?: CodeLocation;
  readonly callbacks: readonly CodeLocation[];
  /** Lines of the user's own files. */
  readonly references: readonly CodeLocation[];
}

export interface WidgetCodeRequest {
  readonly files: readonly GeneratedFile[];
  readonly screenName: string;
  readonly widget: Pick<WidgetNode, 'varName'>;
}

export interface AccessedWidget {
  readonly screenName: string;
  readonly widget: Pick<WidgetNode, 'varName' | 'type'>;
}

export function accessExpressions({ screenName, widget }: AccessedWidget): {
  inScreen: string;
  global: string;
} {
  // The struct of a component instance holds the objects inside it as well.
  const member = `${widget.varName}${widget.type === componentInstanceType ? '.obj' : ''}`;
  return {
    inScreen: `scr->${member}`,
    global: `${screenName}_get(&ui_manager)->${member}`,
  };
}

export function locateWidgetCode({
  files,
  screenName,
  widget: { varName },
}: WidgetCodeRequest): WidgetCodeLocations {
  const findScreenFile = (ending: string) =>
    files.find(
      ({ relativePath }) =>
        relativePath.startsWith('generated/screens/') &&
        relativePath.endsWith(`/${screenName}${ending}`),
    );
  const screenFile = findScreenFile('.c');
  const eventFile = findScreenFile('_event.c');
  return {
    definition: screenFile && findCreation(screenFile, varName),
    callbacks: eventFile ? findEventCallbacks(eventFile, varName) : [],
    references: findReferences(files, screenName, varName),
  };
}

/** From the call that creates the widget to the one that creates the next. */
function findCreation(file: GeneratedFile, varName: string): CodeLocation | undefined {
  const lines = file.content.split('\n');
  const created = lines.map(createdWidget);
  const start = created.indexOf(varName);
  if (start < 0) return undefined;
  const isEnd = (line: string, index: number) => {
    const name = created[index];
    const isOther = name !== undefined && !name.startsWith(`${varName}_`);
    return index > start && (line.startsWith('}') || isOther);
  };
  const next = lines.findIndex(isEnd);
  const block = lines.slice(start, next < 0 ? undefined : next);
  const lastUsed = block.findLastIndex((line) => line.trim() !== '');
  return { relativePath: file.relativePath, line: start + 1, endLine: start + lastUsed + 1 };
}

/** "scr->ok = lv_btn_create(…" or, for a component instance, "ui_comp_card_create(…, &scr->ok)". */
function createdWidget(line: string): string | undefined {
  const [, widget, instance] =
    /^[ \t]*(?:scr->(\w+)\s*=\s*[A-Za-z_]\w*\s*\(|ui_comp_\w+\(.*,\s*&scr->(\w+)\s*\))/.exec(
      line,
    ) ?? [];
  return widget ?? instance;
}

/**
 * The functions that the event file registers for the widget. Those with its actions come before
 * the one that only tells the event hook.
 */
function findEventCallbacks(
  { relativePath, content }: GeneratedFile,
  varName: string,
): readonly CodeLocation[] {
  const lines = content.split('\n');
  const registrations = content.matchAll(
    /lv_obj_add_event_cb\(\s*scr->(\w+)(?:\.\w+)?\s*,\s*([A-Za-z_]\w*)\s*,/g,
  );
  const names = [...registrations].filter(([, name]) => name === varName).map(([, , name]) => name);
  const isNotifier = (name = '') => Number(name.endsWith('_app_cb'));
  const ordered = [...new Set(names)].toSorted((a, b) => isNotifier(a) - isNotifier(b));
  return ordered.flatMap((label = '') => {
    const head = new RegExp(`^[A-Za-z_][\\w \\t*]*\\b${label}\\s*\\(`);
    const start = lines.findIndex((line) => head.test(line) && !line.trimEnd().endsWith(';'));
    if (start < 0) return [];
    const end = lines.findIndex((line, index) => index > start && line.startsWith('}'));
    return [{ relativePath, line: start + 1, endLine: (end < 0 ? start : end) + 1, label }];
  });
}

const referenceLimit = 50;

/** Lines of the user's own files that name a widget: "scr->ok", "ui->main.ok" or "ID_main_ok". */
function findReferences(
  files: readonly GeneratedFile[],
  screenName: string,
  varName: string,
): readonly CodeLocation[] {
  const names = new Set([
    `->${varName}`,
    `${screenName}.${varName}`,
    memberIdName(screenName, varName),
  ]);
  // IDs have the name without this.
  const rest = varName.replace(/^ui_/, '');
  const own = files.filter(
    ({ relativePath, content }) => relativePath.startsWith('custom/') && content.includes(rest),
  );
  const references = own.flatMap(({ relativePath, content }) =>
    content.split('\n').flatMap((line, index) => {
      const isUsed = namesInCode(line).some((name) => names.has(name));
      return isUsed ? { relativePath, line: index + 1 } : [];
    }),
  );
  return references.slice(0, referenceLimit);
}
