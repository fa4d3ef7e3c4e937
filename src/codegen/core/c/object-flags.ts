import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { isLvglConstant } from './lvgl-constants.ts';

/** The constants of the flags that a widget starts with. */
export function widgetFlags({ hidden, flags = [] }: WidgetNode, build: BuildContext): string[] {
  return objectFlags(hidden ? ['hidden', ...flags] : flags, build);
}

/** Files may name flags that LVGL doesn't have. */
export function objectFlags(names: readonly string[], build: BuildContext): string[] {
  return [...new Set(names)]
    .map((name) => `LV_OBJ_FLAG_${name.toUpperCase()}`)
    .filter((flag) => isLvglConstant(flag, build));
}
