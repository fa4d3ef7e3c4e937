/*
 * Edits one inner widget of a component instance without touching the component. The component's
 * own widget and the override stored on the instance are combined into `shown`, which feeds the
 * editors; their changes go back to the store as overrides under the pair of instance id and
 * widget id. Rows whose value is overridden get a dot that takes that value back, while the
 * buttons further down deal with the widget's overrides as a whole. The style editor is left out
 * for widget types without styles.
 */
import { ArrowLeft } from 'lucide-react';
import { applyComponentOverride } from '../../../model/components/instance-overrides.ts';
import { isOverridableProp } from '../../../model/components/overridable-props.ts';
import { hasOverrideEntry, type OverrideEntry } from '../../../model/components/override-edits.ts';
import { findWidgetDef } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { GeometryRows } from '../rows/geometry-rows.tsx';
import { propLabel, propValue } from '../rows/prop-values.ts';
import { PropertyEditor } from '../rows/property-editor.tsx';
import { StyleEditor } from '../styles/style-editor.tsx';
import { stylelessTypes } from '../widget-style.tsx';
import { OverrideButtons } from './override-buttons.tsx';

export interface InstanceChildViewProps {
  readonly instance: WidgetNode;
  /** The widget of the component itself, without what this instance changes. */
  readonly inner: WidgetNode;
}

/** One of the widgets inside an instance. What is edited here counts for this instance alone. */
export function InstanceChildView({ instance, inner }: InstanceChildViewProps) {
  const t = useTexts();
  const versionId = useDesign((state) => state.kzProject?.lvglVersion);
  // Overrides are kept on the instance under the id of the inner widget. Undefined means that
  // there are none for this widget, which also disables the reset and push buttons below.
  const override = instance.componentOverrides?.[inner.id];
  // What the editors display. `inner` stays the plain base, which the style editor needs beside
  // the combined styles to tell the two apart.
  const shown = applyComponentOverride(inner, override);
  // The address of the override, spread as the first two arguments of the design calls. The order
  // matters: instance first, then widget.
  const ids = [instance.id, inner.id] as const;
  // One dot can stand for several entries: it appears if at least one of them is overridden, and a
  // click clears them together. A property row passes both `property` and `textKey` for its key,
  // so an override of either kind is marked and neither is left behind by a reset.
  const dot = (...entries: readonly OverrideEntry[]) => (
    <OverrideDot
      overridden={entries.some((entry) => hasOverrideEntry(override, entry))}
      onReset={() => design.clearInstanceOverrideField(...ids, ...entries)}
    />
  );
  // A widget type without a definition in this LVGL version gives an empty list, as does one with
  // no overridable props; the section is then left out altogether.
  const content = (findWidgetDef(inner.type, versionId)?.props ?? []).filter(({ key }) =>
    isOverridableProp(inner.type, key),
  );
  return (
    <>
      <Section
        caption={
          <span className="long-caption">
            {t('component.instance.childTitle', {
              instance: instance.varName,
              child: inner.varName,
            })}
          </span>
        }
        actions={
          <IconButton
            label={t('component.instance.backToInstance')}
            onClick={() => design.selectInstanceChild(instance.id, null)}
          >
            <ArrowLeft size={16} />
          </IconButton>
        }
      >
        <p className="row-note hint">{t('component.instance.childHint')}</p>
      </Section>
      {content.length > 0 && (
        <Section caption={t('component.instance.overridableProps')}>
          {content.map((def) => {
            // The default steps in only where `propValue` gives null or undefined, so 0, false and
            // an empty string still count as values. The merge key joins instance, widget and
            // prop, as in `i1:w2:text`, which keeps edits of different props apart.
            const { key, type, defaultValue } = def;
            return (
              <PropertyRow key={key} label={t(propLabel(def))} isStacked={type === 'TEXT'}>
                <PropertyEditor
                  def={def}
                  value={propValue(shown, key) ?? defaultValue}
                  onChange={(value) =>
                    design.setInstanceOverride(
                      ...ids,
                      { properties: { [key]: value } },
                      { mergeKey: [...ids, key].join(':') },
                    )
                  }
                />
                {dot({ kind: 'property', key }, { kind: 'textKey', key })}
              </PropertyRow>
            );
          })}
        </Section>
      )}
      <PropertyRow label={t('component.instance.hidden')}>
        <LabeledSwitch
          checked={shown.hidden === true}
          onCheckedChange={(hidden) => design.setInstanceOverride(...ids, { hidden })}
        />
        {dot({ kind: 'hidden' })}
      </PropertyRow>
      <GeometryRows
        box={shown}
        onChange={(side, pixels) => design.setInstanceOverride(...ids, { [side]: pixels })}
        beside={(key) => dot({ kind: 'geometry', key })}
      />
      <p className="row-note hint">{t('component.instance.lockedHint')}</p>
      <OverrideButtons
        instanceId={instance.id}
        childId={inner.id}
        resetLabel={t('component.instance.reset')}
        hasOverrides={override !== undefined}
      />
      {!stylelessTypes.includes(inner.type) && (
        <StyleEditor
          widgetType={inner.type}
          styleChanges={shown.styleChanges ?? []}
          baseStyleChanges={inner.styleChanges ?? []}
          onChange={(changes) => design.setInstanceOverrideStyles(...ids, changes)}
        />
      )}
    </>
  );
}

interface OverrideDotProps {
  readonly overridden: boolean;
  readonly onReset: () => void;
}

/** Marks a value that one instance has changed, and takes it back to the component's. */
function OverrideDot({ overridden, onReset }: OverrideDotProps) {
  const t = useTexts();
  // Without an override the value already is the component's, so there is nothing to take back.
  if (!overridden) return null;
  return (
    <button
      type="button"
      className="override-dot"
      title={t('component.instance.overridden')}
      aria-label={t('component.instance.reset')}
      onClick={onReset}
    />
  );
}
