/*
 * Applies a design theme to a project: text sizes for the typography roles, the background of the
 * screens, and a record of the chosen theme. The facts about the old state are gathered first,
 * then the edits run, directly or as a rehearsal, and finally old and new sizes are compared for
 * the warnings. Widgets are not recoloured; those that still carry colours of the previous theme
 * are only pointed out. The answer hands the client the theme's colours and measures for its
 * further work.
 */
import {
  customizeTheme,
  findAppliedTheme,
  screenBackgroundColor,
} from '../../../design-kit/applied-theme.ts';
import { layoutMetrics, typeScale, typographyRoles } from '../../../design-kit/metrics.ts';
import type { DesignTheme } from '../../../design-kit/themes.ts';
import type { McpTheme } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { baseTypographyVariant } from '../../../model/typographies/typography-lookup.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { editProject } from '../../state/project-edits.ts';
import { isSameValue } from '../../state/same-value.ts';
import { pushTypographyHistory } from '../../state/undo/history-snapshots.ts';
import { requireProject } from '../finding.ts';
import { invalidArgument } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';
import { setTypographies } from './typography-set.ts';

export const themeApply: EditHandler<'theme_apply'> = (
  draft,
  { theme: base, accent, radius, dryRun },
) => {
  // Options that were not given are left out instead of stored as undefined. This object is both
  // saved in the project and compared with the saved one. The accent is put in capitals, so that
  // the same colour in another case is no change.
  const choice: McpTheme = {
    base,
    ...(accent && { accent: accent.toUpperCase() }),
    ...(radius && { radius }),
  };
  const isCustomized = Boolean(accent ?? radius);
  const customized = customizeTheme(choice);
  if (!customized) throw invalidArgument(`Unknown theme "${base}".`);
  const { theme, adjustments } = customized;
  const project = requireProject(draft.getState());
  const { display, screens } = project;
  const { width, height } = display;
  const { margin, gap, touch, rowHeight } = layoutMetrics(width);
  const { background } = theme.colors;
  // Screens that already show the background at full opacity are skipped, and an unset opacity
  // counts as full. The list is made before the edits and serves for both the update and the
  // answer.
  const restyled = screens.filter(
    (screen) =>
      screenBackgroundColor(screen) !== background || (screen.backgroundOpacity ?? 255) !== 255,
  );

  // Looked up before the choice is written, as the new theme would otherwise be found as its own
  // predecessor. Without a previous theme there is nothing to trace widget colours to, and so no
  // warning.
  const previous = findAppliedTheme(project, draft.getState().activeScreenId);
  const colorWarnings = previous ? warnOfKeptColors(screens, previous, theme) : [];

  // A function, so that a dry run and a real run go through the same steps and report the same
  // sizes and warnings.
  const apply = () => {
    const sizes = typeScale(width);
    // The sizes depend on the width of the display. A role the project lacks is created by the set
    // operation.
    const operations = typographyRoles.map((id) => ({ op: 'set' as const, id, size: sizes[id] }));
    const { warnings } = setTypographies(draft, operations);
    for (const { id } of restyled) {
      draft.design.updateScreen(id, { background, backgroundOpacity: 255 });
    }
    // Applying the same theme again writes no record and takes no history snapshot for it.
    if (!isSameValue(project.mcpTheme, choice)) {
      draft.run((state) =>
        editProject(pushTypographyHistory(state), (project) => ({ ...project, mcpTheme: choice })),
      );
    }
    // Read again from the draft, because the project constant above still holds the typographies
    // from before the edits.
    const typographies = requireProject(draft.getState()).typographies ?? [];
    return { typographies: roleSizes(typographies), warnings };
  };
  const { typographies, warnings: fontWarnings } = dryRun ? draft.rehearse(apply) : apply();
  const sizeWarnings = warnOfReplacedSizes(roleSizes(project.typographies ?? []), typographies);
  const cornerWarnings = warnOfReplacedCorners(project.mcpTheme, choice);
  const warnings = [...fontWarnings, ...sizeWarnings, ...cornerWarnings, ...colorWarnings];
  return {
    theme: base,
    ...(isCustomized && { accent: theme.colors.primary, radius: radius ?? 'default' }),
    applied: !dryRun,
    ...(dryRun && { dryRun }),
    display: { width, height },
    typographies,
    screensRestyled: restyled.map(({ name }) => name),
    tokens: tokensOf(theme),
    metrics: { margin, gap, touchSize: touch, rowHeight },
    ...(adjustments.length > 0 && { adjustments }),
    ...(warnings.length > 0 && { warnings }),
    next: 'Lay the screen out yourself from parts (pattern_insert) and your own widgets (ops_apply with "token:<name>" colors and text_font "typo:Display" / "typo:Title" / "typo:Body" / "typo:Caption"). design_options suggests layouts if you want ideas.',
    undo: 'The whole theme is one undo step.',
  };
};

/** The sizes belong to the display: a theme puts its own in the place of any others. */
function warnOfReplacedSizes(
  before: readonly RoleSize[],
  after: readonly RoleSize[],
): readonly string[] {
  // Only roles that existed before can be reported; a newly created one replaced nothing. A Body
  // of 20 that becomes 24 gives "Body from 20 to 24".
  const replaced = before.flatMap(({ id, size }) => {
    const now = after.find((role) => role.id === id)?.size;
    return now === size ? [] : [`${id} from ${size} to ${now}`];
  });
  return replaced.length > 0
    ? [
        `The theme sets text sizes back: ${replaced.join(', ')}. Where you want yours, set them again with typography_set.`,
      ]
    : [];
}

/**
 * Warns if an earlier theme had chosen corners and this call gives no radius, which resets them.
 * With no theme before, the radius counts as "default" and nothing is said.
 */
function warnOfReplacedCorners(
  { radius: before = 'default' }: Partial<McpTheme> = {},
  { radius }: McpTheme,
): readonly string[] {
  return radius !== undefined || before === 'default'
    ? []
    : [`Corners of new parts are "default", no longer "${before}". Give radius to choose them.`];
}

function warnOfKeptColors(
  screens: readonly Screen[],
  previous: DesignTheme,
  next: DesignTheme,
): readonly string[] {
  // The first widget found serves as the example and the rest are only counted, so the number
  // shown is others.length + 1.
  const [first, ...others] = screens
    .flatMap(({ widgets }) => [...walkWidgets(widgets)])
    .filter((widget) => keepsColors(widget, previous, next));
  if (!first) return [];
  const widgets = others.length > 0 ? `${others.length + 1} widgets keep` : '1 widget keeps';
  return [
    `${widgets} colors of the previous theme, such as ${first.varName}: a theme recolors no widgets. Give them the new ones with widget_set_style ("token:<name>"), or delete the parts and insert them again.`,
  ];
}

/** Widgets store plain colours: only one of the same kind in the old theme tells where theirs is from. */
function keepsColors(
  { styleChanges = [] }: WidgetNode,
  { colors: before }: DesignTheme,
  { colors: after }: DesignTheme,
): boolean {
  return styleChanges.some(({ property, value }) => {
    // The same colour can be a text token and a fill token at once, so the property decides which
    // group is searched.
    const tokens = property === 'text_color' ? textTokens : fillTokens;
    // Several tokens may share one colour, and all of them are candidates for the origin. The
    // comparison is exact, including letter case.
    const origins = tokens.filter((token) => before[token] === value);
    // The colour counts as left over only if no candidate still has it. If background and surface
    // were both "#FFFFFF" and surface still is, the widget is not reported. The length test is
    // needed because every() is true for an empty list.
    return origins.length > 0 && origins.every((token) => after[token] !== value);
  });
}

/**
 * Declared before the two lists that spread it, since constants are evaluated in order. These
 * colours can serve text as well as areas.
 */
const statusTokens = ['primary', 'success', 'warning', 'danger'] as const;
const textTokens = ['text', 'textMuted', 'onPrimary', ...statusTokens] as const;
const fillTokens = ['background', 'surface', 'surfaceAlt', 'border', ...statusTokens] as const;

/**
 * The size is missing if the typography has no base style to take it from.
 */
interface RoleSize {
  readonly id: string;
  readonly size?: number;
}

/**
 * Leaves out the typographies that are not roles and keeps the project's order, which the answer
 * therefore follows too.
 */
const roleSizes = (typographies: readonly Typography[]): readonly RoleSize[] =>
  typographies
    .filter(({ id }) => typographyRoles.some((role) => role === id))
    .map((typography) => ({
      id: typography.id,
      size: baseTypographyVariant(typography)?.size,
    }));

/**
 * One flat object for colours and radii; if both had the same key, the radius would win.
 */
const tokensOf = ({ colors, radius }: DesignTheme) => ({ ...colors, ...radius });
