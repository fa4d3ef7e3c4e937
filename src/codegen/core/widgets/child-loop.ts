import type { BuildContext } from '../build-context.ts';
import { block } from '../c/c-lines.ts';

interface ChildLoop {
  readonly parent: string;
  readonly counter: string;
  /** What the lines call the child. */
  readonly child: string;
}

/** Does the same with every object inside another one. */
export function forEachChild(
  { parent, counter, child }: ChildLoop,
  lines: readonly string[],
  { target }: BuildContext,
): string[] {
  const count = `${target.lv('lv_obj_get_child_cnt')}(${parent})`;
  return block(`for (uint32_t ${counter} = 0; ${counter} < ${count}; ${counter}++)`, [
    `lv_obj_t *${child} = lv_obj_get_child(${parent}, (int32_t)${counter});`,
    ...lines,
  ]);
}
