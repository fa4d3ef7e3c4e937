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
  { permission, worksIn, widgetsIn }: Pick<ToolSpec, 'permission' | 'worksIn' | 'widgetsIn'>,
  args: object,
  meant: readonly OpenDocument[] | undefined,
  open: OpenDocument | undefined,
): Look {
  if (!open || !meant || permission === 'read') return { told: open };
  if (worksIn && meant.length === 0) return { told: open, refusal: notSeenYet(open) };
  const isInDocument = worksIn === 'document' || (widgetsIn && Object.hasOwn(args, widgetsIn));
  const isSame = isInDocument ? isSameDocument : isSameProject;
  const missed = worksIn && meant.find((document) => !isSame(document, open));
  return missed ? { told: open, refusal: openedMeanwhile(missed, open) } : {};
}

export function isSameDocument(a: OpenDocument, b: OpenDocument): boolean {
  return isSameProject(a, b) && a.kind === b.kind && a.id === b.id;
}

/** One that was saved under another name is the same, and so is one that was opened again. */
export function isSameProject({ project: a }: OpenDocument, { project: b }: OpenDocument): boolean {
  return a.session === b.session || (a.filePath !== undefined && a.filePath === b.filePath);
}

/** A client may have been at work before the application was started anew. */
function notSeenYet({ kind, id, name, project }: OpenDocument): ToolError {
  return toolError(
    'precondition-failed',
    `You have not looked yet at what is open: ${kind} "${name}" of project "${project.name}". Nothing was done.`,
    'To work on it, make the same call again. Otherwise open the one that you mean.',
    { open: { project: project.name, [kind]: { id, name } } },
  );
}

function openedMeanwhile(known: OpenDocument, open: OpenDocument): ToolError {
  const { kind, id, name, project } = open;
  const back = known.kind === 'screen' ? 'screen_set_active' : 'component_open';
  return toolError(
    'precondition-failed',
    `${describeMove(known, open)} Nothing was done.`,
    isSameProject(known, open)
      ? `Go back with ${back}, or make the same call again to work on what is open now. Before that, other edits are refused too.`
      : `${askForProject} To work on this one, make the same call again. Before that, others are refused too.`,
    { open: { project: project.name, [kind]: { id, name } } },
  );
}

const askForProject = 'Ask the user which project you are to work on.';

/** For a caller that reads what is open. Absent while nothing else is meant. */
export function adviseOnMove(
  meant: readonly OpenDocument[],
  open: OpenDocument,
): string | undefined {
  const missed = meant.find((document) => !isSameDocument(document, open));
  if (!missed) return undefined;
  const advice = isSameProject(missed, open)
    ? 'Open the one that you mean before you edit.'
    : askForProject;
  return `${describeMove(missed, open)} ${advice}`;
}

/** For the caller, and for the user's log. */
function describeMove(before: OpenDocument, now: OpenDocument): string {
  const describe = ({ kind, name, project }: OpenDocument) => {
    const document = `${kind} "${name}"`;
    if (isSameProject(before, now)) return document;
    // Two projects can have one name.
    const file = project.filePath ? ` (${project.filePath})` : '';
    return `${document} of project "${project.name}"${file}`;
  };
  return `The user or another client has opened ${describe(now)} in place of ${describe(before)}.`;
}
