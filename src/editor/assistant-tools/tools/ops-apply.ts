import { runBatch } from '../batch.ts';
import type { EditHandler } from '../tool-handlers.ts';

export const opsApply: EditHandler<'ops_apply'> = (draft, { ops, dryRun }) => {
  if (!dryRun) return { committed: true, dryRun: false, ...runBatch(draft, ops) };
  return {
    committed: false,
    dryRun: true,
    ...draft.rehearse(() => runBatch(draft, ops)),
    note: 'Dry run: everything was rolled back, ids above do not exist.',
  };
};
