/*
 * Describes one screen or component as data: a character map, rows, elements and findings.
 * describeCanvas first decides what is shown, then puts its texts into the wanted language and
 * flattens the widget tree into entries with places on the screen. The map, the rows, the elements
 * and the layout findings all come from these entries. The linter reads the project itself, and
 * its issues are joined with the layout findings into one list.
 */
import { findComponentById } from '../../model/components/component-def.ts';
import type { Size } from '../../model/geometry/box.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { resolveWidgetTexts } from '../../model/texts/bound-texts.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import { screenBackgroundColor } from '../applied-theme.ts';
import { type CanvasMap, drawCanvasMap } from './canvas-map.ts';
import { fillColor, mainColor, mainStyle } from './device/main-style.ts';
import { textContext } from './device/text-context.ts';
import {
  contextBelow,
  displayText,
  flattenWidgets,
  type PlacedEntry,
} from './layout/flat-widgets.ts';
import { type LayoutFinding, layoutFindings } from './layout/layout-findings.ts';
import { lintDesign } from './lint/lint.ts';
import { countBy, sortBySeverity } from './reports.ts';
import { requireScreen } from './require-screen.ts';

/** A screen or a component in words, for a client that can't see it. */
export interface CanvasDescription {
  /**
   * Either this or component is present, depending on what is shown.
   */
  readonly screen?: { readonly id: string; readonly name: string; readonly active: boolean };
  readonly component?: { readonly id: string; readonly name: string; readonly size: Size };
  readonly display: { readonly width: number; readonly height: number };
  readonly background: string;
  /** Of the texts. Absent where the project has none. */
  readonly language?: string;
  /** The hidden ones count as well. */
  readonly widgetCount: number;
  readonly map: CanvasMap;
  /** From top to bottom. */
  readonly rows: readonly string[];
  /**
   * At most maxElements, from the start of the flattened tree; hidden widgets are among them.
   */
  readonly elements: readonly CanvasElement[];
  /** How many were cut. */
  readonly elementsTruncated?: number;
  /** Warnings first. */
  readonly findings: readonly LayoutFinding[];
  /**
   * Counts the findings listed above, so lint issues that were cut don't show up here.
   */
  readonly summary: { readonly warnings: number; readonly infos: number };
}

export interface CanvasElement {
  readonly id: string;
  readonly varName: string;
  readonly type: string;
  /** The parent's variable name. */
  readonly parent?: string;
  /** On the screen. */
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  readonly text?: string;
  /**
   * Present only where the widget sets a bg_color for its main part.
   */
  readonly bg?: string;
  readonly textColor?: string;
  readonly fontSize?: number;
  readonly hidden?: true;
}

export interface DescribeOptions {
  /** An id or a name; absent: what is open. */
  readonly screen?: string;
  readonly openComponentId?: string;
  readonly maxElements: number;
  /** The language of the texts. */
  readonly language: string;
}

const mostLintFindings = 50;

/**
 * A screen that is asked for by name comes before the open component, and the open component
 * before the active screen.
 */
export function describeCanvas(
  project: ProjectDocument,
  activeScreenId: string,
  { screen: wanted, openComponentId, maxElements, language }: DescribeOptions,
): CanvasDescription {
  const { screens, components, display } = project;
  const component =
    wanted === undefined ? findComponentById(components, openComponentId) : undefined;
  // An unknown active id falls back to the first screen.
  const active = screens.find(({ id }) => id === activeScreenId) ?? screens[0];
  const shown =
    component ?? (wanted === undefined && active ? active : requireScreen(screens, wanted ?? ''));
  const { id, name } = shown;
  const size = component
    ? { w: component.w, h: component.h }
    : { w: display.width, h: display.height };
  const context = textContext(project);
  const { i18n } = context;
  // The parent's context is needed because a text without a font of its own gets the one of the
  // widgets around it.
  const fontSizeOf = ({ widget, parent }: PlacedEntry) =>
    contextBelow(parent, context).fontOf(mainStyle(widget, 'text_font'), language).size;
  // Texts are put into the language before flattening, so the legend, the elements and the layout
  // findings speak of what is shown in that language.
  const entries = flattenWidgets(
    mapWidgetTree(shown.widgets, (widget) => resolveWidgetTexts(widget, i18n, language)),
    context,
  );
  // The linter has no limit here, since the issues of a component are picked out only below; with
  // a limit, those of the screens could crowd them out.
  const lint = lintDesign(project, activeScreenId, {
    rules: new Set(['text-fit', 'contrast']),
    ...(component ? { openComponentId } : { screen: id }),
    maxIssues: Infinity,
  });
  // The order matters: filtering by component first leaves all 50 places to the issues of what is
  // described.
  const issues = lint.issues
    .filter((issue) => !component || issue.component === name)
    .slice(0, mostLintFindings);
  const findings = sortBySeverity([
    // A component is as large as its user wants it.
    ...layoutFindings(entries, size, context).filter(
      ({ kind }) => !component || kind !== 'empty-space',
    ),
    ...issues.map(({ rule, severity, message, hint, widget }) => ({
      kind: rule,
      severity,
      message,
      hint,
      ...(widget && { widgets: [widget.varName] }),
    })),
  ]);
  // A severity without findings has no count, so it needs the default of 0.
  const { warning: warnings = 0, info: infos = 0 } = countBy(findings, 'severity');
  // Spreading undefined or false adds no key, so optional fields are absent and not empty. The map
  // gets only what is visible on open pages, while widgetCount and elements take in all entries;
  // the letters of the map therefore don't follow the positions in elements.
  return {
    ...(component
      ? { component: { id, name, size } }
      : { screen: { id, name, active: id === activeScreenId } }),
    display: { width: display.width, height: display.height },
    background: screenBackgroundColor(shown),
    ...(project.i18n?.languages.some(({ code }) => code === language) && { language }),
    widgetCount: entries.length,
    map: drawCanvasMap(
      entries.filter((entry) => entry.visible && entry.isOnOpenPage),
      size.w,
      size.h,
    ),
    rows: layoutRows(entries.filter((entry) => !entry.parent)),
    elements: entries.slice(0, maxElements).map((entry) => describeElement(entry, fontSizeOf)),
    ...(entries.length > maxElements && { elementsTruncated: entries.length - maxElements }),
    findings,
    summary: { warnings, infos },
  };
}

/**
 * The x and y are those of the entry, on the screen; the widget's own are relative to its parent.
 * Font size is told only where there is a text.
 */
function describeElement(
  entry: PlacedEntry,
  fontSizeOf: (entry: PlacedEntry) => number,
): CanvasElement {
  const { widget, parent, x, y, visible } = entry;
  const { id, varName, type, w, h } = widget;
  const text = displayText(widget);
  const bg = mainColor(widget, 'bg_color') && fillColor(widget);
  const textColor = mainColor(widget, 'text_color');
  return {
    id,
    varName,
    type,
    ...(parent && { parent: parent.widget.varName }),
    x,
    y,
    w,
    h,
    ...(text && { text }),
    ...(bg && { bg }),
    ...(textColor && { textColor }),
    ...(text && { fontSize: fontSizeOf(entry) }),
    ...(!visible && { hidden: true }),
  };
}

/** The bands that the widgets form from top to bottom. */
function layoutRows(topLevel: readonly PlacedEntry[]): readonly string[] {
  // Each band grows downwards while widgets begin above its bottom. Widgets at y 0-28 and 20-40
  // form one band 0-40; one that begins at 40 opens the next, because touching isn't overlapping.
  const bands: { readonly top: number; bottom: number; readonly entries: PlacedEntry[] }[] = [];
  // Sorting by y is what makes it enough to look at the last band below. filter gives a new array,
  // so the caller's order stays as it is.
  const sorted = topLevel
    .filter(({ visible, exempt }) => visible && !exempt)
    .sort((a, b) => a.y - b.y || a.x - b.x);
  for (const entry of sorted) {
    const bottom = entry.y + entry.widget.h;
    const band = bands.at(-1);
    if (band && entry.y < band.bottom) {
      band.entries.push(entry);
      // A low widget may join a band after a high one, so the bottom must not move up again.
      band.bottom = Math.max(band.bottom, bottom);
    } else {
      bands.push({ top: entry.y, bottom, entries: [entry] });
    }
  }
  return bands.map(({ top, bottom, entries }) => {
    // Within a band the entries are still in order of y; the text lists them from left to right.
    const items = entries
      .sort((a, b) => a.x - b.x)
      .map(({ widget, x }) => `${widget.varName} (${widget.type}) x ${x}-${x + widget.w}`);
    return `y ${top}-${bottom} (${bottom - top}px high): ${items.join(', ')}`;
  });
}
