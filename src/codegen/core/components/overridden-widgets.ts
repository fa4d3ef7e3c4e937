import { findComponentById } from '../../../model/components/component-def.ts';
import { isComponentInstance } from '../../../model/components/component-instances.ts';
import type { InstanceOverride } from '../../../model/components/instance-override.ts';
import {
  applyComponentOverride,
  compactOverride,
} from '../../../model/components/instance-overrides.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { typeBoundTexts } from '../../../model/texts/bound-texts.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { mapWidgetTree, walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { storedWidget } from '../events/action-targets.ts';

/** A widget of a component that one instance changes. */
export interface OverriddenWidget {
  readonly object: string;
  /** As the component makes it. */
  readonly own: WidgetNode;
  /** As the instance shows it. */
  readonly shown: WidgetNode;
  readonly override: InstanceOverride;
}

export function overriddenWidgets(
  { varName: instanceName, componentId, componentOverrides = {} }: WidgetNode,
  build: BuildContext,
): OverriddenWidget[] {
  const component = findComponentById(build.created.components, componentId);
  return [...walkWidgets(component?.widgets ?? [])].flatMap((widget) => {
    const override = compactOverride(componentOverrides[widget.id] ?? {});
    if (!override) return [];
    // The name stands in variables and functions beside those of other instances.
    const varName = `${instanceName}__${widget.varName}`;
    const own = { ...widget, varName };
    const changed = applyComponentOverride({ ...storedWidget(widget, build), varName }, override);
    const shown = typeBoundTexts(changed, readI18n(build.project));
    return { object: `scr->${instanceName}.${widget.varName}`, own, shown, override };
  });
}

/** The tree with the changed widgets of each component instance below it, in their new styles. */
export function withOverriddenWidgets(widgets: WidgetTree, build: BuildContext): WidgetTree {
  return mapWidgetTree(widgets, (widget) =>
    isComponentInstance(widget)
      ? { ...widget, children: overriddenWidgets(widget, build).map(buildComponentPseudoWidget) }
      : widget,
  );
}

/** The widget as if it had only the styles that the instance changes. */
export function buildComponentPseudoWidget({ shown, override }: OverriddenWidget): WidgetNode {
  const { styleChanges: changed = [], w, h } = override;
  const properties = [
    ...changed.map(({ property }) => property),
    // A background image may have been fitted to the size.
    ...(w === undefined && h === undefined ? [] : ['bg_img_src']),
  ];
  const together = readTogether.filter((group) => group.some((name) => properties.includes(name)));
  const isChanged = (change: StyleChange) =>
    changed.includes(change) || together.some((group) => group.includes(change.property));
  return { ...shown, styleChanges: shown.styleChanges?.filter(isChanged), children: [] };
}

/** Styles that say something only together: the instance may have changed one of them. */
const readTogether = [
  ['text_font', 'font_size'],
  ['bg_img_src', 'bg_img_fill_mode'],
];
