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
