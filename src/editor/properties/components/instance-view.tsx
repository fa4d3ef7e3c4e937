/*
 * Shows a component instance as a whole: its identity, a link to the definition, its position, the
 * actions on its overrides and a list of the widgets inside. The widgets come from the component,
 * while the changes made to them come from the instance, and the two are matched by widget id.
 * Clicking a widget selects it as the instance's child, which makes the instance panel switch to
 * the view of that one widget. Moving the instance updates the instance itself, not the component.
 */
import { ChevronRight } from 'lucide-react';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import {
  countComponentOverrides,
  countOverrideEntries,
} from '../../../model/components/instance-overrides.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { Section } from '../../controls/section.tsx';
import { ComponentIcon, WidgetTypeIcon } from '../../controls/widget-type-icon.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { AlignToolbar } from '../align-toolbar.tsx';
import { WidgetIdentity } from '../identity/widget-identity.tsx';
import { LinkList } from '../link-list.tsx';
import { GeometryRows } from '../rows/geometry-rows.tsx';
import { OverrideButtons } from './override-buttons.tsx';

export interface InstanceViewProps {
  readonly instance: WidgetNode;
  readonly component: ComponentDef;
}

/**
 * The content below the align toolbar is keyed by the instance id, so selecting another instance
 * mounts it afresh and input state from the previous one is dropped. The toolbar stands outside
 * that key and stays mounted.
 */
export function InstanceView({ instance, component }: InstanceViewProps) {
  const t = useTexts();
  const { id, componentOverrides = {} } = instance;
  // Taken over all inner widgets. Above 0 it shows the count in the caption and enables reset and
  // push; detaching is possible regardless.
  const count = countComponentOverrides(componentOverrides);
  // Used three times: as the entry for w and for h in `fixed`, and as the note below the rows. The
  // size follows the component, so it isn't set on the instance.
  const sizeHint = t('component.instance.sizeFollows');
  // Spread into an array because both its length and `map` are needed below.
  const innerWidgets = [...walkWidgets(component.widgets)];
  return (
    <>
      <AlignToolbar />
      <div key={id}>
        <Section
          caption={t('component.instance.title')}
          actions={
            count > 0 && (
              <span className="override-count">
                {t('component.instance.overriddenCount', { count })}
              </span>
            )
          }
        >
          <WidgetIdentity widget={instance} />
          <div className="component-link">
            <ComponentIcon size={16} />
            <span className="cut" title={component.name}>
              {component.name}
            </span>
            <button
              type="button"
              className="btn small"
              onClick={() => design.openComponent(component.id)}
            >
              {t('component.instance.editDefinition')}
            </button>
          </div>
          <GeometryRows
            box={instance}
            fixed={{ w: sizeHint, h: sizeHint }}
            onChange={(side, pixels) => design.updateWidget(id, { [side]: pixels })}
          />
          <p className="row-note hint">{sizeHint}</p>
        </Section>
        <OverrideButtons
          instanceId={id}
          resetLabel={t('component.instance.resetAll')}
          hasOverrides={count > 0}
        >
          <button type="button" className="btn" onClick={() => design.detachComponentInstance(id)}>
            {t('component.detachInstance')}
          </button>
        </OverrideButtons>
        {innerWidgets.length > 0 && (
          <Section caption={t('component.instance.children')}>
            <p className="row-note hint">{t('component.instance.childrenHint')}</p>
            <LinkList
              links={innerWidgets.map(({ id: childId, type, varName }) => {
                // A widget that this instance leaves alone has no entry in `componentOverrides`,
                // so undefined is passed here. The mark appears from the first change on, with the
                // number in its tooltip.
                const changes = countOverrideEntries(componentOverrides[childId]);
                return {
                  key: childId,
                  tooltip: varName,
                  // `id` is still the instance here: the widget's own id was renamed to `childId`
                  // when unpacking, so that it doesn't hide the outer one.
                  onClick: () => design.selectInstanceChild(id, childId),
                  content: (
                    <>
                      <WidgetTypeIcon type={type} size={16} />
                      <span className="cut">{varName}</span>
                      {changes > 0 && (
                        <span
                          className="changed-mark"
                          title={t('component.instance.overriddenCount', { count: changes })}
                        />
                      )}
                      <ChevronRight size={14} />
                    </>
                  ),
                };
              })}
            />
          </Section>
        )}
      </div>
    </>
  );
}
