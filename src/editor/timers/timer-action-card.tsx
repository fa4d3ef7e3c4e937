import { Settings2, Trash2, TriangleAlert } from 'lucide-react';
import { isActionComplete, isActionTargetSupported } from '../../model/events/action-checks.ts';
import { actionEditorKind, timerActionKindLabelKeys } from '../../model/events/action-kinds.ts';
import {
  type ActionFields,
  type EventAction,
  patchAction,
} from '../../model/events/event-action.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { MoveButtons } from '../controls/move-buttons.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { TimerActionExtraFields, TimerActionFields } from './timer-action-fields.tsx';
import type { TimerActionScope } from './timer-action-scope.ts';

export interface TimerActionCardProps {
  readonly action: EventAction;
  readonly index: number;
  readonly count: number;
  readonly scope: TimerActionScope;
  /** Shows the fields that are seldom needed. */
  readonly isOpen: boolean;
  readonly onToggle: () => void;
  readonly onChange: (action: EventAction) => void;
  readonly onMove: (step: -1 | 1) => void;
  readonly onRemove: () => void;
}

/** One action of a timer, edited in its place. */
export function TimerActionCard(props: TimerActionCardProps) {
  const { action, index, count, scope, isOpen, onToggle, onChange, onMove, onRemove } = props;
  const t = useTexts();
  const kind = actionEditorKind(action);
  const isSupported = isActionTargetSupported(action, scope.widgetTypes);
  const note = languageTargetLabel(action, scope);
  const isComplete = isActionComplete(action);
  const idle = isComplete && isSupported && !note?.warns ? scope.problemOf(action) : undefined;
  const problem = !isComplete
    ? 'timersPanel.actions.incomplete'
    : !isSupported
      ? 'timersPanel.actions.unsupportedAction'
      : note?.warns
        ? note.text
        : idle && (`event.problem.${idle}` as const);
  const fields = { action, scope, onToggle, onPatch };
  const hasExtras = kind === 'custom-code' || kind === 'screen-jump';
  return (
    <li data-warns={problem !== undefined || undefined}>
      <span className="timer-action-number">{index + 1}</span>
      <div className="timer-action">
        <div className="timer-action-header">
          <strong className="cut">
            {kind
              ? t(timerActionKindLabelKeys[kind])
              : t('timersPanel.actions.kind.other', { type: action.type })}
          </strong>
          {problem && (
            <span title={t(problem)} className="warn">
              <TriangleAlert size={14} aria-label={t(problem)} />
            </span>
          )}
          <span className="timer-header-end">
            {hasExtras && (
              <IconButton
                label={t('timersPanel.actions.more')}
                className="small"
                aria-expanded={isOpen}
                onClick={onToggle}
              >
                <Settings2 size={14} />
              </IconButton>
            )}
            <MoveButtons
              canMoveUp={index > 0}
              canMoveDown={index < count - 1}
              onMoveUp={() => onMove(-1)}
              onMoveDown={() => onMove(1)}
            />
            <IconButton
              label={t('timersPanel.actions.remove')}
              className="small"
              onClick={onRemove}
            >
              <Trash2 size={14} />
            </IconButton>
          </span>
        </div>
        {kind ? (
          <TimerActionFields {...fields} kind={kind} />
        ) : (
          <p className="muted">{t('timersPanel.actions.otherHint')}</p>
        )}
        {idle && <p className="warn">{t(`event.problem.${idle}`)}</p>}
        {!isSupported && <p className="warn">{t('timersPanel.actions.unsupportedAction')}</p>}
        {note && (
          <p className={note.warns ? 'warn' : 'muted'}>
            {t(note.text)}{' '}
            {note.offersSetUp && (
              <button
                type="button"
                className="btn small"
                onClick={() => design.setActiveBottomTab('i18n')}
              >
                {t('timersPanel.actions.goToI18n')}
              </button>
            )}
          </p>
        )}
        {isOpen && hasExtras && <TimerActionExtraFields {...fields} />}
      </div>
    </li>
  );

  function onPatch(patch: ActionFields): void {
    onChange(patchAction(action, patch));
  }
}

interface LanguageNote {
  readonly text: TextKey;
  readonly warns: boolean;
  readonly offersSetUp?: boolean;
}

/** Why a switch of the language may not do what is expected. */
function languageTargetLabel(
  action: EventAction,
  {
    i18n: { languages },
    startupLanguage,
    activeLanguageCodes,
    usesMultiLanguage,
  }: TimerActionScope,
): LanguageNote | undefined {
  if (action.type !== 'switch-language') return undefined;
  if (activeLanguageCodes.length === 0) {
    const isAlone = usesMultiLanguage && languages.length === 1;
    const text = `timersPanel.actions.${isAlone ? 'singleLanguage' : 'noLanguages'}` as const;
    return { text, warns: true, offersSetUp: true };
  }
  const { languageCode } = action;
  if (languageCode && !activeLanguageCodes.includes(languageCode)) {
    return { text: 'timersPanel.actions.languageMissing', warns: true };
  }
  return languageCode && languageCode === startupLanguage
    ? { text: 'timersPanel.actions.sameAsStartup', warns: false }
    : undefined;
}
