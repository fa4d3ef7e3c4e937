/*
 * Renders the fields for editing one action of a timer, chosen by the kind of that action. A table
 * maps the kind to a component, which reads the action from its props and reports an edit as a
 * small patch through onPatch, so no draft is held here. What can be picked, such as widgets,
 * screens, timers and languages, comes from the shared scope. The two kinds that aim at a widget
 * use one common target field, which also moves the editor's selection to the picked widget. Bulky
 * inputs live in a separate component for extra fields, which onToggle shows or hides.
 */
import { Crosshair } from 'lucide-react';
import { type TimerActionKind, widgetOperations } from '../../model/events/action-kinds.ts';
import {
  type ActionFields,
  type ContentProperty,
  type EventAction,
  type ValueChange,
  widgetOperationOf,
} from '../../model/events/event-action.ts';
import { type LvglProfileId, profileIdOf } from '../../model/lvgl/versions.ts';
import {
  contentChangeTargets,
  supportsContentChange,
  supportsTextOrValue,
  supportsWidgetOperation,
  widgetOperationTargets,
} from '../../model/widgets/widget-abilities.ts';
import { operationLabel } from '../controls/actions/operation-label.ts';
import {
  AutoDeleteCheck,
  ScreenAnimationField,
  ScreenJumpTimes,
} from '../controls/actions/screen-jump-fields.tsx';
import { TimerControlFields } from '../controls/actions/timer-control-fields.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { NumberInput } from '../controls/number-inputs.tsx';
import { PropertyRow } from '../controls/property-row.tsx';
import { Select } from '../controls/select.tsx';
import { Input } from '../controls/text-fields.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { widgetTypeName } from '../i18n/widget-type-name.ts';
import { useWidgetRegistry } from '../preview/editor-profiles.ts';
import { design, designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import type { TimerActionScope } from './timer-action-scope.ts';
import { TimerTargetPicker } from './timer-target-picker.tsx';

export interface TimerActionFieldsProps {
  readonly action: EventAction;
  readonly scope: TimerActionScope;
  /** Shows or hides the extra fields. */
  readonly onToggle: () => void;
  /**
   * Gets just the fields that changed, so the receiver has to merge them into the action. A list
   * such as valueChanges arrives whole and replaces the old one.
   */
  readonly onPatch: (patch: ActionFields) => void;
}

/** The fields of one kind of action. */
export function TimerActionFields({
  kind,
  ...props
}: TimerActionFieldsProps & { readonly kind: TimerActionKind }) {
  // The table holds functions of the module, so the same kind gives the same component on each
  // render and an input keeps its focus while the user types. Another kind gives another
  // component, which React mounts afresh.
  const Fields = fieldsByKind[kind];
  return <Fields {...props} />;
}

/** Both LVGL majors call the shown screen by another name. */
const codePlaceholders: Readonly<Record<LvglProfileId, string>> = {
  v8: 'lv_obj_invalidate(lv_scr_act());',
  v9: 'lv_obj_invalidate(lv_screen_active());',
};

/**
 * Selects a finished string, so it follows the LVGL version of the project. With no project the
 * version is undefined, and profileIdOf still has to name a profile. For v9 the result is
 * "lv_obj_invalidate(lv_screen_active());".
 */
const useCodePlaceholder = () =>
  useDesign(({ kzProject }) => codePlaceholders[profileIdOf(kzProject?.lvglVersion)]);

/**
 * The Record type demands an entry for each kind, so a new kind doesn't compile until it has
 * fields. The functions are declared further down, which works because function declarations are
 * hoisted.
 */
const fieldsByKind: Readonly<
  Record<TimerActionKind, (props: TimerActionFieldsProps) => React.ReactNode>
> = {
  'call-function': CallFunctionFields,
  'custom-code': CustomCodeFields,
  'set-content': SetContentFields,
  'widget-action': WidgetActionFields,
  'timer-control': TimerControl,
  'screen-jump': ScreenJumpFields,
  'switch-language': SwitchLanguageFields,
};

function CallFunctionFields({ action, onPatch }: TimerActionFieldsProps) {
  const t = useTexts();
  // Typing the action as ActionFields lets the name be read without first checking the action's
  // type. The default keeps the input controlled while no name is stored.
  const { functionName = '' }: ActionFields = action;
  return (
    <PropertyRow label={t('timersPanel.actions.functionName')}>
      <Input
        className="code"
        aria-label={t('event.callFunction.name')}
        value={functionName}
        placeholder="on_timer"
        spellCheck={false}
        onChange={(event) => onPatch({ functionName: event.target.value })}
      />
    </PropertyRow>
  );
}

/**
 * Shows one line of the code as a button. The text itself is edited in TimerActionExtraFields, so
 * a click calls onToggle and nothing is patched here.
 */
function CustomCodeFields({ action, onToggle }: TimerActionFieldsProps) {
  const t = useTexts();
  const placeholder = useCodePlaceholder();
  const { customCode = '' }: ActionFields = action;
  // Trimming comes before splitting, so blank lines at the start don't hide the code: "\n
  // a();\nb();" gives "a();". Empty or blank code gives an empty line, and the muted placeholder
  // is shown instead.
  const firstLine = customCode.trim().split('\n')[0];
  return (
    <PropertyRow label={t('timersPanel.actions.code')}>
      <button
        type="button"
        className="field code"
        title={t('timersPanel.actions.editCode')}
        onClick={onToggle}
      >
        <span className={firstLine ? 'cut' : 'cut muted'}>{firstLine || placeholder}</span>
      </button>
    </PropertyRow>
  );
}

/**
 * With satisfies the object keeps its exact keys, so TimerContent below is 'text' | 'value' and
 * not the whole of ContentProperty, while the keys and labels are still checked.
 */
const contentLabels = {
  text: 'timersPanel.actions.contentText',
  value: 'timersPanel.actions.contentValue',
} as const satisfies Partial<Record<ContentProperty, TextKey>>;

type TimerContent = keyof typeof contentLabels;

/**
 * The change that an action starts with when its property is switched. The old value isn't
 * converted, so going from text to value gives 0.
 */
const newContent: Readonly<Record<TimerContent, ValueChange>> = {
  text: { property: 'text', value: '' },
  value: { property: 'value', value: 0 },
};

/**
 * Edits a single change: the first entry of valueChanges is shown, and an edit writes a list with
 * exactly one entry.
 */
function SetContentFields({ action, scope, onPatch }: TimerActionFieldsProps) {
  const t = useTexts();
  const typeLabels = useTypeLabels();
  const { targetWidgetId = '', valueChanges = [] }: ActionFields = action;
  // Without a stored change the fields show an empty text. This is for display and gets into the
  // action only with the next edit.
  const change = valueChanges[0] ?? newContent.text;
  // Undefined while no widget is chosen or when the id isn't among the widgets of the scope. Then
  // neither property is disabled below.
  const targetType = scope.widgetTypes.get(targetWidgetId);
  // The target and the content go out in one patch, so the action never holds a new target beside
  // a change that was meant for the old one.
  const set = (changed: ValueChange, patch?: ActionFields) =>
    onPatch({ ...patch, valueChanges: [changed] });
  // Keeps what the user entered if the new target can take it, and otherwise starts over with a
  // property that fits. With { property: 'text', value: 'Hi' } and a type that supports only
  // values, the patch holds the new id and { property: 'value', value: 0 }. Text is preferred when
  // the type supports both.
  const pick = (id: string, type: string) => {
    const fitting = supportsContentChange('text', type) ? newContent.text : newContent.value;
    const isKept = supportsContentChange(change.property, type);
    set(isKept ? change : fitting, { targetWidgetId: id });
  };
  return (
    <>
      <TimerTargetField
        action={action}
        scope={scope}
        reason={(type) =>
          supportsTextOrValue(type)
            ? undefined
            : t('timersPanel.actions.unsupported.noContent', {
                widget: typeLabels([type]),
                types: typeLabels([
                  ...contentChangeTargets('text'),
                  ...contentChangeTargets('value'),
                ]),
              })
        }
        onPick={pick}
      />
      <PropertyRow label={t('timersPanel.actions.content')}>
        <Select
          value={change.property}
          options={(['text', 'value'] as const).map((property) => ({
            value: property as ContentProperty,
            label: t(contentLabels[property]),
            ...(targetType &&
              !supportsContentChange(property, targetType) && {
                disabled: true,
                title: t('timersPanel.actions.unsupported.property', {
                  widget: typeLabels([targetType]),
                  property: t(`event.valueProps.${property}`),
                  types: typeLabels(contentChangeTargets(property)),
                }),
              }),
          }))}
          onChange={(property) => set(newContent[property as TimerContent])}
        />
        {change.property === 'value' ? (
          <NumberInput
            aria-label={t('timersPanel.actions.contentInput')}
            value={Number(change.value) || 0}
            onChange={(value) => set({ ...change, value })}
          />
        ) : (
          <Input
            aria-label={t('timersPanel.actions.contentInput')}
            placeholder={t('timersPanel.actions.contentInput')}
            value={String(change.value)}
            onChange={(event) => set({ ...change, value: event.target.value })}
          />
        )}
      </PropertyRow>
    </>
  );
}

function WidgetActionFields({ action, scope, onPatch }: TimerActionFieldsProps) {
  const t = useTexts();
  const typeLabels = useTypeLabels();
  const { targetWidgetId = '' }: ActionFields = action;
  const widgetOperation = widgetOperationOf(action);
  const targetType = scope.widgetTypes.get(targetWidgetId);
  // Undefined means that the two fit together. It is used in both directions: the target picker
  // keeps the operation and varies the type, and the list of operations keeps the type and varies
  // the operation.
  const reason = (operation: string, type: string) =>
    supportsWidgetOperation(operation, type)
      ? undefined
      : t('timersPanel.actions.unsupported.operation', {
          widget: typeLabels([type]),
          operation: operationLabel(operation, t),
          types: typeLabels(widgetOperationTargets(operation) ?? []),
        });
  // Picking a widget patches only the target and leaves the operation alone, since the reasons
  // given to the picker are already judged by the current operation.
  return (
    <>
      <TimerTargetField
        action={action}
        scope={scope}
        reason={(type) => reason(widgetOperation, type)}
        onPick={(id) => onPatch({ targetWidgetId: id })}
      />
      <PropertyRow label={t('timersPanel.actions.operation')}>
        <Select
          value={widgetOperation}
          options={widgetOperations.map((operation) => {
            // One text serves as the tooltip and as the sign that the option is disabled. Without
            // a known target there is no reason, so each operation can be chosen.
            const title = targetType && reason(operation, targetType);
            return {
              value: operation as string,
              label: operationLabel(operation, t),
              title,
              disabled: Boolean(title),
            };
          })}
          onChange={(operation) => onPatch({ widgetOperation: operation })}
        />
      </PropertyRow>
    </>
  );
}

/**
 * Takes the scope out of the props, because the shared control needs only its list of timers.
 */
function TimerControl({ scope, ...props }: TimerActionFieldsProps) {
  return <TimerControlFields {...props} timers={scope.timers} labels="timersPanel.actions" />;
}

function ScreenJumpFields({ action, scope, onPatch }: TimerActionFieldsProps) {
  const t = useTexts();
  const { targetScreenId = '' }: ActionFields = action;
  return (
    <>
      <PropertyRow label={t('timersPanel.actions.targetScreen')}>
        <Select
          value={targetScreenId}
          placeholder={t('timersPanel.actions.selectScreen')}
          options={scope.screens.map(({ id, name }) => ({ value: id, label: name }))}
          onChange={(id) => onPatch({ targetScreenId: id })}
        />
      </PropertyRow>
      <ScreenAnimationField
        action={action}
        label={t('timersPanel.actions.animation')}
        onPatch={onPatch}
      />
    </>
  );
}

/**
 * Offers the languages of the text table. A pick sets the mode to 'fixed' together with the code,
 * so another mode stored earlier can't remain beside the new code.
 */
function SwitchLanguageFields({ action, scope, onPatch }: TimerActionFieldsProps) {
  const t = useTexts();
  const { languageCode = '' }: ActionFields = action;
  return (
    <PropertyRow label={t('timersPanel.actions.language')}>
      <Select
        value={languageCode}
        placeholder={t('i18nPanel.selectLanguage')}
        options={scope.i18n.languages.map(({ code, displayName }) => ({
          value: code,
          label: displayName,
        }))}
        onChange={(code) => onPatch({ languageMode: 'fixed', languageCode: code })}
      />
    </PropertyRow>
  );
}

/** What is seldom needed: the text of the code, the times of a jump. */
export function TimerActionExtraFields({ action, onPatch }: TimerActionFieldsProps) {
  const t = useTexts();
  // Called before the branch although only the code area uses it, because React needs the same
  // hooks in the same order on each render.
  const placeholder = useCodePlaceholder();
  if (action.type === 'custom-code') {
    return (
      <textarea
        className="field area code"
        rows={4}
        aria-label={t('timersPanel.actions.code')}
        value={action.customCode ?? ''}
        placeholder={placeholder}
        spellCheck={false}
        onChange={(event) => onPatch({ customCode: event.target.value })}
      />
    );
  }
  // Any type other than custom code ends here, so this component should be shown only for actions
  // that have extra fields.
  return (
    <>
      <ScreenJumpTimes action={action} onPatch={onPatch} />
      <AutoDeleteCheck action={action} onPatch={onPatch} />
    </>
  );
}

interface TimerTargetFieldProps extends Pick<TimerActionFieldsProps, 'action' | 'scope'> {
  /** Why a widget of this type can't be the target. */
  readonly reason: (type: string) => string | undefined;
  /**
   * The type comes along so that the receiver can fit the content to it. It is an empty text when
   * the scope doesn't know the id.
   */
  readonly onPick: (id: string, type: string) => void;
}

function TimerTargetField({ action, scope, reason, onPick }: TimerTargetFieldProps) {
  const t = useTexts();
  const typeLabels = useTypeLabels();
  const { targetWidgetId = '' }: ActionFields = action;
  // Brings the user to the widget on its screen. An id that isn't among the widgets of the scope
  // does nothing, as there is no screen to go to.
  const locate = (id: string) => {
    const target = scope.widgets.find(({ widgetId }) => widgetId === id);
    if (!target) return;
    // Reads the store at the time of the click, so this field needn't render again when the active
    // screen changes. The screen is switched only if the widget is on another one.
    if (target.screenId !== designStore.getState().activeScreenId) {
      design.switchScreen(target.screenId);
    }
    // Selecting follows the switch, so that the widget's own screen is asked for before the widget
    // is.
    design.selectWidget(id);
  };
  return (
    <PropertyRow label={t('timersPanel.actions.target')}>
      <TimerTargetPicker
        value={targetWidgetId}
        targets={scope.widgets}
        typeLabel={(type) => typeLabels([type])}
        reason={reason}
        onPick={(id) => {
          // The action is patched first, then the editor moves to the widget. The crosshair button
          // below repeats only the second step.
          onPick(id, scope.widgetTypes.get(id) ?? '');
          locate(id);
        }}
      />
      {scope.widgetTypes.has(targetWidgetId) && (
        <IconButton
          label={t('timersPanel.actions.locateWidget')}
          className="small"
          onClick={() => locate(targetWidgetId)}
        >
          <Crosshair size={14} />
        </IconButton>
      )}
    </PropertyRow>
  );
}

/** Names widget types in one text. */
function useTypeLabels(): (types: readonly string[]) => string {
  const t = useTexts();
  const registry = useWidgetRegistry();
  // Joins the names with the comma of the current language. A type that the registry doesn't find
  // has no display name, and widgetTypeName gets undefined for it.
  return (types) =>
    types
      .map((type) => widgetTypeName(type, registry.findByType(type)?.displayName))
      .join(t('common.comma'));
}
