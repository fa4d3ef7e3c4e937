import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { InstanceUsage } from '../../../model/components/component-instances.ts';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';

export interface DeleteQuestion {
  readonly component: ComponentDef;
  readonly usages: readonly InstanceUsage[];
}

export interface DeleteComponentDialogProps extends DeleteQuestion {
  readonly onClose: () => void;
}

/** Asks what shall become of the instances. */
export function DeleteComponentDialog({ component, usages, onClose }: DeleteComponentDialogProps) {
  const t = useTexts();
  const remove = (mode: 'remove' | 'detach') => () => {
    onClose();
    design.deleteComponent(component.id, mode);
  };
  return (
    <DialogFrame
      heading={t('component.deleteTitle', { name: component.name })}
      subtext={t('component.deleteHint', { count: usages.length })}
      onCancel={onClose}
      footer={
        <>
          <button type="button" className="btn" onClick={onClose}>
            {t('common.cancel')}
          </button>
          <button type="button" className="btn" onClick={remove('detach')}>
            {t('component.deleteDetach')}
          </button>
          <button type="button" className="btn primary danger" onClick={remove('remove')}>
            {t('component.deleteRemove')}
          </button>
        </>
      }
    >
      <ul>
        {usages.map(({ instanceId, screenName, varName }) => (
          <li key={instanceId}>{`${screenName} — ${varName}`}</li>
        ))}
      </ul>
    </DialogFrame>
  );
}
