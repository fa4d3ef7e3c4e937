import { Switch } from 'radix-ui';
import { useTexts } from '../i18n/texts.ts';
import { type FieldName, useFieldName } from './field-label.tsx';
import './switches.css';

export interface SwitchProps extends FieldName {
  readonly checked: boolean;
  readonly onCheckedChange: (checked: boolean) => void;
  readonly id?: string;
  readonly className?: string;
  readonly disabled?: boolean;
  readonly title?: string;
  readonly autoFocus?: boolean;
}

export interface LabeledSwitchProps extends SwitchProps {
  /** Short texts inside the track, "ON" and "OFF" unless told otherwise. */
  readonly onLabel?: string;
  readonly offLabel?: string;
}

/** The switch of property rows. */
export function LabeledSwitch(props: LabeledSwitchProps) {
  const t = useTexts();
  const { onLabel = t('common.on'), offLabel = t('common.off'), className = '', ...root } = props;
  const name = useFieldName(props['aria-label']);
  return (
    <Switch.Root {...name} {...root} className={`switch ${className}`}>
      <span aria-hidden>{props.checked ? onLabel : offLabel}</span>
    </Switch.Root>
  );
}

/** A larger one for settings whose state should be seen from afar. */
export function OnOffSwitch({ ariaLabel, ...props }: OnOffSwitchProps) {
  return <LabeledSwitch {...props} aria-label={ariaLabel} className="large" />;
}

interface OnOffSwitchProps extends Pick<SwitchProps, 'checked' | 'onCheckedChange'> {
  readonly ariaLabel: string;
}

/** A switch without texts. */
export function StyledSwitch({ className = '', ...props }: SwitchProps) {
  const name = useFieldName(props['aria-label']);
  return <Switch.Root {...name} {...props} className={`switch medium ${className}`} />;
}
