/*
 * Holds the shipped prompts and guides against the code they describe. The recipes are parsed from
 * Markdown and carried out: cook checks each call, applies themes and screens itself, and has
 * operationsOf turn the drawing calls into widget operations. The finished project must show no
 * design problems. The remaining tests compare icon codes, size tables, placeholders and tool
 * names in the texts with the values in the program.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { ToolOperation } from '../bridge/tool-operation.ts';
import { customizeTheme, resolveToken } from '../design-kit/applied-theme.ts';
import { designIcons } from '../design-kit/icons.ts';
import {
  compactWidth,
  createDesignContext,
  type DesignContext,
  layoutMetrics,
  typeScale,
} from '../design-kit/metrics.ts';
import { findPattern } from '../design-kit/patterns/pattern-definitions.ts';
import { runPattern } from '../design-kit/patterns/run-pattern.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { StyleValue } from '../model/styles/style-change.ts';
import type { WidgetTree } from '../model/widgets/widget-node.ts';
import { designProblems } from '../testing/design-problems.ts';
import { designedProject, drawnWidgets } from '../testing/drawn-operations.ts';
import { aScreen } from '../testing/records.ts';
import { allToolSpecs, type ArgsOf, clientToolSpecs } from './catalogue/catalogue.ts';

const shippedText = (name: string) => readFileSync(`shipped/mcp/${name}`, 'utf8');

/**
 * A heading such as "### Oven, 480x320" gives title, width and height; the first jsonl block after
 * it gives the calls, one JSON object a line.
 */
const recipes = [
  ...shippedText('resources/design-recipes.md').matchAll(
    /^### (.*?), (\d+)x(\d+)$.*?^```jsonl\n(.*?)^```/gms,
  ),
].map(([, title = '', width, height, calls = '']) => ({
  title,
  width: Number(width),
  height: Number(height),
  calls: calls
    .trim()
    .split('\n')
    .map((line) => JSON.parse(line) as ToolOperation),
}));

// Guards the parsing: a recipe whose heading or fence no longer fits the pattern would otherwise
// just vanish from the tests below.
test('there are eight recipes', () => {
  expect(recipes.map(({ title }) => title)).toHaveLength(8);
});

test.each(recipes)('$title runs as written, and leaves nothing to mend', (recipe) => {
  const project = cook(recipe);
  expect(designProblems(project)).toEqual([]);
});

/** What the calls make of a new project. */
function cook({ width, height, calls }: (typeof recipes)[number]): ProjectDocument {
  // A new project has one empty screen, which is also the active one. Names double as ids here, so
  // what screen_create adds can be found by screen_set_active.
  const screens = new Map<string, WidgetTree>([['screen', []]]);
  let active = 'screen';
  let ctx: DesignContext | undefined;
  calls.forEach((call, index) => {
    // Comes first because the casts below trust the arguments to fit the tool's schema.
    checkArguments(call);
    const widgets = screens.get(active);
    if (!widgets) throw new Error(`no screen ${active}`);
    if (call.tool === 'theme_apply') {
      const { theme: base, accent, radius } = call.args as ArgsOf<'theme_apply'>;
      const theme = customizeTheme({ base, accent, radius })?.theme;
      // The context takes the recipe's own size, so metrics follow the width in its heading. If no
      // theme results, it stays undefined, and cook ends in "no theme" unless a later call sets
      // one.
      ctx = theme && createDesignContext(width, height, theme);
    } else if (call.tool === 'screen_create') {
      // Only adds the screen. Widgets go on to the active one until screen_set_active switches.
      screens.set((call.args as { name: string }).name, []);
    } else if (call.tool === 'screen_set_active') {
      active = (call.args as ArgsOf<'screen_set_active'>).id;
    } else if (ctx) {
      // The index makes the prefix differ from call to call, for example "ui3" for the fourth, so
      // widgets of separate calls can be told apart.
      const added = drawnWidgets(operationsOf(call, ctx, widgets), `ui${index}`);
      // Stores the widgets with the new ones at the end, so a later pattern is given all that the
      // screen holds by then.
      screens.set(active, [...widgets, ...added]);
    }
  });
  if (!ctx) throw new Error('no theme');
  return designedProject(
    ctx,
    [...screens].map(([name, widgets]) => aScreen({ id: name, name, widgets })),
  );
}

function checkArguments({ tool, args }: ToolOperation): void {
  const spec = allToolSpecs.find(({ name }) => name === tool);
  if (!spec) throw new Error(`no tool ${tool}`);
  // parse throws if the arguments don't fit, which fails the recipe.
  spec.args.parse(args);
}

function operationsOf(
  { tool, args }: ToolOperation,
  ctx: DesignContext,
  widgets: WidgetTree,
): readonly ToolOperation[] {
  if (tool === 'pattern_insert') {
    // What is left after pattern and params is handed on as the box.
    const { pattern, params, ...box } = args as ArgsOf<'pattern_insert'>;
    const definition = findPattern(pattern);
    return definition ? runPattern(definition, ctx, params, box, widgets).ops : [];
  }
  if (tool !== 'ops_apply') throw new Error(`no recipe uses ${tool}`);
  const { ops } = args as ArgsOf<'ops_apply'>;
  // The operations inside ops_apply name tools of their own, so each goes through the same check
  // as a call at the top.
  ops.forEach(checkArguments);
  return ops.map((operation) =>
    operation.tool === 'widget_set_style'
      ? { ...operation, args: { ...operation.args, styles: resolvedStyles(operation.args, ctx) } }
      : operation,
  );
}

function resolvedStyles({ styles }: ToolOperation['args'], { theme }: DesignContext) {
  return Object.fromEntries(
    Object.entries(styles as Record<string, StyleValue>).map(([property, value]) => {
      // Values may be numbers, hence String(). Plain values pass through unchanged; those with the
      // "token:" prefix are replaced by what the theme holds, and an unknown token throws.
      if (!String(value).startsWith('token:')) return [property, value];
      const resolved = resolveToken(theme, String(value));
      if (resolved === undefined) throw new Error(`no ${String(value)}`);
      return [property, resolved];
    }),
  );
}

test('the recipes tell the code of every icon', () => {
  const text = shippedText('resources/design-recipes.md');
  for (const [name, symbol] of Object.entries(designIcons)) {
    // The text spells the code out: a symbol at U+F00C must appear after its name as a backslash,
    // "u" and "F00C". The upper case matters, as toString(16) gives small letters.
    const code = symbol.charCodeAt(0).toString(16).toUpperCase();
    expect(text).toContain(`${name} \\u${code}`);
  }
});

test('the guidelines tell the sizes that the parts are drawn in', () => {
  // Picks table rows in which a cell after the first begins with a digit, which passes over
  // headings and rules without one.
  const rows = [...shippedText('resources/design-guidelines.md').matchAll(/^\|.* \| +(\d.*)\|$/gm)];
  // Takes only cells that are a bare number. The bar behind a number is looked at but not
  // consumed, so "| 12 | 8 |" gives 12 and 8.
  const told = rows.map(([row]) => row.match(/(?<=\| )\d+(?= *\|)/g)?.map(Number));
  // One width for each row, in the order of the table. Columns must follow the same order too: the
  // four metrics, then the type scale.
  const drawn = [compactWidth, 480, 800].map((width) => {
    const { margin, gap, touch, rowHeight } = layoutMetrics(width);
    return [margin, gap, touch, rowHeight, ...Object.values(typeScale(width))];
  });
  expect(told).toEqual(drawn);
});

test.each([
  ['prompts/design-screen.md', ['description', 'screenName']],
  ['prompts/fix-build-errors.md', []],
  ['prompts/appwizard-to-lvgl.md', ['source', 'outputDir', 'lvglVersion']],
  ['resources/design-guidelines.md', []],
  ['resources/design-recipes.md', []],
])('%s names only tools that there are, and its own arguments', (file, args) => {
  const text = shippedText(file);
  const named = (pattern: RegExp) => [
    ...new Set([...text.matchAll(pattern)].map(([, name]) => name)),
  ];
  // The Set keeps the order of first appearance, so the arguments in the table above must stand in
  // the order in which the text uses them.
  expect(named(/\{\{(\w+)\}\}/g)).toEqual(args);
  const tools = clientToolSpecs.map(({ name }) => name);
  // Looks at names in backticks that contain an underscore: `ops_apply` is checked, a plain word
  // is not. They are compared with the tools offered to clients, not with the full catalogue.
  expect(
    named(/`([a-z0-9]+(?:_[a-z0-9]+)+)`/g).filter((name = '') => !tools.includes(name)),
  ).toEqual([]);
});
