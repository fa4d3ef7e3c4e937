import { ChevronDown } from 'lucide-react';
import { useId, useState } from 'react';
import { groupBy } from '../../base/lists.ts';
import { isFound } from '../../base/search.ts';
import type { WidgetRow } from '../../model/timers/timer-targets.ts';
import { ChoiceButtons } from '../controls/choice-buttons.tsx';
import { useFieldName } from '../controls/field-label.tsx';
import { LongList } from '../controls/long-list.tsx';
import { Popover, PopoverPanel, PopoverToggle } from '../controls/popover.tsx';
import { isEnter } from '../controls/pressed-key.ts';
import { SearchField } from '../controls/search-field.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface TimerTargetPickerProps {
  /** The id of the present target; empty for none. */
  readonly value: string;
  readonly targets: readonly WidgetRow[];
  readonly typeLabel: (type: string) => string;
  /** Why a widget of this type can't be the target. */
  readonly reason: (type: string) => string | undefined;
  readonly onPick: (widgetId: string) => void;
}

const entryHeight = 28;

/** Chooses one of all widgets of all screens. */
export function TimerTargetPicker(props: TimerTargetPickerProps) {
  const { value, targets, onPick } = props;
  const t = useTexts();
  const chosenId = useId();
  const name = useFieldName(undefined, chosenId);
  const [isOpen, setIsOpen] = useState(false);
  const current = targets.find(({ widgetId }) => widgetId === value);
  return (
    <Popover open={isOpen} onOpenChange={setIsOpen}>
      <PopoverToggle>
        <button type="button" {...name} className="field select" title={current?.varName}>
          <span id={chosenId} className={current ? 'cut' : 'cut muted'}>
            {current?.varName ?? t('timersPanel.actions.selectWidget')}
          </span>
          <ChevronDown size={14} />
        </button>
      </PopoverToggle>
      <PopoverPanel
        label={t('timersPanel.actions.selectWidget')}
        align="start"
        className="timer-targets"
      >
        <TargetChoice
          {...props}
          current={current}
          onPick={(id) => {
            onPick(id);
            setIsOpen(false);
          }}
        />
      </PopoverPanel>
    </Popover>
  );
}

function TargetChoice({
  targets,
  typeLabel,
  reason,
  current,
  onPick,
}: TimerTargetPickerProps & { readonly current?: WidgetRow }) {
  const t = useTexts();
  const keyOfCurrent = (by: TargetGrouping) => (current ? targetGroupKey(current, by) : '');
  const [query, setQuery] = useState('');
  const [grouping, setGrouping] = useState<TargetGrouping>('screen');
  const [groupKey, setGroupKey] = useState(keyOfCurrent('screen'));
  const filtered = filterTargets(targets, query, typeLabel);
  const groups = groupTargets(filtered, grouping, typeLabel);
  const group = groups.find(({ key }) => key === groupKey);
  const listed = group?.items ?? filtered;
  const tagOf = ({ screenName, type }: WidgetRow) => {
    if (!group) return `${screenName} · ${typeLabel(type)}`;
    return grouping === 'screen' ? typeLabel(type) : screenName;
  };
  const railEntry = (key: string, label: string, count: number) => (
    <button
      key={key}
      type="button"
      className="btn ghost small"
      title={label}
      aria-current={key === (group?.key ?? '')}
      onClick={() => setGroupKey(key)}
    >
      <span className="cut">{label}</span>
      <span className="muted">{count}</span>
    </button>
  );
  return (
    <div
      onKeyDown={(event) => {
        if (!isEnter(event) || !(event.target instanceof HTMLInputElement)) return;
        const first = listed.find(({ type }) => !reason(type));
        if (first) onPick(first.widgetId);
      }}
    >
      <div className="timer-targets-top">
        <SearchField
          label={t('timersPanel.actions.pickerSearch')}
          value={query}
          onChange={setQuery}
        />
        <ChoiceButtons
          value={grouping}
          options={[
            { value: 'screen', label: t('timersPanel.actions.pickerByScreen') },
            { value: 'type', label: t('timersPanel.actions.pickerByType') },
          ]}
          onChange={(by) => {
            setGrouping(by);
            setGroupKey(keyOfCurrent(by));
          }}
        />
      </div>
      <div className="timer-targets-box">
        <div className="timer-targets-rail">
          {railEntry('', t('timersPanel.actions.pickerAll'), filtered.length)}
          {groups.map(({ key, label, items }) => railEntry(key, label, items.length))}
        </div>
        {listed.length === 0 ? (
          <p className="muted">{t('timersPanel.actions.pickerNoMatch')}</p>
        ) : (
          <LongList count={listed.length} rowHeight={entryHeight}>
            {(index) => {
              const target = listed[index];
              if (!target) return null;
              const obstacle = reason(target.type);
              return (
                <button
                  type="button"
                  className="btn ghost"
                  aria-pressed={target === current}
                  aria-disabled={obstacle !== undefined}
                  title={obstacle}
                  onClick={() => !obstacle && onPick(target.widgetId)}
                >
                  <code className="cut">{target.varName}</code>
                  <span className="muted">{tagOf(target)}</span>
                </button>
              );
            }}
          </LongList>
        )}
      </div>
    </div>
  );
}

interface TargetGroup {
  /** The id of a screen or a widget type. */
  readonly key: string;
  readonly label: string;
  readonly items: readonly WidgetRow[];
}

type TargetGrouping = 'screen' | 'type';

/** The widgets whose name or type is searched for. */
function filterTargets(
  targets: readonly WidgetRow[],
  query: string,
  typeLabel: (type: string) => string,
): readonly WidgetRow[] {
  return targets.filter(({ varName, type }) => isFound(query, [varName, typeLabel(type)]));
}

/** Screens in the order of the project, types by their names. */
function groupTargets(
  targets: readonly WidgetRow[],
  grouping: TargetGrouping,
  typeLabel: (type: string) => string,
): readonly TargetGroup[] {
  const groups = [...groupBy(targets, (target) => targetGroupKey(target, grouping))].map(
    ([key, items]) => ({
      key,
      label: grouping === 'type' ? typeLabel(key) : (items[0]?.screenName ?? ''),
      items,
    }),
  );
  return grouping === 'type' ? groups.sort((a, b) => a.label.localeCompare(b.label)) : groups;
}

function targetGroupKey({ screenId, type }: WidgetRow, grouping: TargetGrouping): string {
  return grouping === 'type' ? type : screenId;
}
