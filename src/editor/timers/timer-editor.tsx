/*
 * Edits one timer: a header with its place and commands, its settings, and the list of its
 * actions. The timer comes in through the row and isn't copied into state, so an edit builds a new
 * timer, goes out through onChange and returns as a new row. Settings that depend on the timer's
 * scope pass through patchTimer, while the name and the actions are set directly. Problems are
 * found elsewhere and arrive as issues in the row; two small tables turn them into notices beside
 * the fields they concern.
 */
import { ArrowUpRight, Copy, Trash2, TriangleAlert } from 'lucide-react';
import { type ReactNode, useId, useState } from 'react';
import { toggled } from '../../base/lists.ts';
import { isActionComplete } from '../../model/events/action-checks.ts';
import type { Screen } from '../../model/project/screen.ts';
import type { TimerDef } from '../../model/timers/timer-def.ts';
import type { TimerIssue } from '../../model/timers/timer-issues.ts';
import type { TimerRow } from '../../model/timers/timer-rows.ts';
import { patchTimer, type TimerPatch } from '../../model/timers/timer-rules.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { NumberInput } from '../controls/number-inputs.tsx';
import { Popover, PopoverPanel, PopoverToggle } from '../controls/popover.tsx';
import { PropertyRow } from '../controls/property-row.tsx';
import { StyledSwitch } from '../controls/switches.tsx';
import { Input } from '../controls/text-fields.tsx';
import { UiIdInfo, useUiId } from '../controls/ui-id-info.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { TimerActionList } from './timer-action-list.tsx';

export interface TimerEditorProps {
  readonly row: TimerRow;
  /**
   * The screens that the timer can be copied to. When there are none, the copy button is disabled.
   */
  readonly otherScreens: readonly Pick<Screen, 'id' | 'name'>[];
  /**
   * Gets the complete timer, not a patch.
   */
  readonly onChange: (timer: TimerDef) => void;
  readonly onDelete: () => void;
  readonly onCopy: (screenIds: readonly string[]) => void;
}

/** One timer: when it runs, and what it does then. */
export function TimerEditor(props: TimerEditorProps) {
  const { row, onChange } = props;
  // The action list replaces only the actions and takes over the other fields from the row. Its
  // owner id is the screenId of the row, which stands for the project if the timer is global.
  return (
    <div className="timer-editor">
      <TimerHeader {...props} />
      <div className="timer-sections">
        <TimerSettings {...props} />
        <TimerActionList
          actions={row.timer.actions}
          ownerId={row.screenId}
          notices={<ActionNotices {...row} />}
          onChange={(actions) => onChange({ ...row.timer, actions })}
        />
      </div>
    </div>
  );
}

function TimerHeader({ row, otherScreens, onDelete, onCopy }: TimerEditorProps) {
  const t = useTexts();
  const { screenId, screenName, scope, timer, issues } = row;
  // A global timer has no screen of its own, so the screen's name, the jump to it and the copying
  // to other screens are left out.
  const isGlobal = scope === 'global';
  return (
    <header>
      <strong className="cut" title={timer.varName}>
        {timer.varName}
      </strong>
      {issues.length > 0 && (
        <span title={t('timersPanel.hasIssue')} className="warn">
          <TriangleAlert size={14} aria-label={t('timersPanel.hasIssue')} />
        </span>
      )}
      {/* Beside the name of the screen it can be spared. */}
      <span className="badge" data-of-screen={!isGlobal || undefined}>
        {t(isGlobal ? 'timersPanel.globalGroup' : 'timersPanel.scopeScreen')}
      </span>
      {!isGlobal && (
        <>
          <span className="cut" title={screenName}>
            {t('timersPanel.screenLabel')} <b>{screenName}</b>
          </span>
          <button
            type="button"
            className="btn ghost small"
            title={t('timersPanel.goToScreen')}
            aria-label={t('timersPanel.goToScreen')}
            onClick={() => design.switchScreen(screenId)}
          >
            <ArrowUpRight size={14} />
            <span>{t('timersPanel.goToScreen')}</span>
          </button>
        </>
      )}
      <span className="timer-header-end">
        {!isGlobal && <CopyTimerToScreens screens={otherScreens} onCopy={onCopy} />}
        <IconButton label={t('properties.timers.remove')} className="small" onClick={onDelete}>
          <Trash2 size={14} />
        </IconButton>
      </span>
    </header>
  );
}

/**
 * The name is stored as typed, even when it is invalid or already used, so the user can pass
 * through such names while typing. The issues then mark the input. A name that shadows a global
 * one gives a warning below but doesn't mark the input as invalid.
 */
function TimerSettings({ row, onChange }: TimerEditorProps) {
  const t = useTexts();
  const { scope, timer, issues } = row;
  // A timer may lack these two optional fields; it then shows a repeat count of 0 and isn't
  // limited to the active screen.
  const { id, varName, periodMs, repeatCount = 0, autoStart, activeOnly = false } = timer;
  // Timing and switches go through patchTimer with the scope, so the rules for timers are applied
  // in one place. Writing these fields directly would go past them.
  const change = (patch: TimerPatch) => onChange(patchTimer(timer, patch, scope));
  // The switch for running only while active is offered just for timers of a screen, and its hint
  // changes with its state. Global timers get a general note instead.
  return (
    <section className="timer-settings">
      <div className="caption">{t('timersPanel.settingsTitle')}</div>
      <PropertyRow label={t('properties.timers.varName')}>
        <Input
          className="code"
          value={varName}
          spellCheck={false}
          aria-invalid={issues.includes('invalidName') || issues.includes('duplicateName')}
          onChange={(event) => onChange({ ...timer, varName: event.target.value })}
        />
      </PropertyRow>
      <Notices issues={issues} notices={nameNotices} />
      <UiIdInfo {...useUiId('timerId', id)} />
      <PropertyRow label={t('properties.timers.period')}>
        <NumberInput value={periodMs} min={1} onChange={(ms) => change({ periodMs: ms })} />
      </PropertyRow>
      <PropertyRow label={t('properties.timers.repeat')}>
        <NumberInput
          value={repeatCount}
          min={0}
          onChange={(count) => change({ repeatCount: count })}
        />
      </PropertyRow>
      <p className="row-note muted">{t('properties.timers.repeatHint')}</p>
      <TimerToggle
        checked={autoStart}
        label={t('properties.timers.autoStart')}
        onChange={(isOn) => change({ autoStart: isOn })}
      />
      {scope === 'screen' && (
        <TimerToggle
          checked={activeOnly}
          label={t('properties.timers.activeOnly')}
          hint={t(activeOnly ? 'properties.timers.activeOnlyHint' : 'properties.timers.alwaysHint')}
          onChange={(isOn) => change({ activeOnly: isOn })}
        />
      )}
      {scope === 'global' && <p className="row-note muted">{t('timersPanel.globalHint')}</p>}
      <p className="row-note muted">{t('properties.timers.timingHint')}</p>
    </section>
  );
}

interface TimerToggleProps {
  readonly checked: boolean;
  readonly label: string;
  /**
   * Shown inside the label, so a click on the hint works the switch too. The switch has its own
   * aria-label, which keeps the hint out of its accessible name.
   */
  readonly hint?: string;
  readonly onChange: (isOn: boolean) => void;
}

function TimerToggle({ checked, label, hint, onChange }: TimerToggleProps) {
  // Several toggles are on the page at once, so each needs its own id to tie its label to its
  // switch.
  const id = useId();
  return (
    <div className="timer-toggle">
      <StyledSwitch id={id} aria-label={label} checked={checked} onCheckedChange={onChange} />
      <label htmlFor={id}>
        {label}
        {hint && <small>{hint}</small>}
      </label>
    </div>
  );
}

interface CopyTimerToScreensProps {
  readonly screens: readonly Pick<Screen, 'id' | 'name'>[];
  readonly onCopy: (screenIds: readonly string[]) => void;
}

/**
 * Collects screens in a popover and reports them together, so nothing is copied while the user is
 * still ticking.
 */
function CopyTimerToScreens({ screens, onCopy }: CopyTimerToScreensProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  // The ids of the ticked screens, kept only while the popover is in use.
  const [chosen, setChosen] = useState<ReadonlySet<string>>(new Set());
  // Empties the choice on opening and on closing, so ticks from an abandoned attempt can't slip
  // into the next copy.
  const open = (opens: boolean) => {
    setIsOpen(opens);
    setChosen(new Set());
  };
  return (
    <Popover open={isOpen} onOpenChange={open}>
      <PopoverToggle>
        <button
          type="button"
          className="btn ghost small"
          title={t('properties.timers.copyTo')}
          aria-label={t('properties.timers.copyTo')}
          disabled={screens.length === 0}
        >
          <Copy size={14} />
          <span>{t('properties.timers.copyTo')}</span>
        </button>
      </PopoverToggle>
      <PopoverPanel label={t('properties.timers.copyTo')} align="end" className="timer-copy">
        <strong>{t('properties.timers.copyTo')}</strong>
        <div>
          {screens.map(({ id, name }) => (
            <label key={id} className="popup-item">
              <input
                type="checkbox"
                checked={chosen.has(id)}
                onChange={() => setChosen(toggled(chosen, id))}
              />
              <span className="cut">{name}</span>
            </label>
          ))}
        </div>
        <button
          type="button"
          className="btn primary"
          disabled={chosen.size === 0}
          onClick={() => {
            // The set becomes a plain array, as onCopy expects. The button is disabled while
            // nothing is ticked, so the array isn't empty.
            onCopy([...chosen]);
            open(false);
          }}
        >
          {t('properties.timers.copyConfirm')}
        </button>
      </PopoverPanel>
    </Popover>
  );
}

/**
 * Ties a found issue to the text that explains it. The tone is also used as the class name of the
 * paragraph.
 */
interface Notice {
  readonly issue: TimerIssue;
  readonly text: TextKey;
  readonly tone: 'error' | 'warn';
}

/**
 * These appear right below the name. The order in a table decides the order on the page, not the
 * order in which the issues were found.
 */
const nameNotices: readonly Notice[] = [
  { issue: 'invalidName', text: 'properties.timers.invalidName', tone: 'error' },
  { issue: 'duplicateName', text: 'properties.timers.duplicateName', tone: 'error' },
  { issue: 'shadowsGlobal', text: 'timersPanel.issue.shadowsGlobal', tone: 'warn' },
];

/**
 * These appear above the action cards. An issue that is in neither table still lights the warning
 * sign in the header but gets no text here.
 */
const actionNotices: readonly Notice[] = [
  { issue: 'invalidCallback', text: 'event.callFunction.invalid', tone: 'error' },
  { issue: 'incompleteAction', text: 'timersPanel.issue.incompleteActionAt', tone: 'warn' },
  { issue: 'noAction', text: 'timersPanel.issue.noAction', tone: 'warn' },
  { issue: 'actionAfterJump', text: 'timersPanel.issue.actionAfterJump', tone: 'warn' },
];

/** What keeps the actions of a timer from doing what is meant. */
function ActionNotices({ timer, issues }: Pick<TimerRow, 'timer' | 'issues'>): ReactNode {
  const t = useTexts();
  // Gathers the positions of incomplete actions, counted from 1 as a user would. An empty array
  // adds nothing to the result, so of three actions with the second and third incomplete, [2, 3]
  // remains.
  const incomplete = timer.actions.flatMap((action, index) =>
    isActionComplete(action) ? [] : index + 1,
  );
  // The positions are handed over in any case, but they are seen only if the issues include one
  // whose text uses them.
  return (
    <Notices issues={issues} notices={actionNotices} list={incomplete.join(t('common.comma'))} />
  );
}

interface NoticesProps {
  readonly issues: readonly TimerIssue[];
  readonly notices: readonly Notice[];
  /**
   * Fills the "list" slot of a text, if it has one.
   */
  readonly list?: string;
}

function Notices({ issues, notices, list = '' }: NoticesProps) {
  const t = useTexts();
  // Goes through the table and keeps what the issues contain, so an issue is shown once even if it
  // was reported twice, and the issue can serve as the key. Without a match the array is empty and
  // nothing is drawn.
  return notices
    .filter(({ issue }) => issues.includes(issue))
    .map(({ issue, text, tone }) => (
      <p key={issue} className={`row-note ${tone}`}>
        {t(text, { list })}
      </p>
    ));
}
