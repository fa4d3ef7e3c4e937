import { showsSpinboxButtons } from '../../../model/object-ids/struct-members.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { notBuilt } from '../not-built.ts';
import { changesOfPart } from '../styles/changes-of-part.ts';

export const spinboxContext = () => notBuilt('lv_spinbox');

/** The minus and the plus button. They lie beside the spinbox and have to follow it. */
export function spinboxButtons(widget: WidgetNode, object: string): string[] {
  return widget.type === 'lv_spinbox' && showsSpinboxButtons(widget)
    ? [`${object}_dec_btn`, `${object}_inc_btn`]
    : [];
}

export function emitSpinboxButtonStyles(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  const changes = changesOfPart(widget, 'button');
  return spinboxButtons(widget, object).flatMap((button) =>
    emitStyleChanges(changes, button, build),
  );
}
