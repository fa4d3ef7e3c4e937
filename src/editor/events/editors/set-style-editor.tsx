import { ChevronRight } from 'lucide-react';
import { type ReactNode, useId, useState } from 'react';
import {
  changeableStates,
  defaultContentValue,
  generalChangeProps,
  getContentChangeProps,
} from '../../../model/events/change-props.ts';
import type { EventAction } from '../../../model/events/event-action.ts';
import {
  type ActionChange,
  addStyleValues,
  type ChangeList,
  type ChangeRow,
  changesOf,
  defaultStyleValue,
  generalChangeDefault,
  readChangeRow,
  setChangeValue,
  type StylePlace,
  stylePlaceOf,
  toggleChange,
} from '../../../model/events/set-style-rows.ts';
import { p1StyleGroupsByType } from '../../../model/styles/offered-groups.ts';
import {
  gradientStyleKeys,
  type StyleGroup,
  styleGroupTable,
  type StylePropDef,
} from '../../../model/styles/style-groups.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { ColorGradient } from '../../controls/colors/color-gradient.ts';
import { gradientToChanges, readGradient } from '../../controls/colors/gradient-values.ts';
import { FieldLabelId } from '../../controls/field-label.tsx';
import { ImageField } from '../../controls/images/image-field.tsx';
import { ImageFillButtons } from '../../controls/images/image-fill-buttons.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { StyleValueInput } from '../../controls/style-value-input.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { ActionEditorProps } from '../action-editor.tsx';
import { ContentValueInput, GeneralValueInput } from './change-value-inputs.tsx';

export interface SetStyleActionEditorProps extends ActionEditorProps {
  readonly siblings: readonly EventAction[];
  readonly targetWidget?: WidgetNode;
}

const styleParts = [
  'main',
  'scrollbar',
  'indicator',
  'knob',
  'selected',
  'items',
  'cursor',
] as const;

/** All that one action can change in a widget, each with a tick box of its own. */
export function SetStyleActionEditor(props: SetStyleActionEditorProps) {
  const { action, targetWidget, onPatch } = props;
  const t = useTexts();
  const [isAdvancedOpen, setIsAdvancedOpen] = useState(false);
  const contentProps = getContentChangeProps(targetWidget?.type);
  const [chosenPlace, setChosenPlace] = useState(() => stylePlaceOf(action));
  const place = stylePlaceOf(action, chosenPlace);
  const movePlace = (moved: Partial<StylePlace>) => {
    const chosen = { ...place, ...moved };
    setChosenPlace(chosen);
    onPatch({
      styleChanges: changesOf(action).styleChanges?.map((change) => ({ ...change, ...chosen })),
    });
  };
  const ownGroups = p1StyleGroupsByType[targetWidget?.type ?? ''] ?? [];
  const groups = (tier: StyleGroup['tier']) =>
    styleGroupTable
      .filter((group) => group.tier === tier)
      .filter(({ groupKey }) => tier !== 'P1' || ownGroups.some((key) => key === groupKey))
      .map((group) => (
        <StyleGroupRows key={group.groupKey} group={group} place={place} {...props} />
      ));
  return (
    <div ref={showFirstChange} className="change-list">
      {contentProps.length > 0 && (
        <section>
          <div className="event-caption">{t('event.valueProps.section')}</div>
          {contentProps.map((prop) => (
            <ChangeLine
              key={prop.key}
              {...props}
              list="valueChanges"
              initial={{ property: prop.key, value: defaultContentValue(prop) }}
              label={t(`event.valueProps.${prop.key}`)}
            >
              {(input) => <ContentValueInput {...input} valueType={prop.valueType} />}
            </ChangeLine>
          ))}
        </section>
      )}
      <section>
        <div className="event-caption">{t('event.actionDialog.tabGeneral')}</div>
        {generalChangeProps.map((prop) => (
          <ChangeLine
            key={prop.key}
            {...props}
            list="generalChanges"
            initial={{ property: prop.key, value: generalChangeDefault(prop) }}
            label={t(`event.generalProps.${prop.key}`)}
          >
            {(input) => <GeneralValueInput {...input} valueType={prop.valueType} />}
          </ChangeLine>
        ))}
      </section>
      <div className="field-pair">
        <PropertyRow label={t('event.actionDialog.stylePart')} isStacked>
          <Select
            value={place.part}
            options={styleParts.map((part) => ({
              value: part as string,
              label: t(`event.styleParts.${part}`),
            }))}
            onChange={(part) => movePlace({ part })}
          />
        </PropertyRow>
        <PropertyRow label={t('event.actionDialog.styleState')} isStacked>
          <Select
            value={place.state}
            options={changeableStates.map((state) => ({
              value: state as string,
              label: t(`event.styleStates.${state}`),
            }))}
            onChange={(state) => movePlace({ state })}
          />
        </PropertyRow>
      </div>
      {groups('P0')}
      {groups('P1')}
      <button
        type="button"
        className="btn ghost event-advanced"
        aria-expanded={isAdvancedOpen}
        onClick={() => setIsAdvancedOpen(!isAdvancedOpen)}
      >
        <ChevronRight size={14} />
        {t('event.actionDialog.advanced')}
      </button>
      {isAdvancedOpen && groups('P2')}
    </div>
  );
}

/** What an action changes may stand far down in the list. */
function showFirstChange(list: HTMLElement | null): void {
  list?.querySelector('.check :checked:enabled')?.scrollIntoView({ block: 'center' });
}

interface StyleRowsProps extends SetStyleActionEditorProps {
  /** For what is switched on. */
  readonly place: StylePlace;
}

function StyleGroupRows({
  group: { groupKey, properties },
  ...props
}: StyleRowsProps & { readonly group: StyleGroup }) {
  const t = useTexts();
  const rows = properties.filter(({ key }) => !gradientStyleKeys.some((other) => other === key));
  if (rows.length === 0) return null;
  return (
    <section>
      <div className="event-caption">
        {t(`event.styleGroups.${groupKey}`, { defaultValue: groupKey })}
      </div>
      {rows.map((def) => (
        <StyleLine key={def.key} def={def} {...props} />
      ))}
      {rows.some(({ key }) => key === 'bg_img_src') && <FillLine {...props} />}
    </section>
  );
}

function StyleLine({ def, place, ...props }: StyleRowsProps & { readonly def: StylePropDef }) {
  const { action, onPatch } = props;
  const t = useTexts();
  const { key, unsupported } = def;
  const { styleChanges = [] } = changesOf(action);
  const setGradient = (color: string, gradient: ColorGradient) => {
    const values = { [key]: color, ...(gradient.dir !== 'NONE' && gradientToChanges(gradient)) };
    const kept = styleChanges.filter(
      ({ property }) => gradient.dir !== 'NONE' || !gradientStyleKeys.some((k) => k === property),
    );
    onPatch({ styleChanges: addStyleValues(kept, values, place) });
  };
  const valueOf = (property: string) =>
    styleChanges.find((change) => change.property === property)?.value;
  return (
    <ChangeLine
      {...props}
      list="styleChanges"
      initial={{ property: key, ...place, value: defaultStyleValue(def) }}
      label={t(`event.styleProps.${key}`, { defaultValue: key })}
      isUnsupported={unsupported}
    >
      {(input) =>
        key.endsWith('_img_src') ? (
          <ImageField {...input} value={String(input.value)} />
        ) : (
          <StyleValueInput
            def={def}
            {...input}
            {...(key === 'bg_color' && {
              gradient: readGradient(valueOf),
              onGradientChange: setGradient,
            })}
          />
        )
      }
    </ChangeLine>
  );
}

/** How the image of the background fills the widget. */
function FillLine({ action, siblings, place, onPatch }: StyleRowsProps) {
  const t = useTexts();
  const initial = { property: 'bg_img_src', value: '' };
  if (!readChangeRow(action, siblings, 'styleChanges', initial).isOn) return null;
  const { styleChanges = [] } = changesOf(action);
  const own = styleChanges.find(({ property }) => property === 'bg_img_fill_mode');
  return (
    <PropertyRow label={t('properties.imageFillMode.label')}>
      <ImageFillButtons
        value={own?.value}
        onChange={(mode) =>
          onPatch({
            styleChanges: addStyleValues(styleChanges, { bg_img_fill_mode: mode }, place),
          })
        }
      />
    </PropertyRow>
  );
}

export interface ChangeInputProps {
  readonly value: ChangeRow['value'];
  readonly disabled: boolean;
  readonly onChange: (value: ChangeRow['value']) => void;
}

interface ChangeLineProps extends SetStyleActionEditorProps {
  readonly list: ChangeList;
  readonly initial: ActionChange;
  readonly label: string;
  readonly isUnsupported?: boolean;
  readonly children: (input: ChangeInputProps) => ReactNode;
}

/** One change that can be switched on. */
function ChangeLine({
  action,
  siblings,
  onPatch,
  list,
  initial,
  label,
  isUnsupported = false,
  children,
}: ChangeLineProps) {
  const labelId = useId();
  const { value, isOn, isLocked } = readChangeRow(action, siblings, list, initial);
  return (
    <div className="change-line">
      <label className="check">
        <input
          type="checkbox"
          checked={isOn}
          disabled={isLocked || isUnsupported}
          onChange={() => onPatch(toggleChange(action, list, initial))}
        />
        <span id={labelId}>{label}</span>
      </label>
      <FieldLabelId value={labelId}>
        {children({
          value,
          disabled: !isOn || isLocked || isUnsupported,
          onChange: (changed) => onPatch(setChangeValue(action, list, initial.property, changed)),
        })}
      </FieldLabelId>
    </div>
  );
}
