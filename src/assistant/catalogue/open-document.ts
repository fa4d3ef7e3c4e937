import type { EditorNews, OpenDocument, ToolError } from '../../bridge/mcp-operations.ts';
import { toolError } from '../../bridge/tool-exception.ts';
import type { ToolSpec } from './tool-spec.ts';

// The editor shows one screen at a time, and the user and every client can open another one.

interface Look extends EditorNews {
  /** Why the call may not run. Made once more, it may: by then the caller knows. */
  readonly refusal?: ToolError;
}

/** Compares what a caller may take for open with what is open now. */
export function lookAround(
  { permission, worksIn }: Pick<ToolSpec, 'permission' | 'worksIn'>,
  meant: readonly OpenDocument[] = [],
  open: OpenDocument | undefined,
): Look {
  if (!open) return {};
  if (meant.length === 0 || permission === 'read') return { told: open };
  const isSame = worksIn === 'document' ? isSameDocument : isSameProject;
  const other = worksIn ? meant.findLastIndex((document) => !isSame(document, open)) : -1;
  const known = meant[other];
  if (!known) return {};
  const isBack = meant.slice(0, other).some((document) => isSame(document, open));
  return { refusal: openedMeanwhile(known, open, isBack), told: open };
}

export function isSameDocument(a: OpenDocument, b: OpenDocument): boolean {
  return isSameProject(a, b) && a.kind === b.kind && a.id === b.id;
}

/** One that was saved under another name is the same, and so is one that was opened again. */
export function isSameProject({ project: a }: OpenDocument, { project: b }: OpenDocument): boolean {
  return a.session === b.session || (a.filePath !== undefined && a.filePath === b.filePath);
}

function openedMeanwhile(known: OpenDocument, open: OpenDocument, isBack: boolean): ToolError {
  const { kind, id, name, project } = open;
  const back = known.kind === 'screen' ? 'screen_set_active' : 'component_open';
  return toolError(
    'precondition-failed',
    `${describeMove(known, open, isBack)} Nothing was done.`,
    isSameProject(known, open)
      ? `Go back with ${back}, or make the same call again to work on what is open now. Before that, other edits are refused too.`
      : `${askForProject} To work on this one, make the same call again. Before that, others are refused too.`,
    { open: { project: project.name, [kind]: { id, name } } },
  );
}

const askForProject = 'Ask the user which project you are to work on.';

/** For a caller that reads what is open. */
export function adviseOnMove(known: OpenDocument, open: OpenDocument): string {
  const advice = isSameProject(known, open)
    ? 'Open the one that you mean before you edit.'
    : askForProject;
  return `${describeMove(known, open)} ${advice}`;
}

/** For the caller, and for the user's log. */
function describeMove(known: OpenDocument, open: OpenDocument, isBack = false): string {
  const [before, now] = isSameProject(known, open)
    ? [known, open].map(({ kind, name }) => `${kind} "${name}"`)
    : [known, open].map(({ project }) => `project "${project.name}"`);
  return isBack
    ? `The user or another client has gone back from ${before} to ${now}.`
    : `The user or another client has opened ${now} in place of ${before}.`;
}
