import { Play } from 'lucide-react';
import { newId } from '../../../base/ids.ts';
import type {
  ComponentDef,
  ComponentInterfaceAction,
} from '../../../model/components/component-def.ts';
import { uniqueInterfaceName } from '../../../model/components/component-names.ts';
import {
  componentActionGroup,
  type ComponentActionOperation,
  componentActionOperations,
  componentActionsForType,
  componentActionTargetTypes,
  isComponentActionApplicable,
} from '../../../model/components/component-operations.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { operationLabel } from '../../controls/actions/operation-label.ts';
import { Select } from '../../controls/select.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { InnerWidgetSelect } from './inner-widget-select.tsx';
import { InterfaceEntryRow, InterfaceSection } from './interface-section.tsx';

export interface ActionsSectionProps {
  readonly component: ComponentDef;
  readonly onRemove: (action: ComponentInterfaceAction) => void;
}

export function ActionsSection({ component, onRemove }: ActionsSectionProps) {
  const t = useTexts();
  const { actions = [] } = component;
  const widgets = [...walkWidgets(component.widgets)];
  const write = (list: readonly ComponentInterfaceAction[]) =>
    design.updateComponent(component.id, { actions: list });
  const add = () => {
    const [widget] = widgets;
    const [operation] = widget ? componentActionsForType(widget.type) : [];
    if (!widget || !operation) return;
    const name = uniqueInterfaceName(
      actions.map((action) => action.name),
      'action',
    );
    write([...actions, { id: newId(), name, widgetId: widget.id, operation }]);
  };
  return (
    <InterfaceSection
      tone="warn"
      icon={<Play size={12} />}
      title={t('component.interface.actions')}
      hint={t('component.interface.actionsHint')}
      count={actions.length}
      addLabel={t('component.interface.addAction')}
      disabled={widgets.length === 0}
      onAdd={add}
      empty={t(`component.interface.${widgets.length === 0 ? 'noWidgets' : 'noActions'}`)}
    >
      {actions.map((action, index) => {
        const change = (patch: Partial<ComponentInterfaceAction>) =>
          write(actions.with(index, { ...action, ...patch }));
        const target = widgets.find(({ id }) => id === action.widgetId);
        return (
          <InterfaceEntryRow
            key={action.id}
            name={action.name}
            otherNames={actions.filter((other) => other !== action).map(({ name }) => name)}
            toName={(text) => text.trim()}
            onRename={(name) => change({ name })}
            onRemove={() => onRemove(action)}
            source={
              <InnerWidgetSelect
                widgets={widgets}
                widgetId={action.widgetId}
                onChange={(widget) =>
                  change({
                    widgetId: widget.id,
                    operation: fittingOperation(action.operation, widget),
                  })
                }
              />
            }
            detail={
              <Select
                value={action.operation}
                options={componentActionOperations.map((operation) => {
                  const obstacle = target && operationObstacle(operation, target, t);
                  return {
                    value: operation,
                    label: <span title={obstacle}>{operationLabel(operation, t)}</span>,
                    disabled: obstacle !== undefined,
                  };
                })}
                onChange={(operation) => change({ operation })}
              />
            }
          />
        );
      })}
    </InterfaceSection>
  );
}

/** The present operation, as long as the widget has it. */
function fittingOperation(
  operation: ComponentActionOperation,
  { type }: WidgetNode,
): ComponentActionOperation {
  if (isComponentActionApplicable(operation, type)) return operation;
  return componentActionsForType(type)[0] ?? operation;
}

/** Why a widget doesn't offer an operation. */
function operationObstacle(
  operation: ComponentActionOperation,
  { type }: WidgetNode,
  t: Lookup,
): string | undefined {
  const group = componentActionGroup(operation);
  if (!group || isComponentActionApplicable(operation, type)) return undefined;
  if (group === 'focus') return t('component.interface.opUnavailableFocus');
  const types = componentActionTargetTypes[group].map((target) => target.replace('lv_', ''));
  return t('component.interface.opUnavailable', { types: types.join(' / ') });
}
