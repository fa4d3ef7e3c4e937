import { readColor } from '../styles/read-color.ts';
import { type AbsentValue, absentValues, type StoredValues } from './absent-values.ts';
import { type FurtherProp, furtherProps } from './further-props.ts';
import { type CatalogueDef, widgetDefs, type WidgetType } from './widget-catalogue.ts';
import type { PropDef } from './widget-def.ts';
import type { PropValue } from './widget-node.ts';

/** The values of a widget by their keys. */
export type PropsOf<Type extends WidgetType> = {
  readonly [Prop in PropOf<Type> as Prop['key']]: ValueOfProp<Prop>;
};

/**
 * What a widget has under the keys of its type: `propsOf(widget, 'lv_slider').min`. Code, preview
 * and panels all read it here. Files may hold any kind of value under any key; one of the wrong
 * kind counts as absent.
 */
export function propsOf<Type extends WidgetType>(widget: StoredValues, type: Type): PropsOf<Type> {
  const values: Record<string, PropValue | undefined> = {};
  for (const { prop, absent } of readings[type]) {
    const value = readers[prop.type](widget.properties[prop.key], prop);
    values[prop.key] =
      value ?? (typeof absent === 'function' ? absent(values as never, widget) : absent);
  }
  return values as PropsOf<Type>;
}

/** Of whatever type. */
export type PropKey = PropOf<WidgetType>['key'];

type PropOf<Type extends WidgetType> =
  | Extract<CatalogueDef, { readonly type: Type }>['props'][number]
  | (Type extends keyof typeof furtherProps ? (typeof furtherProps)[Type][number] : never);

type ValueOfProp<Prop extends FurtherProp> =
  | ValuesByKind<Prop>[Prop['type']]
  | (Prop extends { readonly defaultValue: PropValue } ? never : undefined);

interface ValuesByKind<Prop> {
  readonly TEXT: string;
  readonly ENUM: Prop extends { readonly options: readonly (infer Option)[] } ? Option : never;
  readonly INT: number;
  readonly BOOL: boolean;
  /** As "#rrggbb". */
  readonly COLOR: string;
  readonly RESOURCE: string;
}

interface Reading {
  readonly prop: FurtherProp;
  readonly absent: AbsentValue | undefined;
}

/** Worked out once: a large project reads many thousand widgets. */
const readings = Object.fromEntries(
  widgetDefs.map((def) => [def.type, readingsOf(def)]),
) as Readonly<Record<WidgetType, readonly Reading[]>>;

function readingsOf({ type, props }: CatalogueDef): readonly Reading[] {
  const absent: ByKey<AbsentValue> = absentValues[type] ?? {};
  const further: ByKey<readonly FurtherProp[]> = furtherProps;
  const all = [...props, ...(further[type] ?? [])].map((prop: FurtherProp) => ({
    prop,
    absent: absent[prop.key] ?? prop.defaultValue,
  }));
  // What follows from other values is read after them.
  const isFollowing = (reading: Reading) => typeof reading.absent === 'function';
  return all.toSorted((a, b) => Number(isFollowing(a)) - Number(isFollowing(b)));
}

type ByKey<Value> = Readonly<Partial<Record<string, Value>>>;

type Reader = (value: unknown, prop: FurtherProp) => PropValue | undefined;

const readText: Reader = (value) => (typeof value === 'string' ? value : undefined);

const readers: Readonly<Record<PropDef['type'], Reader>> = {
  TEXT: readText,
  ENUM: (value, { options = [] }) => options.find((option) => option === value),
  INT: (value) => (typeof value === 'number' && Number.isFinite(value) ? value : undefined),
  BOOL: (value) => (value === undefined || value === null ? undefined : isOn(value)),
  COLOR: (value) =>
    typeof value === 'string' || typeof value === 'number'
      ? (readColor(value) ?? '#FFFFFF')
      : undefined,
  RESOURCE: readText,
};

export function isOn(value: unknown): boolean {
  return value === true || value === 1 || value === 'true';
}
