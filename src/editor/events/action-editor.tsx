import {
  Braces,
  Component,
  FunctionSquare,
  Languages,
  MousePointerClick,
  Timer,
} from 'lucide-react';
import { Activity, type FunctionComponent, type ReactNode, useState } from 'react';
import { clampValue } from '../../base/clamp-value.ts';
import { ownValue } from '../../base/own-value.ts';
import { findComponentById } from '../../model/components/component-def.ts';
import type { ActionTargets } from '../../model/events/action-conversion.ts';
import {
  type ActionChoice,
  actionChoice,
  type ActionFields,
  actionNeedsTarget,
  type ActionOf,
  type EventAction,
  type EventActionType,
} from '../../model/events/event-action.ts';
import { ResizablePane } from '../controls/resizable-pane.tsx';
import { TabStrip } from '../controls/tab-strip.tsx';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { AnimationModeToggles } from './editors/animation-editor.tsx';
import { CallFunctionActionEditor } from './editors/call-function-editor.tsx';
import { ComponentActionEditor } from './editors/component-action-editor.tsx';
import { CustomCodeEditor } from './editors/custom-code-editor.tsx';
import { ScreenJumpActionEditor } from './editors/screen-jump-editor.tsx';
import { SetStyleActionEditor } from './editors/set-style-editor.tsx';
import { SwitchLanguageActionEditor } from './editors/switch-language-editor.tsx';
import { TimerControlActionEditor } from './editors/timer-control-editor.tsx';
import { TargetPicker } from './target-picker.tsx';

export const actionWindowSize = {
  initialWidth: 900,
  initialHeight: 560,
  minWidth: 600,
  minHeight: 400,
};

/** What the editor of one type gets. Each change is handed over as the fields that it replaces. */
export interface ActionEditorProps<Action extends EventAction = EventAction> {
  readonly action: Action;
  readonly onPatch: (patch: ActionFields) => void;
}

interface WholeActionEditorProps extends ActionEditorProps {
  /** All actions of the event. */
  readonly siblings: readonly EventAction[];
  readonly targets: ActionTargets;
  readonly canBeCustomCode: boolean;
  readonly canBeOther: boolean;
  readonly disabledWidgetIds: ReadonlySet<string>;
  readonly disabledScreenIds: ReadonlySet<string>;
  readonly onChoose: (choice: ActionChoice) => void;
  readonly onTargetWidget: (id: string) => void;
  readonly onTargetScreen: (id: string) => void;
  /** As the window's button does. */
  readonly onConfirm: () => void;
}

/** What an action does, what it does it to, and the fields for that. It keeps no copy. */
export function ActionEditor(props: WholeActionEditorProps) {
  const t = useTexts();
  const { type } = props.action;
  // Files may hold types that nobody knows.
  const { title, Fields } =
    ownValue(panes as Readonly<Record<string, ActionPane>>, type) ?? widgetChange;
  return (
    <div className="action-editor">
      <OperationList {...props} />
      {actionNeedsTarget(type) && <TargetPane {...props} />}
      <div className="action-pane fading">
        {title && <div className="event-caption">{t(`event.actions.${title}`)}</div>}
        <Fields {...props} />
      </div>
    </div>
  );
}

interface ActionPane<Action extends EventAction = EventAction> {
  /** Stands above the fields, if they don't begin with tabs. */
  readonly title?: ActionTitle;
  readonly Fields: FunctionComponent<WholeActionEditorProps & ActionEditorProps<Action>>;
}

const choiceKeys = {
  'custom-code': 'customCode',
  'widget-action': 'widgetAction',
  'switch-language': 'switchLanguage',
  'call-function': 'callFunction',
  'timer-control': 'timerControl',
  'component-action': 'componentAction',
} as const satisfies Record<ActionChoice, string>;

type ActionTitle = (typeof choiceKeys)[ActionChoice] | 'screenJump';

const choiceIcons: Readonly<Record<ActionChoice, ReactNode>> = {
  'custom-code': <Braces size={14} />,
  'widget-action': <MousePointerClick size={14} />,
  'switch-language': <Languages size={14} />,
  'call-function': <FunctionSquare size={14} />,
  'timer-control': <Timer size={14} />,
  'component-action': <Component size={14} />,
};

function OperationList({
  action,
  targets,
  canBeCustomCode,
  canBeOther,
  onChoose,
}: WholeActionEditorProps) {
  const t = useTexts();
  const components = useDesign(({ kzProject }) => kzProject?.components);
  const isChosen = (choice: ActionChoice) => choice === actionChoice(action.type);
  const isShown = (choice: ActionChoice) =>
    choice !== 'component-action' ||
    isChosen(choice) ||
    targets.widgets.some(
      ({ componentId }) => findComponentById(components, componentId)?.actions?.length,
    );
  const canChoose = (choice: ActionChoice) => {
    if (choice === 'custom-code') return canBeCustomCode;
    const hasTargets = targets.widgets.length + targets.screens.length > 0;
    return canBeOther && (choice !== 'widget-action' || hasTargets);
  };
  const choices = Object.keys(choiceKeys) as ActionChoice[];
  return (
    <div className="action-operations">
      <div className="event-caption">{t('event.actionDialog.operation')}</div>
      {choices.filter(isShown).map((choice) => (
        <button
          key={choice}
          type="button"
          className="btn ghost"
          aria-pressed={isChosen(choice)}
          disabled={!canChoose(choice)}
          onClick={() => onChoose(choice)}
        >
          {choiceIcons[choice]}
          {t(`event.actions.${choiceKeys[choice]}`)}
        </button>
      ))}
    </div>
  );
}

const [leastTargetWidth, mostTargetWidth] = [220, 640];

/** The widget or the screen that something is done to. */
function TargetPane(props: WholeActionEditorProps) {
  const t = useTexts();
  const [width, setWidth] = useState(320);
  return (
    <ResizablePane
      sash="right"
      size={width}
      onResize={(next) => setWidth(clampValue(next, leastTargetWidth, mostTargetWidth))}
    >
      <div className="event-caption">{t('event.actionDialog.targetWidget')}</div>
      <TargetPicker {...props} />
    </ResizablePane>
  );
}

/** What becomes of a widget, at once or in time. */
function WidgetChangeFields({ action, siblings, targets, onPatch }: WholeActionEditorProps) {
  const t = useTexts();
  const [tab, setTab] = useState<'general' | 'animation'>('general');
  const { targetWidgetId }: ActionFields = action;
  return (
    <>
      <TabStrip
        items={[
          { key: 'general', label: t('event.actionDialog.tabGeneral') },
          { key: 'animation', label: t('event.actionDialog.tabAnimation') },
        ]}
        active={tab}
        onChange={setTab}
      />
      {/* It remembers the part and state that were chosen before anything is ticked. */}
      <Activity mode={tab === 'general' ? 'visible' : 'hidden'}>
        <SetStyleActionEditor
          key={action.id}
          action={action}
          siblings={siblings}
          targetWidget={targets.widgets.find(({ id }) => id === targetWidgetId)}
          onPatch={onPatch}
        />
      </Activity>
      {tab === 'animation' && (
        <AnimationModeToggles action={action} siblings={siblings} onPatch={onPatch} />
      )}
    </>
  );
}

const CustomCodeFields = ({ action, onPatch }: ActionEditorProps<ActionOf<'custom-code'>>) => (
  <CustomCodeEditor
    value={action.customCode ?? ''}
    onChange={(customCode) => onPatch({ customCode })}
  />
);

const widgetChange: ActionPane = { Fields: WidgetChangeFields };

const panes: { readonly [Type in EventActionType]: ActionPane<ActionOf<Type>> } = {
  'call-function': { title: 'callFunction', Fields: CallFunctionActionEditor },
  'custom-code': { title: 'customCode', Fields: CustomCodeFields },
  'timer-control': { title: 'timerControl', Fields: TimerControlActionEditor },
  'screen-jump': { title: 'screenJump', Fields: ScreenJumpActionEditor },
  'switch-language': { title: 'switchLanguage', Fields: SwitchLanguageActionEditor },
  'widget-action': widgetChange,
  'set-style': widgetChange,
  'play-animation': widgetChange,
  'component-action': { title: 'componentAction', Fields: ComponentActionEditor },
};
