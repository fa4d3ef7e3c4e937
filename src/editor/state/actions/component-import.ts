import { changeFields } from '../../../base/change-fields.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { collectImageRefs } from '../../../model/resources/image-refs.ts';
import type { I18nEntry } from '../../../model/texts/i18n-table.ts';
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { findTypography } from '../../../model/typographies/typography-lookup.ts';
import { t } from '../../i18n/texts.ts';
import { pruneComponentBindings } from '../component-bindings.ts';
import { withInstanceSize } from '../component-edits.ts';
import { editDesign } from '../design-edits.ts';
import type { DesignState } from '../design-state.ts';
import { closeComponent } from './document-switching.ts';
import { addLog } from './log.ts';

/** What a package of components brings, after its files have been put into the project. */
export interface AppliedImport {
  readonly components: readonly ImportedComponent[];
  /** The font files that the components use. */
  readonly fonts: readonly string[];
  readonly typographies: readonly Typography[];
  readonly i18nWrites: readonly I18nWrite[];
}

export interface ImportedComponent {
  readonly component: ComponentDef;
  readonly replacesComponentId?: string;
}

export interface I18nWrite extends I18nEntry {
  /** 'add' leaves the texts of a key that the project has already. */
  readonly mode: 'add' | 'overwrite';
}

export function importComponents(state: DesignState, applied: AppliedImport): DesignState {
  const { components } = applied;
  if (components.length === 0) return state;
  const isEditedReplaced = components.some(
    ({ replacesComponentId }) => replacesComponentId === state.activeComponentId,
  );
  const closed = isEditedReplaced ? closeComponent(state) : state;
  const imported = editDesign(closed, (project) => withImport(project, applied));
  const fitted = components.reduce(
    (fitting, { component }) => withInstanceSize(fitting, component),
    imported,
  );
  const names = components.map(({ component }) => component.name).join(', ');
  return addLog(fitted, t('logs.component.imported', { count: components.length, names }));
}

function withImport(project: ProjectDocument, applied: AppliedImport): ProjectDocument {
  const { components, fonts, typographies, i18nWrites } = applied;
  const { assets } = project;
  const images = collectImageRefs(components.flatMap(({ component }) => component.widgets));
  const imported = {
    ...project,
    components: components.reduce(withComponent, project.components ?? []),
    assets: {
      ...assets,
      images: withPaths(assets.images, images),
      fonts: withPaths(assets.fonts, fonts),
    },
    typographies: typographies.reduce(withTypography, withDefaultTypography(project.typographies)),
  };
  return pruneComponentBindings(
    changeFields(imported, {
      i18n: (i18n) => ({ ...i18n, entries: i18nWrites.reduce(withTexts, i18n.entries) }),
    }),
  );
}

function withComponent(
  components: readonly ComponentDef[],
  { component, replacesComponentId }: ImportedComponent,
): readonly ComponentDef[] {
  const index = components.findIndex(({ id }) => id === replacesComponentId);
  return index < 0 ? [...components, component] : components.with(index, component);
}

/** Windows takes paths that differ only in case for the same file. */
function withPaths(paths: readonly string[], added: readonly string[]): readonly string[] {
  const known = new Set(paths.map((path) => path.toLowerCase()));
  return [...paths, ...added.filter((path) => !known.has(path.toLowerCase()))];
}

function withTypography(
  typographies: readonly Typography[],
  typography: Typography,
): readonly Typography[] {
  return findTypography(typographies, typography.id) ? typographies : [...typographies, typography];
}

function withTexts(
  entries: readonly I18nEntry[],
  { key, mode, values }: I18nWrite,
): readonly I18nEntry[] {
  const index = entries.findIndex((entry) => entry.key === key);
  const entry = entries[index];
  if (!entry) return [...entries, { key, values }];
  if (mode === 'add') return entries;
  return entries.with(index, { key, values: { ...entry.values, ...values } });
}
