import { newId } from '../../base/ids.ts';
import type { StyleChange } from '../styles/style-change.ts';
import { gradientStyleKeys } from '../styles/style-groups.ts';
import { type ActionFields, type ActionOf, type EventAction, patchAction } from './event-action.ts';

/** An action for each change, so that they can be told apart, ordered and removed one by one. */
export function splitSetStyleAction(action: EventAction): readonly EventAction[] {
  // Another type with a widget may have been given changes as well. What it does itself comes first.
  const isSetStyle = action.type === 'set-style';
  if (!isSetStyle && action.type !== 'widget-action' && action.type !== 'play-animation') {
    return [action];
  }
  const changes = patchAction(action, { type: 'set-style' }) as ActionOf<'set-style'>;
  const { targetWidgetId, targetWidgetVarName, targetScreenId, animation } = changes;
  const { valueChanges = [], styleChanges = [], generalChanges = [] } = changes;
  const target = { targetWidgetId, targetWidgetVarName, targetScreenId };
  const piece = (fields: Partial<ActionOf<'set-style'>>): EventAction => ({
    id: newId(),
    type: 'set-style',
    ...target,
    styleChanges: [],
    generalChanges: [],
    ...fields,
  });
  const isAnimated = Boolean(animation?.move?.enabled || animation?.zoom?.enabled);
  const pieces: readonly EventAction[] = [
    ...valueChanges.map((change) => piece({ valueChanges: [change] })),
    ...styleChangesTogether(styleChanges).map((together) => piece({ styleChanges: together })),
    ...generalChanges.map((change) => piece({ generalChanges: [change] })),
    ...(isAnimated && action.type !== 'play-animation'
      ? [{ id: newId(), type: 'play-animation' as const, ...target, animation }]
      : []),
  ];
  const [first, ...others] = pieces;
  if (!first) return [action];
  // An action that makes a single change stays as it is.
  return isSetStyle
    ? [{ ...first, id: action.id }, ...others]
    : [patchAction(action, noChanges), ...pieces];
}

const noChanges: ActionFields = {
  valueChanges: undefined,
  styleChanges: undefined,
  generalChanges: undefined,
};

/** A gradient stays with its colour and a fill mode with its image, or neither would be right. */
function styleChangesTogether(changes: readonly StyleChange[]): readonly StyleChange[][] {
  const isOf = (main: StyleChange) => (change: StyleChange) =>
    mainPropertyOf(change) === main.property &&
    change.part === main.part &&
    change.state === main.state;
  return changes
    .filter((change) => !changes.some((main) => isOf(main)(change)))
    .map((change) => [change, ...changes.filter(isOf(change))]);
}

function mainPropertyOf({ property }: StyleChange): string | undefined {
  if (property === 'bg_img_fill_mode') return 'bg_img_src';
  return gradientStyleKeys.some((key) => key === property) ? 'bg_color' : undefined;
}
