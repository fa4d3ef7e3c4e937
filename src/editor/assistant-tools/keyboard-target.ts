import type { PropValue, WidgetNode } from '../../model/widgets/widget-node.ts';
import { isTextarea } from '../state/keyboard-targets.ts';
import type { Draft } from './draft.ts';
import { requireWidget } from './finding.ts';
import { invalidArgument } from './tool-failure.ts';

/**
 * Lets a keyboard come up for the text area that a client has named as its target, and for no other.
 * The property alone would leave it hidden.
 */
export function setKeyboardTarget(draft: Draft, keyboard: WidgetNode, target: PropValue): void {
  const textarea = target === '' ? undefined : requireWidget(draft.getState(), String(target));
  if (textarea && !isTextarea(textarea)) {
    throw invalidArgument(
      `${textarea.varName} is no text area.`,
      'target_textarea takes the id or varName of an lv_textarea on the same screen.',
    );
  }
  const { keyboardTargetIds = [] } = keyboard;
  // Without a list, the text area that is named counts as bound.
  draft.design.updateWidget(keyboard.id, { keyboardTargetIds });
  for (const id of keyboardTargetIds) {
    if (id !== textarea?.id) draft.design.updateKeyboardBinding(keyboard.id, id, false);
  }
  if (textarea) draft.design.updateKeyboardBinding(keyboard.id, textarea.id, true);
}
