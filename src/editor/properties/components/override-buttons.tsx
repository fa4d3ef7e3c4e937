/*
 * Offers to reset the overrides of an instance or to push them into its component, for one inner
 * widget or for all of them. Both buttons pass the same pair of ids to the store, so they act on
 * the same scope; further buttons can follow as children.
 */
import { RotateCcw } from 'lucide-react';
import type { ReactNode } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';

export interface OverrideButtonsProps {
  readonly instanceId: string;
  /** Absent for all widgets of the instance. */
  readonly childId?: string;
  readonly resetLabel: string;
  /**
   * False disables both buttons but not the children, which have to look after themselves.
   */
  readonly hasOverrides: boolean;
  readonly children?: ReactNode;
}

/** What can become of the values that an instance has changed. */
export function OverrideButtons({
  instanceId,
  childId,
  resetLabel,
  hasOverrides,
  children,
}: OverrideButtonsProps) {
  const t = useTexts();
  return (
    <div className="panel-buttons">
      <button
        type="button"
        className="btn"
        disabled={!hasOverrides}
        onClick={() => design.resetInstanceOverrides(instanceId, childId)}
      >
        <RotateCcw size={14} />
        {resetLabel}
      </button>
      <button
        type="button"
        className="btn"
        disabled={!hasOverrides}
        title={t('component.instance.pushHint')}
        onClick={() => design.pushInstanceOverridesToComponent(instanceId, childId)}
      >
        {t('component.instance.pushToDefinition')}
      </button>
      {children}
    </div>
  );
}
