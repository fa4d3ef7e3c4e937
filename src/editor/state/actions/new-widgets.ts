import { isForbiddenInComponent } from '../../../model/components/component-contents.ts';
import { newWidget } from '../../../model/widgets/new-widget.ts';
import { findWidgetDef } from '../../../model/widgets/widget-catalogue.ts';
import { t } from '../../i18n/texts.ts';
import { widgetTypeName } from '../../i18n/widget-type-name.ts';
import { newWidgetOutgoing } from '../canvas-commands.ts';
import type { DesignState } from '../design-state.ts';
import { activeDocumentName, displaySize, editedTree } from '../edited-document.ts';
import { withOutgoing } from '../outbox.ts';
import { findContainer, placeWidget, slotInContainer, withNewWidgets } from '../placing.ts';
import { takenVarNames, warnCrossDocVarName } from '../var-names.ts';
import { addLog } from './log.ts';

export function addWidget(
  state: DesignState,
  type: string,
  x: number,
  y: number,
  parentId?: string,
): DesignState {
  const versionId = state.kzProject?.lvglVersion;
  const isKeyboard = type === 'lv_keyboard';
  const tree = editedTree(state);
  const container = isKeyboard ? undefined : findContainer(tree, parentId);
  const { w, h } = displaySize(state);
  const widget = newWidget({
    type,
    versionId,
    x,
    y,
    documentName: activeDocumentName(state),
    takenNames: takenVarNames(state),
    display: { width: w, height: h },
    parentSlot: slotInContainer(state, container),
  });
  if (!widget) return state;
  if (state.activeComponentId !== null && isForbiddenInComponent(type)) {
    return addLog(state, t('logs.component.forbiddenWidget', { type }), 'warn');
  }

  // A keyboard lies behind everything else until a text area calls it.
  const widgets = isKeyboard ? [widget, ...tree] : placeWidget(tree, widget, container);
  const added = withOutgoing(
    withNewWidgets(state, widgets, [widget.id]),
    newWidgetOutgoing(widget, container?.id),
  );
  const typeName = widgetTypeName(type, findWidgetDef(type, versionId)?.displayName);
  const logged = addLog(added, `${t('logs.add')} ${typeName} (${widget.varName})`);
  return warnCrossDocVarName(logged, widget.varName);
}
