import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import { diffLines } from '../../model/code/line-diff.ts';

/** The files that are open in the code view. */
export interface CodeTabs {
  readonly tabs: readonly CodeTab[];
  /** The tab in front. Null while there is none. */
  readonly activePath: string | null;
}

export interface CodeTab extends Omit<GeneratedFile, 'content'> {
  /** What the user sees and types. Its line ends are LF, as a text field makes them. */
  readonly content: string;
  /** The text on disk. Absent for a file that is no longer there. */
  readonly baseline?: string;
  /** The text on disk that the user's own began with. What stands there besides is somebody else's. */
  readonly typedOver?: string;
  /** What the file has in place of LF, and where that differs, what each line of `baseline` has. */
  readonly lineEnd: string;
  readonly lineEnds?: readonly string[];
  /** Shown although it is large. */
  readonly isForcedOpen?: boolean;
}

export type CodeTabsEvent =
  | { readonly type: 'open'; readonly file: GeneratedFile }
  | { readonly type: 'select' | 'close' | 'closeOthers' | 'closeToLeft'; readonly path: string }
  | { readonly type: 'closeAll' }
  | { readonly type: 'edit'; readonly path: string; readonly text: string }
  /** What was typed meanwhile stays unsaved. */
  | { readonly type: 'saved'; readonly path: string; readonly text: string }
  /** What was open and unsaved when the editor ended unexpectedly. */
  | { readonly type: 'restore'; readonly tabs: readonly CodeTab[] }
  /** A large file was read after all. */
  | { readonly type: 'forceOpen'; readonly path: string; readonly content: string }
  /** The code was made anew. `asked` are the tabs of the moment at which the host began. */
  | {
      readonly type: 'refresh';
      readonly files: readonly GeneratedFile[];
      readonly asked: CodeTabs;
    };

/** Longer texts, such as images as C arrays, are shown on demand, and then in one colour. */
const codeViewLargeFileLimit = 512 * 1024;

/**
 * The tabs of a project whose code nobody has looked at. When the user closes all tabs, it's
 * another record.
 */
export const noCodeTabs: CodeTabs = { tabs: [], activePath: null };

/** All that can happen to the tabs. Nothing takes unsaved text from them but closing them. */
export function reduceCodeTabs(state: CodeTabs, event: CodeTabsEvent): CodeTabs {
  const { tabs, activePath } = state;
  const place = 'path' in event ? tabs.findIndex(isAt(event.path)) : -1;
  switch (event.type) {
    case 'open': {
      const { relativePath } = event.file;
      const isOpen = tabs.some(isAt(relativePath));
      return {
        tabs: isOpen ? tabs : [...tabs, toCodeTab(event.file)],
        activePath: relativePath,
      };
    }
    case 'select':
      return place < 0 ? state : { tabs, activePath: event.path };
    case 'close': {
      const left = tabs.filter((tab) => !isAt(event.path)(tab));
      const neighbour = left[place] ?? left.at(-1);
      return activePath === event.path
        ? { tabs: left, activePath: neighbour?.relativePath ?? null }
        : { tabs: left, activePath };
    }
    case 'closeOthers':
      return place < 0 ? state : { tabs: tabs.filter(isAt(event.path)), activePath: event.path };
    case 'closeToLeft':
      return place <= 0 ? state : withTabs(state, tabs.slice(place), event.path);
    case 'closeAll':
      return { ...noCodeTabs };
    case 'edit':
      return changeTab(state, event.path, (tab) => ({ ...tab, content: event.text }));
    case 'saved':
      return changeTab(state, event.path, (tab) => ({
        ...tab,
        ...textOf(fileTextOf({ ...tab, content: event.text })),
        content: tab.content,
      }));
    case 'restore':
      return withTabs(noCodeTabs, event.tabs);
    case 'forceOpen':
      return changeTab(state, event.path, (tab) => ({
        ...tab,
        deferredSize: undefined,
        ...textOf(event.content),
        isForcedOpen: true,
      }));
    case 'refresh':
      return withTabs(
        state,
        tabs.flatMap((tab) => refreshed(tab, event.files, event.asked) ?? []),
      );
  }
}

function toCodeTab(file: GeneratedFile): CodeTab {
  return { ...file, ...textOf(file.content) };
}

/** What belongs to the user can be edited. The rest is written anew by each generation. */
export function isEditable({ relativePath, binary }: Omit<GeneratedFile, 'content'>): boolean {
  return isCustomPath(relativePath) && !binary;
}

/** Whether the text of a file only comes on demand. */
export function isLargeCode({ deferredSize, content }: GeneratedFile): boolean {
  return (deferredSize ?? content.length) > codeViewLargeFileLimit;
}

function isCustomPath(path: string): boolean {
  return /^custom([/\\]|$)/.test(path);
}

export function isUnsaved(tab: CodeTab): boolean {
  return isEditable(tab) && tab.content !== tab.baseline;
}

/** The text as it is written to the file. Each line keeps its end. */
export function fileTextOf({ content, baseline = '', lineEnd, lineEnds }: CodeTab): string {
  if (!lineEnds) return lineEnd === '\n' ? content : content.replaceAll('\n', lineEnd);
  const ends = diffLines(baseline, content).flatMap(({ left, right }) =>
    right ? (left && lineEnds[left.no - 1]) || lineEnd : [],
  );
  let line = 0;
  return content.replace(/\n/g, () => ends[line++] ?? lineEnd);
}

const isAt =
  (path: string) =>
  ({ relativePath }: CodeTab): boolean =>
    relativePath === path;

type DiskText = 'content' | 'baseline' | 'typedOver' | 'lineEnd' | 'lineEnds';

function textOf(text: string): Pick<CodeTab, DiskText> {
  const [lineEnd = text.includes('\r') ? '\r' : '\n'] = /\r?\n/.exec(text) ?? [];
  const content = text.replace(/\r\n?/g, '\n');
  const isMixed = content.replaceAll('\n', lineEnd) !== text;
  // A CR that stands alone would be one line end with the LF of an empty line below it.
  const lineEnds = isMixed
    ? text.match(/\r\n?|\n/g)?.map((end) => (end === '\r' ? lineEnd : end))
    : undefined;
  return { content, baseline: content, typedOver: content, lineEnd, lineEnds };
}

/** Puts other tabs in place. When the one in front has gone, `next` comes there. */
function withTabs(
  { activePath }: CodeTabs,
  tabs: readonly CodeTab[],
  next = tabs[0]?.relativePath ?? null,
): CodeTabs {
  return { tabs, activePath: tabs.some(isAt(activePath ?? '')) ? activePath : next };
}

function changeTab(state: CodeTabs, path: string, change: (tab: CodeTab) => CodeTab): CodeTabs {
  return { ...state, tabs: state.tabs.map((tab) => (isAt(path)(tab) ? change(tab) : tab)) };
}

function refreshed(
  tab: CodeTab,
  files: readonly GeneratedFile[],
  asked: CodeTabs,
): CodeTab | undefined {
  // It was saved after the host had begun to read, so the host's text may be the one before.
  const before = asked.tabs.find(isAt(tab.relativePath));
  if (before && before.baseline !== tab.baseline) return tab;
  const file = files.find(({ relativePath }) => relativePath === tab.relativePath);
  if (!isUnsaved(tab)) {
    if (tab.isForcedOpen && file?.deferredSize !== undefined) {
      // A small one is soon read anew. The user sees its old text until then.
      return isLargeCode(file) ? tab : { ...tab, deferredSize: file.deferredSize };
    }
    return file && { ...toCodeTab(file), isForcedOpen: tab.isForcedOpen };
  }
  const { baseline, lineEnd, lineEnds } = file && !file.binary ? textOf(file.content) : tab;
  const typedOver = baseline === tab.content ? baseline : tab.typedOver;
  return { ...tab, baseline: file && baseline, typedOver, lineEnd, lineEnds };
}
