import { useTexts } from '../../i18n/texts.ts';

export interface OverrideDotProps {
  readonly overridden: boolean;
  readonly onReset: () => void;
}

/** Marks a value that one instance has changed, and takes it back to the component's. */
export function OverrideDot({ overridden, onReset }: OverrideDotProps) {
  const t = useTexts();
  if (!overridden) return null;
  return (
    <button
      type="button"
      className="override-dot"
      title={t('component.instance.overridden')}
      aria-label={t('component.instance.reset')}
      onClick={onReset}
    />
  );
}
