import type { ToolSpec } from '../../assistant/catalogue/tool-spec.ts';
import { invalidArgument } from './tool-failure.ts';

/** The arguments as the tool's handler receives them. */
export function checkArguments({ args }: Pick<ToolSpec, 'args'>, values: unknown): unknown {
  const result = args.safeParse(values ?? {});
  if (result.success) return result.data;
  const issues = result.error.issues.map(
    ({ path, message }) => `${path.join('.') || '(root)'}: ${message}`,
  );
  throw invalidArgument(issues.join('; '));
}

/** For tools whose fields can all be left out, but not in the same call. */
export function requireChange(changes: object, fields: string): void {
  if (Object.values(changes).some((change) => change !== undefined)) return;
  throw invalidArgument('Nothing to change.', `Give at least one of ${fields}.`);
}
