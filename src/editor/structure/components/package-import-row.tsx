import type { ComponentDef } from '../../../model/components/component-def.ts';
import { Select } from '../../controls/select.tsx';
import { ComponentIcon } from '../../controls/widget-type-icon.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';
import type { ComponentDecision } from '../../state/packages/import-plan.ts';
import type { PlannedComponent } from '../../state/packages/plan-components.ts';

export interface PackageImportRowProps {
  readonly planned: PlannedComponent;
  readonly component: ComponentDef | undefined;
  /** As the user typed it. */
  readonly typedName: string | undefined;
  /** Inner widgets of instances that lose their edits when the component is overwritten. */
  readonly droppedEdits: number;
  readonly onDecide: (choice: ComponentDecision) => void;
}

/** One component of a package: under which name it comes, or whether it comes at all. */
export function PackageImportRow(props: PackageImportRowProps) {
  const { planned, component, typedName, onDecide } = props;
  const t = useTexts();
  const { name, action, targetConflict, blocked } = planned;
  const note = noteOf(props, t);
  const options = [
    { value: 'import', label: t('component.package.action.import') },
    ...(targetConflict && !blocked
      ? [{ value: 'overwrite', label: t('component.package.action.overwrite') } as const]
      : []),
    { value: 'skip', label: t('component.package.action.skip') },
  ] as const;
  return (
    <div className="package-entry">
      <ComponentIcon />
      <input
        className="field"
        aria-label={t('component.package.nameLabel')}
        value={action === 'overwrite' ? name : (typedName ?? name)}
        disabled={action === 'skip' || action === 'overwrite'}
        onChange={(event) => onDecide({ name: event.target.value })}
      />
      <span className="muted">
        {component && t('component.package.size', { w: component.w, h: component.h })}
      </span>
      <Select
        aria-label={name}
        value={action === 'rename' ? 'import' : action}
        options={options}
        disabled={blocked !== undefined}
        onChange={(choice) => onDecide({ action: choice })}
      />
      {note && <p className={blocked ? 'error' : 'warn'}>{note}</p>}
    </div>
  );
}

function noteOf(
  { planned, typedName = '', droppedEdits }: PackageImportRowProps,
  t: Lookup,
): string | undefined {
  const { name, action, blocked } = planned;
  if (blocked) {
    const types = blocked.widgetTypes.join(', ');
    return t(`component.package.blocked.${blocked.reason}`, { types });
  }
  const typed = typedName.trim();
  if (action === 'import' && typed && typed !== name) {
    return t('component.package.nameAdjusted', { name });
  }
  if (action === 'rename') return `${t('component.package.nameConflict')} → ${name}`;
  if (action !== 'overwrite') return undefined;
  return droppedEdits > 0
    ? t('component.package.overwriteDropsOverrides', { count: droppedEdits })
    : t('component.package.overwriteHint');
}
