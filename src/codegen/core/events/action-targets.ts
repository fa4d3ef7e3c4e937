import {
  listScreensAndComponents,
  parseComponentScreenId,
} from '../../../model/components/component-documents.ts';
import { isComponentInstance } from '../../../model/components/component-instances.ts';
import { oncePerProject } from '../../../model/project/once-per-project.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { block } from '../c/c-lines.ts';
import { escapeCComment } from '../c/c-text.ts';
import type { ActionContext } from './action-context.ts';

/** The object that an action changes. */
export interface ActionTarget {
  /** As C. */
  readonly object: string;
  readonly type: string;
  /** Absent for a screen. */
  readonly widget?: WidgetNode;
  /** The screen it stands on, unless the action runs there. */
  readonly otherScreen?: string;
}

/**
 * The object that an action aims at. Nothing as well for the widgets inside a component, which only
 * its own actions can reach.
 */
export function findTarget(
  widgetId: string,
  { build, scope }: Pick<ActionContext, 'build' | 'scope'>,
): ActionTarget | undefined {
  const place = widgetPlaces(build.created).get(widgetId);
  if (place?.owner === scope) return widgetTarget(place.widget);
  if (!place || place.isInComponent) return undefined;
  const { owner, widget } = place;
  return widgetTarget(widget, `${owner}_get(&ui_manager)->`, owner);
}

/** A widget in a struct: the screen's own, unless another one is named. */
export function widgetTarget(
  widget: WidgetNode,
  struct = 'scr->',
  otherScreen?: string,
): ActionTarget {
  const { type, varName } = widget;
  const suffix = isComponentInstance(widget) ? '.obj' : '';
  return { object: `${struct}${varName}${suffix}`, type, widget, otherScreen };
}

/** A widget inside a component instance. */
export function innerTarget(
  { object, otherScreen }: ActionTarget,
  inner: WidgetNode,
): ActionTarget {
  return widgetTarget(inner, object.replace(/obj$/, ''), otherScreen);
}

/**
 * Guards what is done to a target: another screen may not exist yet, and a message box may be gone,
 * like anything while a screen is deleted.
 */
export function onTarget(
  { object, type, otherScreen }: ActionTarget,
  lines: readonly string[],
  { event }: ActionContext,
): string[] {
  if (lines.length === 0) return [];
  const mayBeGone = type === 'lv_msgbox' || event?.source.eventCode === 'LV_EVENT_DELETE';
  return [
    ...(otherScreen ? [`ui_ensure_${otherScreen}();`] : []),
    ...(mayBeGone ? block(`if (${object})`, lines) : lines),
  ];
}

export function targetNotFound(widgetId: string): string {
  return `/* TODO: target widget not found (${escapeCComment(widgetId)}) */`;
}

/** The widget before its translations were typed. */
export function storedWidget(widget: WidgetNode, { stored }: BuildContext): WidgetNode {
  return widgetPlaces(stored).get(widget.id)?.widget ?? widget;
}

interface WidgetPlace {
  readonly widget: WidgetNode;
  /** The name of the screen or the symbol of the component. */
  readonly owner: string;
  readonly isInComponent: boolean;
}

/** All widgets by id. */
const widgetPlaces = oncePerProject(
  (project): ReadonlyMap<string, WidgetPlace> =>
    new Map(
      listScreensAndComponents(project).flatMap(({ id, name: owner, widgets }) => {
        const isInComponent = parseComponentScreenId(id) !== undefined;
        return [...walkWidgets(widgets)].map((widget) => [
          widget.id,
          { widget, owner, isInComponent },
        ]);
      }),
    ),
);
