/*
 * Renders the properties of one component definition: its name, frame geometry, background,
 * interface and the places that use it. The id is looked up in the project held by the store, so
 * edits go out through `design` and show up here when the store hands back the changed component.
 * Local state exists just for the name: a rename that the store refuses leaves the old name in
 * place, and the note about it stays until another rename succeeds or the name changes. Clicking a
 * reference leads to that instance on its screen.
 */
import { Link } from 'lucide-react';
import { useState } from 'react';
import { findComponentById } from '../../../model/components/component-def.ts';
import { instanceUsages } from '../../../model/components/component-instances.ts';
import { componentFrameRect } from '../../../model/geometry/component-frame.ts';
import { CollapsibleSection } from '../../controls/collapsible-section.tsx';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { LinkList } from '../link-list.tsx';
import { GeometryRows } from '../rows/geometry-rows.tsx';
import { ComponentInterfaceEditor } from './component-interface-editor.tsx';
import { NameField } from './name-field.tsx';
import './components.css';

/** The component on the canvas. */
export function ComponentDefinitionPanel({ componentId }: { readonly componentId: string }) {
  const t = useTexts();
  /** The name that stayed. Under another one the refusal is no longer news. */
  const [keptName, setKeptName] = useState<string>();
  const project = useDesign((state) => state.kzProject);
  const component = findComponentById(project?.components, componentId);
  // This return has to stay below the hooks: React needs the same hooks in the same order on each
  // render, including the one right after the component was deleted.
  if (!project || !component) return null;
  // A component with no stored background is shown as white at opacity 0, so the colour field has
  // a value to start from while the background counts as transparent.
  const { name, background = '#FFFFFF', backgroundOpacity = 0 } = component;
  // The lists are kept by component id. An id without an entry becomes an empty list, which leads
  // to a count of 0 and the note that there are no references.
  const instances = instanceUsages(project).get(componentId) ?? [];
  return (
    <>
      <Section caption={t('component.definition.title')}>
        <PropertyRow label={t('component.definition.name')}>
          <NameField
            name={name}
            onRename={(text) =>
              setKeptName(design.renameComponent(componentId, text) ? undefined : name)
            }
          />
        </PropertyRow>
        {keptName === name && (
          <p className="row-note error">{t('component.definition.nameInvalid')}</p>
        )}
        <GeometryRows
          box={componentFrameRect(component)}
          deferTyping
          onChange={(side, pixels) =>
            design.updateComponent(
              componentId,
              { [frameFields[side]]: pixels },
              { mergeKey: `${componentId}:frame:${side}` },
            )
          }
        />
        <PropertyRow label={t('component.definition.background')}>
          <ColorField
            value={background}
            alpha={backgroundOpacity}
            onCommit={(color, opacity) =>
              design.updateComponent(componentId, {
                background: color,
                backgroundOpacity: opacity,
              })
            }
          />
        </PropertyRow>
        <p className="row-note hint">{t('component.definition.hint')}</p>
      </Section>
      <ComponentInterfaceEditor component={component} />
      <CollapsibleSection
        title={t('component.definition.references')}
        icon={<Link size={12} />}
        tone="ok"
        count={instances.length}
      >
        {instances.length === 0 && (
          <p className="row-note muted">{t('component.definition.noReferences')}</p>
        )}
        <LinkList
          links={instances.map(({ screenId, screenName, instanceId, varName }) => ({
            key: instanceId,
            tooltip: t('component.definition.goToReference', { name: varName, screen: screenName }),
            onClick: () => design.goToComponentInstance(screenId, instanceId),
            content: (
              <>
                <span className="cut">{screenName}</span>
                <code className="cut hint">{varName}</code>
              </>
            ),
          }))}
        />
      </CollapsibleSection>
    </>
  );
}

/**
 * Translates the sides that GeometryRows reports into the fields of a component: entering 40 for x
 * writes `{ frameX: 40 }` with a merge key ending in `:frame:x`, while w and h keep their names.
 * It can stand below the component because it is read only inside the change handler, after the
 * module has loaded.
 */
const frameFields = { x: 'frameX', y: 'frameY', w: 'w', h: 'h' } as const;
