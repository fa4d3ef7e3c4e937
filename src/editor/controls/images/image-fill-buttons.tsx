import type { ImageFillMode } from '../../../model/project/screen.ts';
import { useTexts } from '../../i18n/texts.ts';
import { ChoiceButtons } from '../choice-buttons.tsx';

export interface ImageFillButtonsProps {
  /** What is no mode reads as the first one. */
  readonly value: unknown;
  readonly onChange: (mode: ImageFillMode) => void;
}

const modes = ['STRETCH', 'CENTER', 'TILE'] as const satisfies readonly ImageFillMode[];

/** How an image fills a box of another size. */
export function ImageFillButtons({ value, onChange }: ImageFillButtonsProps) {
  const t = useTexts();
  return (
    <ChoiceButtons
      value={modes.find((mode) => mode === value) ?? 'STRETCH'}
      options={modes.map((mode) => ({ value: mode, label: t(`properties.imageFillMode.${mode}`) }))}
      onChange={onChange}
    />
  );
}
