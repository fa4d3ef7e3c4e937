/*
 * Offers two linked selects, one for the part of a widget and one for the state of that part. Both
 * report a complete place through the same callback and keep nothing themselves, so the parent has
 * to pass the new place back in. The list of states follows the chosen part.
 */
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { getStyleParts, type ProfileStyle } from '../../../model/styles/style-parts.ts';
import { getStyleStates } from '../../../model/styles/style-states.ts';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { StylePlace } from './style-edits.ts';

export interface StylePlaceSelectProps {
  readonly widgetType: string;
  readonly profileStyle?: ProfileStyle;
  readonly styleChanges: readonly StyleChange[];
  readonly place: StylePlace;
  readonly onChange: (place: StylePlace) => void;
}

/** Chooses the part and the state to style. A dot marks those that something is set for. */
export function StylePlaceSelect({
  widgetType,
  profileStyle,
  styleChanges,
  place,
  onChange,
}: StylePlaceSelectProps) {
  const t = useTexts();
  const statesOf = (part: string) => getStyleStates(widgetType, part);
  // A part is marked if it has a change in whichever state, a state only if the change is for the
  // chosen part too. A change to main in pressed marks main, and marks pressed only while main is
  // chosen.
  const option = (value: string, label: string, isChanged: boolean) => ({
    value,
    label: isChanged ? <span className="changed-place">{label}</span> : label,
  });
  // Parts differ in their states. Going from pressed to a part that has no such state gives
  // default, and part and state go out in one call so that no pair that doesn't exist is reported
  // between them.
  const changePart = (part: string) =>
    onChange({ part, state: statesOf(part).find((state) => state === place.state) ?? 'default' });
  return (
    <div className="style-places">
      <Select
        aria-label={t('event.actionDialog.stylePart')}
        title={t('event.actionDialog.stylePart')}
        value={place.part}
        onChange={changePart}
        options={getStyleParts(widgetType, profileStyle).map((part) =>
          option(
            part,
            t(`event.styleParts.${part}`),
            styleChanges.some((change) => change.part === part),
          ),
        )}
      />
      <Select
        aria-label={t('event.actionDialog.styleState')}
        title={t('event.actionDialog.styleState')}
        value={place.state}
        onChange={(state) => onChange({ ...place, state })}
        options={statesOf(place.part).map((state) =>
          option(
            state,
            t(`event.styleStates.${state}`),
            styleChanges.some((change) => change.part === place.part && change.state === state),
          ),
        )}
      />
    </div>
  );
}
