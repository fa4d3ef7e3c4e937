/*
 * Shows the actions of one timer in order and lets the user add, edit, move and remove them. The
 * caller owns the list: an edit builds a new array and passes it to onChange, and the cards appear
 * changed once the new list comes back as a prop. Only the set of opened cards is kept here. A
 * scope worked out from the project and the owner is shared by the cards, so what they can choose
 * from is gathered once and not per card.
 */
import { type ReactNode, useMemo, useState } from 'react';
import { toggled } from '../../base/lists.ts';
import {
  actionEditorKind,
  createAction,
  type TimerActionKind,
  timerActionKindLabelKeys,
  timerActionKinds,
} from '../../model/events/action-kinds.ts';
import { findActionProblem } from '../../model/events/action-problems.ts';
import type { EventAction } from '../../model/events/event-action.ts';
import { swapped } from '../../model/events/event-edits.ts';
import {
  getActiveLanguageCodes,
  getOtherLanguage,
  getStartupLanguage,
  readI18n,
} from '../../model/texts/languages.ts';
import { globalTimerScreenId } from '../../model/timers/timer-def.ts';
import { listAllWidgets, listTimerTargets } from '../../model/timers/timer-targets.ts';
import { Select } from '../controls/select.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { TimerActionCard } from './timer-action-card.tsx';
import type { TimerActionScope } from './timer-action-scope.ts';

export interface TimerActionListProps {
  readonly actions: readonly EventAction[];
  /** The timer's screen, or the id that stands for the project. */
  readonly ownerId: string;
  readonly notices: ReactNode;
  /**
   * Gets the complete new list, never a single action.
   */
  readonly onChange: (actions: readonly EventAction[]) => void;
}

/** What a timer does each time that it runs, from top to bottom. */
export function TimerActionList({ actions, ownerId, notices, onChange }: TimerActionListProps) {
  const t = useTexts();
  const scope = useTimerActionScope(ownerId);
  // Holds ids and not positions, so a card stays open when it is moved or when another one is
  // removed.
  const [openIds, setOpenIds] = useState<ReadonlySet<string>>(new Set());
  const toggleExtras = (id: string) => setOpenIds(toggled(openIds, id));
  // With no active language the menu entry for switching is disabled and its title tells why.
  // Actions that already exist are still listed.
  const canSwitchLanguage = scope.activeLanguageCodes.length > 0;
  const add = (kind: TimerActionKind) => {
    // The language is passed for whichever kind is added, so createAction can start a language
    // switch with a language already filled in.
    const action = createAction(kind, { languageCode: getOtherLanguage(scope.i18n) });
    onChange([...actions, action]);
    // Code is typed in the extra fields, so they open at once. The id is new and not yet in the
    // set, which is why toggling opens them.
    if (kind === 'custom-code') toggleExtras(action.id);
  };
  // A set, so a hint shows once even if several actions are of its kind.
  const kinds = new Set(actions.map(actionEditorKind));
  return (
    <section className="timer-actions">
      <div className="caption">
        <h3>
          {t('timersPanel.actions.title')} <span className="muted">{actions.length}</span>
        </h3>
        <Select<TimerActionKind | ''>
          aria-label={t('timersPanel.actions.add')}
          value=""
          placeholder={t('timersPanel.actions.add')}
          options={timerActionKinds.map((kind) => ({
            value: kind,
            label: t(timerActionKindLabelKeys[kind]),
            ...(kind === 'switch-language' &&
              !canSwitchLanguage && {
                disabled: true,
                title: t('timersPanel.actions.noLanguagesMenuHint'),
              }),
          }))}
          onChange={(kind) => kind && add(kind)}
        />
      </div>
      {notices}
      {actions.length === 0 && <p className="timer-no-actions">{t('timersPanel.actions.empty')}</p>}
      <ol>
        {actions.map((action, index) => (
          <TimerActionCard
            key={action.id}
            action={action}
            index={index}
            count={actions.length}
            scope={scope}
            isOpen={openIds.has(action.id)}
            onToggle={() => toggleExtras(action.id)}
            onChange={(changed) => onChange(actions.with(index, changed))}
            onMove={(step) => onChange(swapped(actions, index, index + step))}
            onRemove={() => onChange(actions.toSpliced(index, 1))}
          />
        ))}
      </ol>
      {hintKeys(ownerId)
        .filter(([kind]) => kinds.has(kind))
        .map(([kind, key]) => (
          <p key={kind} className="row-note muted">
            {t(key)}
          </p>
        ))}
    </section>
  );
}

/**
 * The order of these pairs is the order of the hints below the list, whatever the order of the
 * actions. A kind without a pair has no hint.
 */
function hintKeys(ownerId: string): readonly (readonly [TimerActionKind, TextKey])[] {
  // For a timer of the project the key of the code hint ends in "Global", for a timer of a screen
  // it has no ending.
  const isGlobal = ownerId === globalTimerScreenId;
  return [
    ['call-function', 'timersPanel.actions.callFunctionHint'],
    ['custom-code', `timersPanel.actions.customCodeHint${isGlobal ? 'Global' : ''}`],
    ['set-content', 'timersPanel.actions.contentHint'],
    ['switch-language', 'timersPanel.actions.languageHint'],
  ];
}

function useTimerActionScope(ownerId: string): TimerActionScope {
  const project = useDesign((state) => state.kzProject);
  // Walks through the widgets of all screens, so the result is kept until the project or the owner
  // changes. This relies on an edit giving a new project object, since a change inside the old one
  // would go unnoticed.
  return useMemo(() => {
    // Without a project the lists are empty.
    const { screens = [], timers = [] } = project ?? {};
    const i18n = readI18n(project);
    const widgets = listAllWidgets(screens);
    // The owner's id is passed as the document id, so a problem is judged from where the timer
    // lives. Without a project no problem is reported.
    return {
      problemOf: (action) =>
        project ? findActionProblem(project, action, { documentId: ownerId }) : undefined,
      screens,
      widgets,
      widgetTypes: new Map(widgets.map(({ widgetId, type }) => [widgetId, type])),
      timers: listTimerTargets(ownerId, screens, timers),
      i18n,
      startupLanguage: getStartupLanguage(i18n),
      activeLanguageCodes: getActiveLanguageCodes(project),
      usesMultiLanguage: project?.settings?.useMultiLanguage === true,
    };
  }, [project, ownerId]);
}
