/*
 * Derives settings from the lists that a widget holds, each differing from the widget in a single
 * value. listSettings walks the lists and their entries, otherEntries varies one entry, and
 * otherValues picks the replacements by key first and by type of value after that. Names tell the
 * place, as in spanItems[0].underline=false.
 */
import { widgetLists } from '../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import type { Setting } from './setting.ts';

/** Each value of each entry of the widget's lists, changed alone. */
export function listSettings(widget: WidgetNode): readonly Setting[] {
  return Object.keys(widgetLists).flatMap((list) => {
    const entries: unknown = Reflect.get(widget, list);
    // Lists that the widget lacks yield nothing. The method with returns a copy, so the widget's
    // own list stays as it was for the next setting.
    return Array.isArray(entries)
      ? entries.flatMap((entry, index) =>
          otherEntries(entry).map(([name, changed]) => ({
            name: `${list}[${index}]${name}`,
            changes: { [list]: entries.with(index, changed) },
          })),
        )
      : [];
  });
}

type Named<Value> = readonly (readonly [name: string, value: Value])[];

function otherEntries(entry: unknown): Named<unknown> {
  if (typeof entry === 'string') return [['', entry.endsWith('.png') ? 'flag.jpg' : 'Other']];
  if (Array.isArray(entry)) return [['', ['Other', ...entry.slice(1)]]];
  if (typeof entry !== 'object' || entry === null) return [];
  return Object.entries(entry).flatMap(([key, now]) =>
    otherValues(key, now).map((value): [string, unknown] => [
      `.${key}=${Array.isArray(value) ? 'other' : value}`,
      { ...entry, [key]: value },
    ]),
  );
}

function otherValues(key: string, now: unknown): readonly unknown[] {
  // Keys in the table take precedence over the rules by type, and an empty list, as for id, means
  // that the value isn't varied.
  if (key in valuesByKey) return (valuesByKey[key] ?? []).filter((value) => value !== now);
  if (typeof now === 'boolean') return [!now];
  if (typeof now === 'number') return otherNumbers(key, now);
  if (typeof now === 'string' && now.startsWith('#')) return ['#E91E63'];
  return [];
}

function otherNumbers(key: string, now: number): readonly number[] {
  if (/opa/i.test(key)) return [100];
  // 100 becomes 55 and 140, 50 becomes 55 and 46, and 3 becomes 8 and 1, as the lower bound keeps
  // sizes positive.
  return now > 60 ? [now - 45, now + 40] : [now + 5, Math.max(now - 4, 1)];
}

const valuesByKey: Readonly<Record<string, readonly unknown[]>> = {
  axis: ['left', 'right'],
  content: ['Other'],
  dir: ['all', 'hor', 'ver', 'left', 'right', 'top', 'bottom'],
  font: ['typo:Big'],
  fontSize: [20, 24],
  gradDir: ['HOR', 'VER', 'NONE'],
  gradMainStop: [100],
  gradStop: [150],
  id: [],
  imageSrc: ['flag.jpg'],
  kind: [],
  labelGap: [-4, 15],
  mode: ['pos', 'point'],
  name: ['Other'],
  pointId: [1],
  points: [
    [
      { x: 80, y: 90 },
      { x: 33, y: 62 },
      { x: 140, y: 70 },
    ],
  ],
  rMod: [-20, 5],
  scaleIndex: [1],
  seriesIndex: [1],
  symbol: ['\uF011'],
  text: ['Other text'],
  type: [],
  valuesText: ['5,60,70,20,30,99'],
  xValuesText: ['5,60,70,20,30,99'],
};
