/*
 * Draws one style property as a number field that reads its value from the shared style editing
 * and writes each change back under the same property name.
 */
import { NumberInput } from '../../controls/number-inputs.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useStyleEditing } from './style-editing.ts';
import { StyleSource } from './style-row.tsx';

export interface StyleNumberProps {
  readonly property: string;
  /** Tells it from its neighbours. */
  readonly letter?: string;
  /** Changes nothing at present. */
  readonly isFaint?: boolean;
}

export function StyleNumber({ property, letter, isFaint = false }: StyleNumberProps) {
  const t = useTexts();
  const { view, write } = useStyleEditing();
  // React needs the same hooks to run in every render, so this return has to stay below them.
  if (!view.applies(property)) return null;
  return (
    <StyleSource property={property}>
      <NumberInput
        className={isFaint ? 'faint' : ''}
        letter={letter}
        title={t(`event.styleProps.${property}`, { defaultValue: property })}
        value={view.number(property)}
        min={leastStyleNumber(property)}
        deferTyping
        onChange={(value) => write({ [property]: value })}
      />
    </StyleSource>
  );
}

/**
 * A name that starts with pad_ or text_ gets a floor of 0. For "radius" the result is undefined,
 * which sets no minimum.
 */
export function leastStyleNumber(property: string): number | undefined {
  return /^(pad|text)_/.test(property) ? 0 : undefined;
}
