/*
 * Collects where a design names the project's own font files. The widget trees are walked first,
 * then the variants of the typographies, and both hand what they find to addUse, which alone
 * decides what counts. One map is filled in place along the way, so fonts and their uses stand in
 * the order met.
 */
import { listDesignDocuments } from '../components/component-documents.ts';
import type { EventAction } from '../events/event-action.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { StyleChange } from '../styles/style-change.ts';
import { isPresetFont } from '../typographies/preset-fonts.ts';
import { isTypographyRef } from '../typographies/typography-ref.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

/** By font file of the project: where the design names it. */
export type FontUsage = Map<string, FontUse[]>;

/**
 * The kind tells the two apart: a widget is named by its varName, a typography by its id and the
 * language of the variant.
 */
export type FontUse =
  | {
      readonly kind: 'widget';
      readonly varName: string;
      readonly property: 'text_font' | 'span_font';
    }
  | { readonly kind: 'typography'; readonly typographyId: string; readonly language: string };

export function collectFontUsage(project: ProjectDocument | null): FontUsage {
  const usage: FontUsage = new Map();
  // Without a project the result is an empty map, so callers need no case of their own.
  if (!project) return usage;
  for (const { widgets } of listDesignDocuments(project)) {
    for (const widget of widgets) collectWidgetFontUsage(widget, usage);
  }
  for (const { id, variants } of project.typographies ?? []) {
    for (const { fontFile, language } of variants) {
      addUse(usage, fontFile, { kind: 'typography', typographyId: id, language });
    }
  }
  return usage;
}

/** Adds what a widget and all below it name. */
function collectWidgetFontUsage(widget: WidgetNode, usage: FontUsage): void {
  const { varName, spanItems = [], children } = widget;
  // Uses aren't merged: a widget that sets a.ttf for two states is listed twice under it.
  for (const { property, value } of allStyleChanges(widget)) {
    if (property === 'text_font') addUse(usage, value, { kind: 'widget', varName, property });
  }
  for (const { font } of spanItems) {
    addUse(usage, font, { kind: 'widget', varName, property: 'span_font' });
  }
  // Children add to the same map, after the widget's own uses.
  for (const child of children) collectWidgetFontUsage(child, usage);
}

/** The styles of a widget, of what an instance changes inside it, and of what its events do. */
function allStyleChanges(widget: WidgetNode): readonly StyleChange[] {
  // Each of these fields may be absent, and the empty defaults let the lists below be joined
  // without checks.
  const { styleChanges = [], componentOverrides = {}, events = [] } = widget;
  return [
    ...styleChanges,
    ...Object.values(componentOverrides).flatMap((override) => override.styleChanges ?? []),
    ...events.flatMap((event) => event.actions).flatMap(actionStyleChanges),
  ];
}

function actionStyleChanges(action: EventAction): readonly StyleChange[] {
  // Other types of action contribute nothing, even if they should carry styles.
  return action.type === 'set-style' ? (action.styleChanges ?? []) : [];
}

/** Notes the use of a font. Only fonts of the project count. */
function addUse(usage: FontUsage, value: unknown, use: FontUse): void {
  // Style values can be of other types and a span may have no font, so callers pass on what they
  // find and it is sorted out here.
  if (typeof value !== 'string' || value === '') return;
  if (isPresetFont(value) || isTypographyRef(value)) return;
  // The list in the map is extended in place; a new one is stored only for the first use.
  const uses = usage.get(value);
  if (uses) uses.push(use);
  else usage.set(value, [use]);
}
