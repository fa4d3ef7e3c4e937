import { imageAliasName, isValidReferenceName } from '../../../model/macros/alias-names.ts';
import { useTexts } from '../../i18n/texts.ts';
import { Input } from '../../controls/text-fields.tsx';
import { useCommitOnBlur } from '../../controls/use-commit-on-blur.ts';

export interface ReferenceNameFieldProps {
  /** Empty: custom code knows the image by its file name. */
  readonly value: string;
  readonly disabled: boolean;
  readonly onCommit: (name: string) => void;
}

/** A name that can't stand in C is marked, and the stored one comes back when the field is left. */
export function ReferenceNameField({ value, disabled, onCommit }: ReferenceNameFieldProps) {
  const t = useTexts();
  const editing = useCommitOnBlur(value, (text) => {
    const name = text.trim();
    if (!isValidReferenceName(name)) return false;
    if (name !== value) onCommit(name);
    return name !== value;
  });
  const isValid = isValidReferenceName(editing.value.trim());
  const alias = imageAliasName(editing.value);
  return (
    <div className="reference-name">
      <span className="reference-name-entry">
        <small className="muted">UI_IMAGE_</small>
        <Input
          {...editing}
          aria-label={t('resource.image.settings.colReferenceName')}
          placeholder={t('resource.image.settings.referenceNamePlaceholder')}
          title={isValid ? undefined : t('resource.image.settings.referenceNameInvalid')}
          aria-invalid={!isValid}
          disabled={disabled}
        />
      </span>
      {alias && <code className="cut">{alias}</code>}
    </div>
  );
}
