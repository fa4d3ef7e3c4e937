import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { notBuilt } from '../not-built.ts';

/** Makes an instance of a component, with what it changes in the widgets inside. */
export const emitComponentInstance: (
  instance: WidgetNode,
  build: BuildContext,
  parent: string,
) => string[] = () => notBuilt('component instances');
