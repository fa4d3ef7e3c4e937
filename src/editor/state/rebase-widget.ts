import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import { filterSame } from '../../base/lists.ts';
import { type StyleChange, styleChangeKey } from '../../model/styles/style-change.ts';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { isSameValue } from './same-value.ts';

/**
 * For an edit that was made of a former record of a widget: makes the same edit to the present one,
 * so that nothing is lost of what was changed in between. Children are left alone.
 */
export function rebaseWidget(
  former: WidgetNode,
  edited: WidgetNode,
  present: WidgetNode,
): WidgetNode {
  const { children } = edited;
  const fields = rebaseFields({ ...former, children }, { ...edited }, { ...present, children });
  return fields as unknown as WidgetNode;
}

function rebaseFields(
  former: UnknownRecord,
  edited: UnknownRecord,
  present: UnknownRecord,
): UnknownRecord {
  const values = Object.keys({ ...present, ...edited }).map((name) => {
    const isStyle = name === 'styleChanges';
    const rebaseField = isStyle ? (rebaseStyles as typeof rebaseValue) : rebaseValue;
    return [name, rebaseField(former[name], edited[name], present[name])] as const;
  });
  return Object.fromEntries(values.filter(([, value]) => value !== undefined));
}

function rebaseValue(former: unknown, edited: unknown, present: unknown): unknown {
  if (isSameValue(edited, former)) return present;
  if (isSameValue(present, former)) return edited;
  if (isRecord(former) && isRecord(edited) && isRecord(present)) {
    return rebaseFields(former, edited, present);
  }
  const areLists = Array.isArray(former) && Array.isArray(edited) && Array.isArray(present);
  return areLists ? rebaseItems(former, edited, present) : edited;
}

/** An item that was changed in between as well is found by its place, unless some were removed. */
function rebaseItems(
  former: readonly unknown[],
  edited: readonly unknown[],
  present: readonly unknown[],
): readonly unknown[] {
  if (former.length !== edited.length) return edited;
  return edited.reduce<readonly unknown[]>((items, item, index) => {
    const before = former[index];
    if (isSameValue(item, before)) return items;
    const place = present.findIndex((other) => isSameValue(other, before));
    const at = place < 0 && present.length >= former.length ? index : place;
    return at < 0 ? items : items.with(at, rebaseValue(before, item, items[at]));
  }, present);
}

function rebaseStyles(
  former: readonly StyleChange[] = [],
  edited: readonly StyleChange[] = [],
  present?: readonly StyleChange[],
): readonly StyleChange[] | undefined {
  const kept = new Set(edited.map(styleChangeKey));
  const resets = new Set(former.map(styleChangeKey).filter((key) => !kept.has(key)));
  const written = edited.filter((change) => !former.some((other) => isSameValue(other, change)));
  if (resets.size === 0 && written.length === 0) return present;
  const others = filterSame(present ?? [], (change) => !resets.has(styleChangeKey(change)));
  return mergeStyleChanges(others, written);
}
