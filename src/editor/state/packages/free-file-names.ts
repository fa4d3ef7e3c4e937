import { numberedFilePath } from '../../../model/naming/free-name.ts';

interface PlannedFile {
  readonly action: string;
  readonly targetPath: string;
}

/**
 * Gives new names to files whose place another file has. A file that is added under its own name
 * keeps it, wherever it stands in the list.
 */
export function withFreeFileNames<Plan extends PlannedFile>(
  plans: readonly Plan[],
  existing: readonly string[],
): readonly Plan[] {
  const taken = new Set(existing.map((path) => path.toLowerCase()));
  const placed = plans.map((plan) => {
    if (plan.action !== 'add') return plan;
    const place = plan.targetPath.toLowerCase();
    // Linux has files whose names differ only in case. The first one keeps its name.
    if (taken.has(place)) return { ...plan, action: 'rename' };
    taken.add(place);
    return plan;
  });
  return placed.map((plan) => {
    if (plan.action !== 'rename') return plan;
    let targetPath = plan.targetPath;
    for (let number = 1; taken.has(targetPath.toLowerCase()); number++) {
      targetPath = numberedFilePath(plan.targetPath, number);
    }
    taken.add(targetPath.toLowerCase());
    return { ...plan, targetPath };
  });
}
