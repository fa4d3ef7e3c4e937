import {
  ensureButtonBoxBorderSide,
  estimateMenuHeaderSize,
} from '../../../model/lvgl/menu-header.ts';
import { profileThemeMetrics } from '../../../model/lvgl/profiles.ts';
import { menuPageIdentifiers } from '../../../model/object-ids/struct-members.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { defaultMenuItems, pageNames } from '../../../model/widgets/default-pages.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { block, indent } from '../c/c-lines.ts';
import { escapeCText } from '../c/c-text.ts';
import { translatedTextExpr } from '../languages/text-expressions.ts';
import { changesOfPart } from '../styles/changes-of-part.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { forEachChild } from './child-loop.ts';
import { hasStatements } from './has-statements.ts';

export function menuContext(widget: WidgetNode, build: BuildContext) {
  const { varName, textKeys, menuItems } = widget;
  const { title, scrollbar_mode: scrollbarMode } = propsOf(widget, 'lv_menu');
  const identifiers = menuPageIdentifiers(widget);
  return {
    titleExpr: title.trim() && translatedTextExpr(title, textKeys?.title, build),
    sidebarVarName: `${varName}_sidebar`,
    sectionVarName: `${varName}_section`,
    scrollbarMode: build.target.lv(`LV_SCROLLBAR_MODE_${scrollbarMode}`),
    items: pageNames(menuItems, defaultMenuItems).map((name, index) => ({
      itemVarName: `${varName}_${identifiers[index]}`,
      text: escapeCText(name),
    })),
  };
}

/** Styles the title, the boxes of the items and their texts. */
export function emitMenuPartStyles(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  const menu = {
    ...widget,
    styleChanges: ensureButtonBoxBorderSide(widget.styleChanges ?? []),
  };
  return [...emitTitleStyles(menu, object, build), ...emitItemStyles(menu, object, build)];
}

/** The title is a label in a box, and each takes its own part of the styles. */
function emitTitleStyles(menu: WidgetNode, object: string, build: BuildContext): string[] {
  const header = `lv_menu_get_sidebar_header(${object})`;
  const changes = changesOfPart(menu, 'title');
  const stylesOf = (isWanted: (change: StyleChange) => boolean, target: string) =>
    emitStatesOfPart(menu, 'title', changes.filter(isWanted), target, build);
  const textStyles = stylesOf(isTextStyle, `lv_obj_get_child(${header}, 1)`);
  return [
    ...stylesOf((change) => !isTextStyle(change), header),
    ...(textStyles.length > 0 ? block(`if (${childCount(header, build)} > 1)`, textStyles) : []),
  ];
}

function isTextStyle({ property }: StyleChange): boolean {
  return property.startsWith('text_') || property === 'font_size';
}

function emitItemStyles(menu: WidgetNode, object: string, build: BuildContext): string[] {
  const { varName } = menu;
  const section = `${varName}_msection`;
  const item = `${varName}_mitem`;
  const label = `${item}_label`;
  const boxes = changesOfPart(menu, 'buttonBox');
  const texts = emitStyleChanges(changesOfPart(menu, 'items'), label, build);
  const lines = [
    ...emitStatesOfPart(menu, 'buttonBox', boxes, item, build),
    ...(hasStatements(texts) ? [`lv_obj_t *${label} = ${firstChild(item, item, build)};`] : []),
    ...texts,
  ];
  // Without statements the item would be a variable that nothing uses.
  if (!hasStatements(lines)) return lines;
  const sidebar = `lv_menu_get_cur_sidebar_page(${object})`;
  const loop = { parent: section, counter: `${varName}_msi`, child: item };
  return [
    '{',
    ...indent([
      `lv_obj_t *${section} = ${firstChild(sidebar, 'NULL', build)};`,
      ...block(`if (${section})`, forEachChild(loop, lines, build)),
    ]),
    '}',
  ];
}

/** In each state the part may have another size, to which its background images were fitted. */
function emitStatesOfPart(
  menu: WidgetNode,
  part: 'title' | 'buttonBox',
  changes: readonly StyleChange[],
  object: string,
  build: BuildContext,
): string[] {
  const { display } = build.project;
  const { id } = build.version;
  const resolution = profileThemeMetrics(id).dispRes(display.width, display.height);
  const states = [...new Set(changes.map(({ state }) => state))];
  return states.flatMap((state) => {
    const size = estimateMenuHeaderSize(menu, part, state, resolution, id);
    const ofState = changes.filter((change) => change.state === state);
    return emitStyleChanges(ofState, object, build, () => size);
  });
}

function firstChild(object: string, ifNone: string, build: BuildContext): string {
  return `${childCount(object, build)} > 0 ? lv_obj_get_child(${object}, 0) : ${ifNone}`;
}

function childCount(object: string, { target }: BuildContext): string {
  return `${target.lv('lv_obj_get_child_cnt')}(${object})`;
}
