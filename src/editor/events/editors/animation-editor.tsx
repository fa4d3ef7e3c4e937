/*
 * Draws a card for each axis on which an action can animate its widget. `readAnimationRow`
 * supplies the track of the axis and tells whether it is locked, for which it is also given the
 * sibling actions. A change in a field is laid over that track, and the new track is then laid
 * over the action's `animation` and sent off through `onPatch`. The fields of a card are there
 * only while its axis is enabled.
 */
import {
  animationAxes,
  type AnimationAxis,
  defaultAnimations,
  leastZoom,
  readAnimationRow,
} from '../../../model/events/action-animations.ts';
import {
  type ActionFields,
  animationEasings,
  type AnimationTrack,
  type EventAction,
} from '../../../model/events/event-action.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

export interface AnimationModeTogglesProps extends ActionEditorProps {
  readonly siblings: readonly EventAction[];
}

/** The two things of a widget that an action can animate. */
export function AnimationModeToggles({ action, siblings, onPatch }: AnimationModeTogglesProps) {
  // Spread into each patch so that changing one axis carries the other along. An action that has
  // no animation yet adds nothing to the spread.
  const { animation }: ActionFields = action;
  return animationAxes.map((axis) => {
    const { track, isLocked } = readAnimationRow(action, siblings, axis);
    return (
      <PlayAnimationEditor
        key={axis}
        axis={axis}
        track={track}
        disabled={isLocked}
        onChange={(changed) => onPatch({ animation: { ...animation, [axis]: changed } })}
      />
    );
  });
}

interface PlayAnimationEditorProps {
  readonly axis: AnimationAxis;
  /**
   * As stored, without the defaults that the card shows.
   */
  readonly track: AnimationTrack;
  readonly disabled: boolean;
  readonly onChange: (track: AnimationTrack) => void;
}

function PlayAnimationEditor({ axis, track, disabled, onChange }: PlayAnimationEditorProps) {
  const t = useTexts();
  // Stored values win over the defaults. The fallbacks further down, such as 0 for a number, count
  // only where neither gives a value.
  const shown = { ...defaultAnimations[axis], ...track };
  // Builds on `track` and not on `shown`, so that defaults don't get stored by the way. Ticking
  // the checkbox of an empty track yields just `{ enabled: true }`, while the fields show the
  // default values.
  const change = (patch: Partial<AnimationTrack>) => onChange({ ...track, ...patch });
  // Makes the row for one numeric field. The table below supplies the end of its text key:
  // `timeMs` is labelled by `event.actionDialog.time`.
  const number = (field: keyof typeof numberFields, min?: number) => (
    <PropertyRow key={field} label={t(`event.actionDialog.${numberFields[field]}`)} isStacked>
      <NumberInput
        value={shown[field] ?? 0}
        min={min}
        disabled={disabled}
        onChange={(value) => change({ [field]: value })}
      />
    </PropertyRow>
  );
  // Applies to both ends of a zoom. The other axis and the time fields are given no minimum.
  const least = axis === 'zoom' ? leastZoom : undefined;
  return (
    <fieldset className="animation-card" disabled={disabled}>
      <label className="check">
        <input
          type="checkbox"
          checked={shown.enabled ?? false}
          disabled={disabled}
          onChange={(event) => change({ enabled: event.target.checked })}
        />
        {t(`event.actionDialog.${axis}`)}
      </label>
      {shown.enabled && (
        <div className="animation-fields">
          {axis === 'zoom' && <p className="hint">{t('event.actionDialog.zoomHint')}</p>}
          {number('from', least)}
          {number('to', least)}
          <PropertyRow label={t('event.actionDialog.easing')} isStacked>
            <Select
              value={shown.easing ?? 'linear'}
              disabled={disabled}
              options={animationEasings.map((easing) => ({
                value: easing,
                label: t(`event.easing.${easing}`),
              }))}
              onChange={(easing) => change({ easing })}
            />
          </PropertyRow>
          {timeFields.map((field) => number(field))}
          {callbackFields.map(([field, key]) => (
            <PropertyRow key={field} label={t(`event.actionDialog.${key}`)} isStacked>
              <Input
                className="code"
                value={shown[field] ?? ''}
                spellCheck={false}
                disabled={disabled}
                onChange={(event) => change({ [field]: event.target.value })}
              />
            </PropertyRow>
          ))}
        </div>
      )}
    </fieldset>
  );
}

/** With the keys of their labels. */
const numberFields = {
  from: 'from',
  to: 'to',
  timeMs: 'time',
  delayMs: 'delay',
  playbackTimeMs: 'playbackTime',
  playbackDelayMs: 'playbackDelay',
  repeatCount: 'repeatCount',
  repeatDelayMs: 'repeatDelay',
} as const satisfies Partial<Record<keyof AnimationTrack, string>>;

/**
 * In the order shown. `from` and `to` are left out because they stand above the easing and take
 * their own minimum.
 */
const timeFields = [
  'timeMs',
  'delayMs',
  'playbackTimeMs',
  'playbackDelayMs',
  'repeatCount',
  'repeatDelayMs',
] as const;

/**
 * Each pair holds a field of the track and the end of its text key, so `readyCbName` is labelled
 * by `event.actionDialog.readyCallback`. A name that isn't set shows as an empty field.
 */
const callbackFields = [
  ['startCbName', 'startCallback'],
  ['readyCbName', 'readyCallback'],
  ['deleteCbName', 'deleteCallback'],
] as const;
