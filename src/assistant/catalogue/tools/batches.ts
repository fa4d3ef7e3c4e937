/*
 * Declares ops_apply, which runs several editing tools as one batch with a single undo step. The
 * list of permitted tools feeds both the schema of an operation and the description, so one change
 * there reaches both. Operations are linked by aliases: one names what it creates, and later ones
 * refer to that name.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { manyWidgets } from '../../../design-kit/checks/lint/rules/screen-rules.ts';
import { defineTool, destructive, editsDocument } from '../tool-spec.ts';

/** What an operation of a batch may call: what can be taken back. */
export const opsApplyTools = [
  'widget_add',
  'widget_update',
  'widget_delete',
  'widget_reparent',
  'widget_duplicate',
  'widget_set_style',
  'widget_set_events',
  'component_instance_add',
  'screen_create',
  'screen_update',
] as const;

/**
 * Used in the schema and in the description, so the limit that clients read is the one that is
 * checked.
 */
const maxOperations = 50;

/**
 * Being strict, it rejects a misspelt key such as "alias" instead of dropping it. The contents of
 * args are left open here, as they depend on the tool. An alias is written without "$", which only
 * references carry.
 */
const operation = z.strictObject({
  tool: z.enum(opsApplyTools),
  args: z.record(z.string(), z.unknown()).describe('Exactly the arguments of that tool.'),
  as: z
    .string()
    .regex(/^[A-Za-z_][A-Za-z0-9_]*$/)
    .optional()
    .describe('Alias for the id that this operation creates.'),
});

/**
 * Built from objects, so the quoted text is valid JSON. The second operation uses the alias of the
 * first, which shows why order counts.
 */
const example = JSON.stringify([
  { tool: 'widget_add', args: { type: 'lv_obj', x: 8, y: 8 }, as: 'panel' },
  {
    tool: 'widget_add',
    args: { type: 'lv_label', parentId: '$panel', x: 8, y: 8, properties: { text: 'Hi' } },
  },
]);

/**
 * The annotations come after the spread and replace those of editsDocument, because a batch may
 * contain widget_delete.
 */
export const opsApply = defineTool({
  ...editsDocument,
  name: 'ops_apply',
  annotations: destructive,
  description: oneLine`
    Run several edit operations as ONE all-or-nothing batch and ONE undo step. Operations run in
    order on the active screen; when one fails nothing is applied, and the error carries the failing
    operation's index in details.opIndex with that operation's error code and hint. Tools:
    ${opsApplyTools.join(', ')}. dryRun runs everything and rolls it all back (ids created during a
    dry run do not exist afterwards). An operation of widget_add, widget_duplicate,
    component_instance_add or screen_create can name an alias with "as"; later operations refer to
    what it created as "$alias" in their id, parentId, target or screen argument, also inside
    widget_set_events actions. Example, a label inside a panel: ${example}. Text such as "$5" in
    properties or styles is never taken for a reference. screen_set_active and screen_delete are NOT
    allowed in a batch because they clear the undo history. At most ${maxOperations} operations per
    call. Returns one result per operation in order, plus a warnings entry when the page would hold
    more than ${manyWidgets} widgets.`,
  input: {
    ops: z.array(operation).min(1).max(maxOperations).describe('Operations, run in order.'),
    dryRun: z.boolean().optional().describe('Run and roll back, changing nothing; default false.'),
  },
});
