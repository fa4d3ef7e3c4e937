/*
 * Lets the user pick an instance of a component and then one of the actions that the component
 * offers. Both lists are worked out on each render from the target widgets and the project's
 * components, and the choice itself is held only in the action. Picking an instance also picks its
 * first action, so that the two always belong together; the second field then changes the action
 * alone.
 */
import { findComponentById } from '../../../model/components/component-def.ts';
import type { ActionTargets } from '../../../model/events/action-conversion.ts';
import type { ActionOf } from '../../../model/events/event-action.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

export interface ComponentActionEditorProps extends ActionEditorProps<
  ActionOf<'component-action'>
> {
  readonly targets: ActionTargets;
}

/** Has the instance of a component do what the component offers. */
export function ComponentActionEditor({ action, onPatch, targets }: ComponentActionEditorProps) {
  const t = useTexts();
  const components = useDesign(({ kzProject }) => kzProject?.components);
  // Maps and filters in one pass, as an empty array leaves the widget out. What remains are
  // widgets whose component is found and offers at least one action.
  const instances = targets.widgets.flatMap(({ id, varName, componentId }) => {
    const offered = findComponentById(components, componentId)?.actions ?? [];
    return offered.length > 0 ? { id, varName, offered } : [];
  });
  const { targetWidgetId = '', componentActionId = '' } = action;
  // Undefined before the first choice, and also when the stored widget no longer offers anything.
  // The second field is then disabled and has no options, but the stored ids stay until something
  // else is chosen.
  const instance = instances.find(({ id }) => id === targetWidgetId);
  const offered = instance?.offered ?? [];
  const chooseInstance = (id: string) => {
    const chosen = instances.find((other) => other.id === id);
    const [first] = chosen?.offered ?? [];
    // Listed instances have at least one action, so this stops only an id that isn't in the list.
    // The action then stays as it was.
    if (!chosen || !first) return;
    // Ids and names are replaced together, because the former action may belong to another
    // component. Going from an instance that offers `open` to one with `start` and `stop` selects
    // `start`.
    onPatch({
      targetWidgetId: id,
      targetWidgetVarName: chosen.varName,
      targetScreenId: targets.activeScreenId,
      componentActionId: first.id,
      componentActionName: first.name,
    });
  };
  return (
    <>
      <PropertyRow label={t('event.componentAction.instance')}>
        <Select
          value={targetWidgetId}
          title={instance?.varName}
          placeholder={t('event.componentAction.selectInstance')}
          options={instances.map(({ id, varName }) => ({ value: id, label: varName }))}
          onChange={chooseInstance}
        />
      </PropertyRow>
      <PropertyRow label={t('event.componentAction.action')}>
        <Select
          value={componentActionId}
          title={offered.find(({ id }) => id === componentActionId)?.name}
          placeholder={t('event.componentAction.selectAction')}
          disabled={!instance}
          options={offered.map(({ id, name }) => ({ value: id, label: name }))}
          onChange={(id) =>
            onPatch({
              componentActionId: id,
              componentActionName: offered.find((other) => other.id === id)?.name,
            })
          }
        />
      </PropertyRow>
      {instances.length === 0 && (
        <p className="event-note">{t('event.componentAction.noInstances')}</p>
      )}
    </>
  );
}
