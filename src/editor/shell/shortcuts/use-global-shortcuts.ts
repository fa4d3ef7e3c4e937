import { useEffect } from 'react';
import { type Command, isAvailable } from '../../controls/command.ts';
import { isJoining } from '../../controls/pressed-key.ts';
import { findPressedCommand } from '../../controls/shortcuts.ts';
import { isTextEntryElement } from '../../controls/text-entry.ts';
import { design, designStore } from '../../state/design-store.ts';
import { isPageCovered } from '../busy.ts';
import { buildCommands } from '../commands/build-commands.tsx';
import { editCommands, hasMovableSelection } from '../commands/edit-commands.tsx';
import { helpCommands } from '../commands/help-commands.tsx';
import { projectCommands } from '../commands/project-commands.tsx';
import { shortcutsCommand } from './shortcuts-dialog.tsx';

/** Saving and help are always possible. Builds tell by themselves what is in their way. */
const alwaysWorking: readonly Command[] = [
  projectCommands.save,
  helpCommands.manual,
  ...Object.values(buildCommands),
];

const redoAsElsewhere: Command = { ...editCommands.redo, keys: 'Ctrl+Shift+Z' };
const undoCommands: readonly Command[] = [editCommands.undo, editCommands.redo, redoAsElsewhere];

const allCommands: readonly Command[] = [
  ...alwaysWorking,
  ...Object.values(projectCommands),
  ...Object.values(editCommands),
  redoAsElsewhere,
  ...Object.values(helpCommands),
  shortcutsCommand,
];

/** The keys of all commands, wherever on the page the focus is. */
export function useGlobalShortcuts(): void {
  useEffect(() => {
    const listeners = new AbortController();
    const { signal } = listeners;
    window.addEventListener('keydown', handleGlobalShortcut, { signal });
    window.addEventListener('pointerdown', rememberWindow, { signal, capture: true });
    window.addEventListener('focusin', rememberWindow, { signal });
    return () => listeners.abort();
  }, []);
}

function handleGlobalShortcut(press: KeyboardEvent): void {
  if (isJoining(press)) return;
  const isTyping = isTextEntryElement(press.target);
  const isCovered = isPageCovered() || isMenuOpen();
  const isInEditor = !isCovered && !isInOtherWindow(press.target);
  if (isInEditor && !isTyping && nudgeSelection(press)) return press.preventDefault();

  const undo = isSlider(press.target) ? findPressedCommand(undoCommands, press, false) : undefined;
  const command = undo ?? findPressedCommand(allCommands, press, isTyping);
  if (!command || takesSelectedText(command)) return;
  const isInReach =
    (isInEditor && (!isTyping || command === undo)) ||
    alwaysWorking.includes(command) ||
    (!isCovered && command.worksWhileTyping);
  const canRun = isInReach && isAvailable(command, designStore.getState());
  // With Ctrl the browser has a meaning of its own, such as selecting the texts of the whole page.
  if (canRun || press.ctrlKey || press.metaKey) press.preventDefault();
  if (canRun) command.run();
}

/** It keeps the focus for the arrow keys, but has nothing of its own to undo. */
const isSlider = (target: EventTarget | null): boolean =>
  target instanceof Element && target.matches('input[type=range]');

/** Menus and lists are on the page only while they are open, and have the keys for themselves. */
const isMenuOpen = (): boolean => document.querySelector('[role=menu], [role=listbox]') !== null;

/** The window of a panel is a part of the editor. That of a dialog or a picker is not, nor is code. */
const otherWindowOf = (target: EventTarget | null): Element | null =>
  target instanceof Element
    ? target.closest('.window:not(.panel), .popup, .code-preview, .code-diff')
    : null;

/** Where the user was at work last, unless that was the editor itself. */
let lastWindow: Element | null = null;

function rememberWindow({ target }: Event): void {
  lastWindow = otherWindowOf(target);
}

/** A button that takes itself away, such as a bin, leaves the focus to the page as a whole. */
const isInOtherWindow = (target: EventTarget | null): boolean =>
  target === document.body ? lastWindow?.isConnected === true : otherWindowOf(target) !== null;

/** Text that is selected in a panel, such as the log, is copied by the browser. */
function takesSelectedText(command: Command): boolean {
  const isForText = command === editCommands.copy || command === editCommands.cut;
  return isForText && Boolean(getSelection()?.toString());
}

/** Pixels for each press; with Shift it is one. */
const arrowNudgeStep = 10;

const arrowKeyVectors: Readonly<Record<string, readonly [number, number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};

/** Moves the selected widgets by an arrow key. Without any, the key scrolls as usual. */
function nudgeSelection(press: KeyboardEvent): boolean {
  const vector = arrowKeyVectors[press.key];
  const isPlain = !press.ctrlKey && !press.metaKey && !press.altKey;
  // A list that the keys move through has used them already.
  if (!vector || !isPlain || press.defaultPrevented) return false;
  if (!hasMovableSelection(designStore.getState())) return false;
  const step = press.shiftKey ? 1 : arrowNudgeStep;
  design.moveSelectedWidgets(vector[0] * step, vector[1] * step);
  return true;
}
