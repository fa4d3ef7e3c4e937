import type { EventAction } from '../../../model/events/event-action.ts';
import { isPresetFont } from '../../../model/typographies/preset-fonts.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { isTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';

export function collectWidgetTypes(tree: WidgetTree): readonly string[] {
  return sortedSet([...walkWidgets(tree)].map(({ type }) => type));
}

/** The font files that widgets name themselves, and those of the typographies. */
export function collectFontFiles(
  fontRefs: readonly string[],
  typographies: readonly Typography[],
): readonly string[] {
  const named = fontRefs.filter((ref) => !isTypographyRef(ref));
  const drawn = typographies.flatMap(({ variants }) => variants.map(({ fontFile }) => fontFile));
  return sortedSet([...named, ...drawn]).filter((font) => font && !isPresetFont(font));
}

/** The C code of the user that events run: functions by their name, and code of their own. */
export function collectCustomFunctionUse(tree: WidgetTree): {
  readonly customFunctions: readonly string[];
  readonly customCodeActions: number;
} {
  const actions = listActions(tree);
  const called = actions.flatMap((action) =>
    action.type === 'call-function' ? (action.functionName ?? []) : [],
  );
  return {
    customFunctions: sortedSet(called).filter((name) => name),
    customCodeActions: actions.filter(({ type }) => type === 'custom-code').length,
  };
}

export function listActions(tree: WidgetTree): readonly EventAction[] {
  return [...walkWidgets(tree)].flatMap(({ events = [] }) =>
    events.flatMap(({ actions }) => actions),
  );
}

/** Texts by character code, without repetitions. */
export const sortedSet = (texts: Iterable<string>): readonly string[] => [...new Set(texts)].sort();
