/*
 * Runs a loaded project through a fixed chain of steps, each taking the whole document and
 * returning the next version. The early steps see to it that there is a screen, a language table
 * and a default typography. The later ones go through the fonts and the widget trees and drop
 * bindings whose target is gone, so they build on what was put in before them. The steps share no
 * state beyond the project handed along; several return the very same object when there is nothing
 * to add.
 */
import { changeFields, each, patchFields } from '../../base/change-fields.ts';
import { listDesignDocuments } from '../../model/components/component-documents.ts';
import { listHandlers } from '../../model/events/handlers.ts';
import { mapWidgetEvents } from '../../model/events/widget-events.ts';
import { firstScreen } from '../../model/project/new-project.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { StyleChange } from '../../model/styles/style-change.ts';
import { isStylePropApplicable } from '../../model/styles/style-rules.ts';
import { createDefaultI18n } from '../../model/texts/i18n-defaults.ts';
import {
  addDefaultLanguages,
  pruneUnusedLanguages,
  readI18n,
} from '../../model/texts/languages.ts';
import {
  defaultTypographyId,
  withDefaultTypography,
} from '../../model/typographies/default-typography.ts';
import { migrateProjectFonts } from '../../model/typographies/font-migration.ts';
import { withFontFormat } from '../../model/typographies/prebuilt-font.ts';
import { toTypographyRef } from '../../model/typographies/typography-ref.ts';
import { fitBarcodeGeometry } from '../../model/widgets/barcode-size.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { collectWidgetIds, mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import { pruneComponentBindings } from './component-bindings.ts';
import { dropEventsTo } from './widget-references.ts';

/** Brings a sound project, possibly an older one, to what the editor expects of it. */
export function prepareOpenedProject(project: ProjectDocument): ProjectDocument {
  // The list stands further down as a const, which works because it is read when a project is
  // opened, after the module has loaded.
  return preparations.reduce((prepared, prepare) => prepare(prepared), project);
}

/** In this order: the widgets get their fonts once the typographies are there. */
const preparations: readonly ((project: ProjectDocument) => ProjectDocument)[] = [
  withScreen,
  withLanguages,
  withTypographies,
  migrateProjectFonts,
  withFontFormats,
  completeWidgets,
  pruneDanglingBindings,
  pruneComponentBindings,
];

/** What was drawn without one would belong to nothing, and be lost. */
function withScreen(project: ProjectDocument): ProjectDocument {
  // The same firstScreen object goes into each project that needs one, so later steps have to copy
  // it instead of writing to it.
  return project.screens.length > 0 ? project : { ...project, screens: [firstScreen] };
}

/**
 * A project that has languages and the multi-language setting gets its table completed and then
 * pruned. In the other cases the setting is switched on: existing languages stay as they are, and
 * a project without any takes the default table but keeps its text entries.
 */
function withLanguages(project: ProjectDocument): ProjectDocument {
  const { settings, i18n } = project;
  const hasLanguages = readI18n(project).languages.length > 0;
  if (i18n && hasLanguages && settings?.useMultiLanguage) {
    const complete = addDefaultLanguages(i18n);
    // The named languages are read from the project as it came in, not from the completed table.
    // Otherwise a follow-target switch would name the languages just added as well.
    return patchFields(project, { i18n: pruneUnusedLanguages(complete, namedLanguages(project)) });
  }
  // The defaults apply to undefined fields only. Other settings survive through the spread below,
  // while useMultiLanguage is overwritten with true.
  const { theme = 'default', defaultFont = '' } = settings ?? {};
  return {
    ...project,
    settings: { ...settings, theme, defaultFont, useMultiLanguage: true },
    i18n: hasLanguages ? i18n : { ...createDefaultI18n(), entries: i18n?.entries ?? [] },
  };
}

/** The codes of the languages that something in the design leads to, or is made for. */
function namedLanguages(project: ProjectDocument): ReadonlySet<string> {
  const { typographies = [] } = project;
  const actions = listHandlers(project).flatMap((handler) => handler.actions);
  const switches = actions.filter((action) => action.type === 'switch-language');
  // Such a list has an entry for each language, in their order.
  const hasLanguageList = switches.some(({ languageMode }) => languageMode === 'follow-target');
  // A switch without a languageCode adds nothing. Switches to "de" and a variant for "ja" give de
  // and ja; one follow-target switch among them adds each code of the project's table too.
  return new Set([
    ...switches.flatMap(({ languageCode }) => languageCode ?? []),
    ...typographies.flatMap(({ variants }) => variants.map(({ language }) => language)),
    ...(hasLanguageList ? readI18n(project).languages.map(({ code }) => code) : []),
  ]);
}

/** The typography that is added stands in a group, unless the project has groups of its own. */
function withTypographies(project: ProjectDocument): ProjectDocument {
  const typographies = withDefaultTypography(project.typographies);
  // Compared by identity: the same array back means that the default typography was there already,
  // and neither the list nor the groups are touched.
  if (typographies === project.typographies) return project;
  if (project.typographyGroups?.length) return { ...project, typographies };
  // The id of the default typography serves as the name of its group too. The group has to be in
  // typographyGroups as well as on the typography, so both are set together.
  const group = defaultTypographyId;
  return {
    ...project,
    typographies: typographies.map((typography) =>
      typography.id === defaultTypographyId ? { ...typography, group } : typography,
    ),
    typographyGroups: [group],
  };
}

function withFontFormats(project: ProjectDocument): ProjectDocument {
  return changeFields(project, {
    typographies: each((typography) =>
      changeFields(typography, { variants: each(withFontFormat) }),
    ),
  });
}

/**
 * Walks the widgets of the screens; those in the project's components are not visited here. The
 * font comes first, so that fitBarcode gets the widget with its final style changes.
 */
function completeWidgets(project: ProjectDocument): ProjectDocument {
  const widgets = (tree: WidgetTree) =>
    mapWidgetTree(tree, (widget) => fitBarcode(ensureDefaultTypography(widget)));
  return changeFields(project, { screens: each((screen) => changeFields(screen, { widgets })) });
}

/**
 * Only a font for the main part in the default state counts. A widget that has text_font just for
 * another state still gets the default one, appended after its own changes. Types that text_font
 * doesn't apply to come back as they were.
 */
function ensureDefaultTypography(widget: WidgetNode): WidgetNode {
  const { type, styleChanges = [] } = widget;
  const hasFont = styleChanges.some(
    ({ property, part, state }) =>
      property === 'text_font' && part === 'main' && state === 'default',
  );
  return hasFont || !isStylePropApplicable(type, 'text_font')
    ? widget
    : { ...widget, styleChanges: [...styleChanges, defaultFontChange] };
}

/**
 * One object shared by the widgets that receive it, so a change to a widget's font must replace
 * it, not write into it.
 */
const defaultFontChange: StyleChange = {
  property: 'text_font',
  part: 'main',
  state: 'default',
  value: toTypographyRef(defaultTypographyId),
};

function fitBarcode(widget: WidgetNode): WidgetNode {
  return patchFields(widget, fitBarcodeGeometry(widget, { properties: widget.properties }));
}

/** The widgets that events aim at may stand in any document. */
function pruneDanglingBindings(project: ProjectDocument): ProjectDocument {
  const trees = listDesignDocuments(project).map((document) => document.widgets);
  // The ids of all documents are gathered before one of them is changed, so the result doesn't
  // depend on the order of the documents.
  const ids = collectWidgetIds(trees.flat());
  // The function given here picks the targets to drop: ids that no widget has. The result takes a
  // list of events, so it serves a screen's own events below as well as those of widgets.
  const events = dropEventsTo((id) => !ids.has(id));
  const widgets = (tree: WidgetTree) => mapWidgetEvents(tree, events);
  return changeFields(project, {
    screens: each((screen) => changeFields(screen, { widgets, events })),
    components: each((component) => changeFields(component, { widgets })),
  });
}
