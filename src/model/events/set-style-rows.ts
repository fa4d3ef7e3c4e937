import type { StyleChange } from '../styles/style-change.ts';
import type { StylePropDef } from '../styles/style-groups.ts';
import type { generalChangeProps } from './change-props.ts';
import { type ActionFields, type ActionOf, type EventAction, patchAction } from './event-action.ts';

/** One entry of the three lists. Styles have a place as well. */
export interface ActionChange extends Partial<StylePlace> {
  readonly property: string;
  readonly value: string | number | boolean;
}

export type StylePlace = Pick<StyleChange, 'part' | 'state'>;

/** The three sorts of changes that one action can make, each in a list of its own. */
export type ChangeList = 'valueChanges' | 'generalChanges' | 'styleChanges';

const rememberedLists = {
  valueChanges: 'disabledValueChanges',
  generalChanges: 'disabledGeneralChanges',
  styleChanges: 'disabledStyleChanges',
} as const satisfies Record<ChangeList, string>;

/** A change that can be switched on, as the editor shows it. */
export interface ChangeRow {
  readonly value: string | number | boolean;
  readonly isOn: boolean;
  /** Another action of the event makes this change already. */
  readonly isLocked: boolean;
}

/** `initial` is the change as it is when it is switched on for the first time. */
export function readChangeRow(
  action: EventAction,
  siblings: readonly EventAction[],
  list: ChangeList,
  initial: ActionChange,
): ChangeRow {
  const { property } = initial;
  const changes = changesOf(action);
  const own = find(changes[list], property);
  const lock = own
    ? undefined
    : siblings
        .filter((other) => other.type === 'set-style' && other.id !== action.id)
        .filter((other) => changesOf(other).targetWidgetId === changes.targetWidgetId)
        .flatMap((other) => find(changesOf(other)[list], property) ?? [])[0];
  const shown = own ?? lock ?? find(changes[rememberedLists[list]], property) ?? initial;
  return { value: shown.value, isOn: Boolean(own ?? lock), isLocked: lock !== undefined };
}

/** Switched off, a change is remembered, and comes back with its value. */
export function toggleChange(
  action: EventAction,
  list: ChangeList,
  initial: ActionChange,
): ActionFields {
  const remembered = rememberedLists[list];
  const on: readonly ActionChange[] = changesOf(action)[list] ?? [];
  const off: readonly ActionChange[] = changesOf(action)[remembered] ?? [];
  const { property } = initial;
  const own = find(on, property);
  if (own) return { [list]: without(on, property), [remembered]: [...without(off, property), own] };
  const { value } = find(off, property) ?? initial;
  return {
    [list]: [...on, { ...initial, value }],
    [remembered]: without(off, property),
  };
}

export function setChangeValue(
  action: EventAction,
  list: ChangeList,
  property: string,
  value: string | number | boolean,
): ActionFields {
  const changes: readonly ActionChange[] = changesOf(action)[list] ?? [];
  return {
    [list]: changes.map((change) => (change.property === property ? { ...change, value } : change)),
  };
}

/** Sets further styles that belong to one that is switched on. */
export function addStyleValues(
  styleChanges: readonly StyleChange[],
  values: Readonly<Record<string, string | number>>,
  place: StylePlace,
): readonly StyleChange[] {
  const changed = styleChanges.map((change) => {
    const value = values[change.property];
    return value === undefined ? change : { ...change, value };
  });
  const added = Object.entries(values)
    .filter(([property]) => !find(styleChanges, property))
    .map(([property, value]) => ({ property, ...place, value }));
  return [...changed, ...added];
}

/** All styles of one action are for the same part and state. Without any, it is the other place. */
export function stylePlaceOf(
  action: EventAction,
  otherwise: StylePlace = { part: 'main', state: 'default' },
): StylePlace {
  const { part, state } = changesOf(action).styleChanges?.[0] ?? otherwise;
  return { part, state };
}

/** The action with its three lists, whatever type it has. */
export function changesOf(action: EventAction): ActionOf<'set-style'> {
  const isRead = action.type === 'set-style';
  return (isRead ? action : patchAction(action, { type: 'set-style' })) as ActionOf<'set-style'>;
}

export function generalChangeDefault({
  valueType,
}: (typeof generalChangeProps)[number]): string | number {
  return {
    VISIBLE_RADIO: 'show',
    STATE_SINGLE: 'default',
    POSITION: '0,0',
    INT: 0,
    FLAG_MULTI: '',
  }[valueType];
}

export function defaultStyleValue({ valueType, options, defaultValue }: StylePropDef) {
  if (defaultValue !== undefined) return defaultValue;
  const byType = { COLOR: '#000000', BOOL: false, OPA: 255, FONT: '', TEXT: '', INT: 0 } as const;
  return valueType === 'ENUM' ? (options?.[0] ?? '') : byType[valueType];
}

function find(
  changes: readonly ActionChange[] | undefined,
  property: string,
): ActionChange | undefined {
  return changes?.find((change) => change.property === property);
}

function without(changes: readonly ActionChange[], property: string): readonly ActionChange[] {
  return changes.filter((change) => change.property !== property);
}
