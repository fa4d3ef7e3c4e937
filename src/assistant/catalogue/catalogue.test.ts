import { expect, test } from 'vitest';
import { toolsByToolset } from './access.ts';
import { clientToolSpecs, internalToolSpecs, type ToolName } from './catalogue.ts';
import type { ToolSpec } from './tool-spec.ts';
import { inputSchemas } from './tools-reference.ts';

const everyTool: readonly ToolSpec[] = [...clientToolSpecs, ...internalToolSpecs];

test('what a client sees grows with the permission, and stays small in simple mode', () => {
  const seen = (...level: Parameters<typeof toolsByToolset>) =>
    Object.values(toolsByToolset(...level)).flat();
  const [reading, building, editing] = [seen('read'), seen('build'), seen('edit')];
  expect(building).toEqual(expect.arrayContaining([...reading, 'build_compile']));
  expect(reading).not.toContain('build_compile');
  expect(editing).toEqual(expect.arrayContaining([...building, 'widget_add']));
  expect(building).not.toContain('widget_add');
  const simple = seen('edit', 'simple');
  expect(editing).toEqual(expect.arrayContaining(simple));
  expect(simple.length).toBeLessThan(editing.length / 2);
});

test('no tool changes the design behind the back of the user or of a build', () => {
  const careless = everyTool.filter(
    ({ mutates, permission, runsIn, requires }) =>
      mutates &&
      !(
        permission === 'edit' &&
        (runsIn === 'main' ? requires?.notBuilding : requires?.project && requires.idle)
      ),
  );
  expect(careless).toEqual([]);
});

test('no tool changes a project that its caller may not know to be open', () => {
  const careless = everyTool.filter(
    ({ permission, requires, worksIn }) => permission !== 'read' && requires?.project && !worksIn,
  );
  expect(careless).toEqual([]);
});

test('no tool changes widgets on a screen that its caller may not know to be open', () => {
  const careless = everyTool.filter(
    ({ name, permission, worksIn }) =>
      name.startsWith('widget_') && permission !== 'read' && worksIn !== 'document',
  );
  expect(careless).toEqual([]);
});

test('clients are told truly which tools only read', () => {
  for (const { name, permission, annotations } of clientToolSpecs) {
    expect([name, annotations.readOnlyHint]).toEqual([name, permission === 'read']);
  }
});

test('every tool that is written down is on one of the lists, under a name of its own', () => {
  const files = import.meta.glob<Readonly<Record<string, unknown>>>('./tools/*.ts', {
    eager: true,
  });
  const isTool = (value: unknown): value is ToolSpec =>
    typeof value === 'object' && value !== null && 'toolset' in value;
  const written = Object.values(files).flatMap((file) => Object.values(file).filter(isTool));
  const names = (tools: readonly ToolSpec[]) => tools.map(({ name }) => name).sort();
  expect(names(everyTool)).toEqual([...new Set(names(written))]);
});

test('clients get schemas without idle words', () => {
  expect(inputSchemas.get('project_save')).toEqual({ type: 'object', properties: {} });
  expect(inputSchemas.get('widget_add')).toEqual({
    type: 'object',
    properties: {
      type: {
        type: 'string',
        minLength: 1,
        description: 'Widget type, e.g. lv_btn, lv_label, lv_obj.',
      },
      parentId: {
        type: 'string',
        minLength: 1,
        description: 'Parent container id or varName; default the screen.',
      },
      x: { type: 'integer', description: 'X relative to the parent content area.' },
      y: { type: 'integer', description: 'Y relative to the parent content area.' },
      w: {
        type: 'integer',
        exclusiveMinimum: 0,
        description: "Width; default the widget type's default.",
      },
      h: {
        type: 'integer',
        exclusiveMinimum: 0,
        description: "Height; default the widget type's default.",
      },
      properties: {
        type: 'object',
        additionalProperties: { type: ['string', 'number', 'boolean'] },
        description: 'Widget properties to set, by property name.',
      },
    },
    required: ['type', 'x', 'y'],
    additionalProperties: false,
  });
});

function issuesOf(name: ToolName, args: unknown): readonly string[] {
  const tool = everyTool.find((each) => each.name === name);
  const issues = tool?.args.safeParse(args).error?.issues ?? [];
  return issues.map(({ path, message }) => [...path, message].join(' '));
}

const click = { code: 'LV_EVENT_CLICKED', actions: [{ type: 'screen-jump', durationMs: 60_000 }] };
const edit = { tool: 'widget_delete', args: { id: 'ui_ok' } };

test.each<[ToolName, object]>([
  ['project_save', {}],
  ['project_save', { reason: 'some clients always send one' }],
  ['widget_add', { type: 'lv_btn', x: -5, y: 0, properties: { text: 'OK', checked: true } }],
  ['widget_update', { id: 'ui_ok', flags: [] }],
  ['widget_set_events', { id: 'ui_ok', add: [click] }],
  ['ops_apply', { ops: [{ ...edit, as: '_panel1' }] }],
  ['component_update', { id: 'Dial', triggers: [] }],
  ['typography_set', { operations: [{ op: 'set', id: 'Title', language: '', bpp: 4 }] }],
  ['i18n_set_entries', { languages: { startup: '' } }],
  ['theme_apply', { theme: 'ocean-dark', accent: '#e53935' }],
  ['design_options', { kind: 'pin', seed: 0 }],
  ['image_import', { sourcePath: '/pics/a.png', targetFolder: 'home/icons' }],
  ['custom_code_write', { path: 'custom/a.c', operation: 'replace_lines', endLine: 0 }],
  ['appwizard_compare_screens', { referenceScreenshots: '/shots', maxDiffPercent: 2.5 }],
])('%s takes %j', (name, args) => {
  expect(issuesOf(name, args)).toEqual([]);
});

test.each<[ToolName, object, string]>([
  ['widget_delete', { id: 'ui_ok', force: true }, 'Unrecognized key: "force" (known: id)'],
  [
    'widget_set_events',
    { id: 'ui_ok', add: [{ ...click, event: 'x' }] },
    'add 0 Unrecognized key: "event"',
  ],
  ['ops_apply', { ops: [{ ...edit, tool: 'screen_delete' }] }, 'ops 0 tool Invalid option'],
  ['ops_apply', { ops: Array(51).fill(edit) }, 'ops Too big'],
  ['ops_apply', { ops: [{ ...edit, as: '1st' }] }, 'ops 0 as Invalid string'],
  ['theme_apply', { theme: 'ocean-dark', accent: 'red' }, 'accent A color "#RRGGBB".'],
  ['design_autofix', { rules: ['touch-gap'] }, 'rules 0 Invalid option'],
  ['design_options', {}, 'kind Invalid option'],
  ['widget_update', { id: 'ui_ok', flags: ['hidden'] }, 'flags 0 Invalid option'],
  ['widget_add', { type: 'lv_btn', x: 0, y: 0.5 }, 'y Invalid input'],
  ['project_create', { projectName: 'a b' }, 'projectName Invalid string'],
  ['project_create', { projectName: 'a', colorDepth: 12 }, 'colorDepth Invalid option'],
  ['image_import', { sourcePath: '/a.png', targetFolder: 'a/../b' }, 'targetFolder Invalid string'],
  ['typography_set', { operations: [{ op: 'set', id: '1st' }] }, 'operations 0 id Invalid string'],
])('%s refuses %j', (name, args, reason) => {
  expect(issuesOf(name, args)).toEqual([expect.stringContaining(reason)]);
});
