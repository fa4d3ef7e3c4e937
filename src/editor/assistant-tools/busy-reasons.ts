import type { ToolError } from '../../bridge/mcp-operations.ts';

const retrySoon = 'Retry in a few seconds.';

/** What keeps an assistant from editing beside the user. */
const busyReasons = {
  dragging: { what: 'the user is dragging something', hint: retrySoon },
  typing: { what: 'the user is typing in a text field', hint: retrySoon },
  dialog: {
    what: 'a dialog is open',
    hint: 'You cannot click a dialog. Ask the user to close it, then retry.',
  },
  menu: {
    what: 'a menu or dropdown is open',
    hint: 'Retry in a few seconds; if it stays busy, ask the user to close the open menu.',
  },
  build: {
    what: 'a build is running',
    hint: 'Wait for the build to finish (call the build tool again to wait for it), then retry.',
  },
  simulation: {
    what: 'the simulator is running and the editor is locked',
    hint: 'Call simulation_stop, then retry.',
  },
} as const;

export type BusyReason = keyof typeof busyReasons;

/** The reason may have gone when it is asked for. `dialog`: the title of the one that is open. */
export function busyError(reason: BusyReason | undefined, dialog?: string): ToolError {
  if (!reason) {
    return {
      code: 'busy',
      message:
        'The editor is busy: the user is dragging, typing, has a dialog or menu open, a build is running, or the simulator is running.',
      hint: 'Retry shortly. If the simulator is running it stays locked until you call simulation_stop.',
    };
  }
  const { what, hint } = busyReasons[reason];
  return {
    code: 'busy',
    message: `The editor is busy: ${what}.`,
    hint,
    details: { reason, ...(dialog && { dialog }) },
  };
}
