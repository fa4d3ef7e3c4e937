/*
 * Lays out the properties of one screen and writes each change to the design store under the
 * screen's id. Name, flags and scrollbar mode go through updateScreen, while new timers go through
 * updateTimers with the whole list of the screen. Only the name field and its hint keep a state of
 * their own, for a text that may not reach the store yet. The box comes from the display of the
 * project, not from the screen.
 */
import { Clock, ListTree, Plus } from 'lucide-react';
import { useState } from 'react';
import type { Screen, ScrollbarMode } from '../../../model/project/screen.ts';
import { screenNameProblem } from '../../../model/project/screen-name-problem.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import { collectTimerIssues } from '../../../model/timers/timer-issues.ts';
import { createTimer, nextTimerVarName } from '../../../model/timers/timer-rules.ts';
import { scrollbarModeProp } from '../../../model/widgets/shared-props.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { isEscape } from '../../controls/pressed-key.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { screenNameHint } from '../../controls/screen-name-hint.ts';
import { Section } from '../../controls/section.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { TimerIssueMark } from '../../controls/timer-issue-mark.tsx';
import { UiIdInfo, useUiId } from '../../controls/ui-id-info.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { FlagsRow } from '../rows/flags-row.tsx';
import { GeometryRows } from '../rows/geometry-rows.tsx';
import { PropertyEditor } from '../rows/property-editor.tsx';
import { ScreenBackground } from './screen-background.tsx';

/** A screen is as large as the display, so its box is only shown. */
export function ScreenView({ screen }: { readonly screen: Screen }) {
  const t = useTexts();
  // A screen without timers gets an empty list, so TimersSection can count, spread and map it
  // without a check.
  const { id, name, flags, scrollbarMode, timers = [] } = screen;
  // Without a project, or before it has a display size to give, width and height are shown as 0.
  const w = useDesign(({ kzProject }) => kzProject?.display.width ?? 0);
  const h = useDesign(({ kzProject }) => kzProject?.display.height ?? 0);
  // An unset scrollbarMode is shown as the default of scrollbarModeProp but isn't stored until a
  // choice is made. The cast to ScrollbarMode holds as long as that definition offers no other
  // values.
  return (
    <>
      <ScreenNameEditor
        screenName={name}
        onRename={(newName) => design.updateScreen(id, { name: newName })}
      />
      <UiIdInfo {...useUiId('screenName', name)} />
      <GeometryRows box={{ x: 0, y: 0, w, h }} />
      <FlagsRow flags={flags} onChange={(chosen) => design.updateScreen(id, { flags: chosen })} />
      <PropertyRow label={t(scrollbarModeProp.label)}>
        <PropertyEditor
          def={scrollbarModeProp}
          value={scrollbarMode ?? scrollbarModeProp.defaultValue}
          onChange={(mode) => design.updateScreen(id, { scrollbarMode: mode as ScrollbarMode })}
        />
      </PropertyRow>
      <TimersSection screenId={id} timers={timers} />
      <Section caption={t('properties.style')}>
        <ScreenBackground screen={screen} />
      </Section>
    </>
  );
}

interface ScreenNameEditorProps {
  /**
   * Shown whenever no text is held back, so it has to follow onRename for accepted letters to stay
   * in the field.
   */
  readonly screenName: string;
  /** Called for every letter, but not for those that an input method is still joining. */
  readonly onRename: (name: string) => void;
}

/** A text that can't be a name stays in the field until the field is left. */
function ScreenNameEditor({ screenName, onRename }: ScreenNameEditorProps) {
  const t = useTexts();
  // The text that is kept from the store; undefined lets the field show screenName.
  const [refused, setRefused] = useState<string>();
  // A text that an input method is still joining is held as refused too, so a hint can show before
  // the joining ends.
  const hint = screenNameHint(refused ?? '', t);
  // Both a change and the end of a composition come through here. A valid name typed plainly is
  // handed to onRename at once. The same name in the middle of a composition is only held, and the
  // call from onCompositionEnd, where isJoining is false, judges the finished text and hands it
  // on.
  const take = (text: string, isJoining = false) => {
    const isName = !isJoining && !screenNameProblem(text);
    // The field is controlled, so a text that isn't stored must be held here. Otherwise React
    // would put the old name back and the letters being joined would be lost.
    setRefused(isName ? undefined : text);
    if (isName) onRename(text);
  };
  return (
    <>
      <PropertyRow label={t('properties.varName')}>
        <Input
          value={refused ?? screenName}
          aria-invalid={hint !== undefined}
          onChange={({ target, nativeEvent }) =>
            take(target.value, (nativeEvent as InputEvent).isComposing)
          }
          onCompositionEnd={({ currentTarget }) => take(currentTarget.value)}
          onBlur={() => setRefused(undefined)}
          onKeyDown={(press) => {
            // Blurring runs onBlur, which drops the held text. Names that already went to onRename
            // stay.
            if (isEscape(press)) press.currentTarget.blur();
          }}
        />
      </PropertyRow>
      {hint && <p className="row-note error">{hint}</p>}
    </>
  );
}

interface TimersSectionProps {
  readonly screenId: string;
  /**
   * Also what the name of a new timer and the issues of each listed timer are worked out from.
   */
  readonly timers: readonly TimerDef[];
}

/** An overview of a screen's timers. They are edited in the panel below the canvas. */
function TimersSection({ screenId, timers }: TimersSectionProps) {
  const t = useTexts();
  // Turns a null project into undefined, the form in which collectTimerIssues is given a missing
  // one.
  const project = useDesign((state) => state.kzProject) ?? undefined;
  // The new timer gets a name derived from the present ones and goes to the end of a new array.
  // updateTimers is given the full list of the owner, so without the spread it would receive the
  // new timer alone.
  const add = () => {
    const timer = createTimer(nextTimerVarName(timers));
    design.updateTimers([{ ownerId: screenId, timers: [...timers, timer] }]);
    // Focus follows the update, because the id belongs to a timer that the store has only just
    // been given.
    design.focusTimer(screenId, timer.id);
  };
  // With no timers the caption has no count and a note stands in for the rows. Each row is checked
  // against the full list, so its issue mark can change when another timer does.
  return (
    <Section
      caption={
        <span className="check">
          <Clock size={14} />
          {t('properties.timers.title')}
          {timers.length > 0 && ` (${timers.length})`}
        </span>
      }
      actions={
        <>
          <IconButton label={t('properties.timers.manage')} onClick={() => design.focusTimer()}>
            <ListTree size={16} />
          </IconButton>
          <IconButton label={t('properties.timers.add')} onClick={add}>
            <Plus size={16} />
          </IconButton>
        </>
      }
    >
      {timers.length === 0 && <p className="row-note muted">{t('properties.timers.empty')}</p>}
      <ul className="link-list">
        {timers.map((timer) => (
          <li key={timer.id}>
            <button type="button" onClick={() => design.focusTimer(screenId, timer.id)}>
              <span className="cut">{timer.varName}</span>
              <span className="hint">{timerSummary(timer, t)}</span>
              <TimerIssueMark
                issues={collectTimerIssues(timer, timers, 'screen', { project, ownerId: screenId })}
              />
            </button>
          </li>
        ))}
      </ul>
    </Section>
  );
}

/** 1000ms · forever · This screen only */
function timerSummary({ periodMs, repeatCount, activeOnly }: TimerDef, t: Lookup): string {
  // A count of 0 is falsy and reads as forever, just like a missing one; a count of 3 is put into
  // the repeat text.
  const repeat = repeatCount
    ? t('properties.timers.summaryRepeat', { count: repeatCount })
    : t('properties.timers.summaryForever');
  const mode = t(activeOnly ? 'properties.timers.modeActive' : 'properties.timers.modeAlways');
  // The period is never converted to seconds: 60000 reads 60000ms.
  return `${periodMs}ms · ${repeat} · ${mode}`;
}
