import { Check, ChevronDown } from 'lucide-react';
import { Select as Toolkit } from 'radix-ui';
import type { ReactNode } from 'react';
import { type FieldName, useFieldName } from './field-label.tsx';
import './popup.css';
import './select.css';

export interface SelectProps<Value extends string> extends FieldName {
  readonly value: Value;
  readonly onChange: (value: Value) => void;
  readonly options: readonly SelectEntry<Value>[];
  /** Shown while no option has the value. */
  readonly placeholder?: string;
  readonly disabled?: boolean;
  readonly title?: string;
}

/** "line" and captions part the options of a long list. */
export type SelectEntry<Value extends string> =
  SelectChoice<Value> | { readonly caption: string } | 'line';

export interface SelectChoice<Value extends string> {
  /** May be empty: "none" is an option like any other. */
  readonly value: Value;
  readonly label: ReactNode;
  readonly disabled?: boolean;
  /** Such as the reason why it is disabled. */
  readonly title?: string;
}

/** Chooses one of a list. */
export function Select<Value extends string>({
  value,
  onChange,
  options,
  placeholder,
  disabled,
  title,
  'aria-label': ownName,
}: SelectProps<Value>) {
  const name = useFieldName(ownName);
  const chosen = options.find((option): option is SelectChoice<Value> => isChoice(option, value));
  return (
    <Toolkit.Root
      value={chosen ? toToolkitValue(value) : ''}
      // Radix reports an empty value when the chosen option vanishes. Nobody chose that.
      onValueChange={(next) => next && onChange(next.slice(1) as Value)}
      disabled={disabled}
    >
      <Toolkit.Trigger {...name} title={title} className="field select">
        <span className={chosen ? 'cut' : 'cut muted'}>{chosen?.label ?? placeholder}</span>
        <ChevronDown size={14} aria-hidden />
      </Toolkit.Trigger>
      <Toolkit.Portal>
        <Toolkit.Content position="popper" sideOffset={4} className="popup select-list">
          <Toolkit.Viewport>
            {options.map((option, index) => (
              <SelectOption key={index} option={option} />
            ))}
          </Toolkit.Viewport>
        </Toolkit.Content>
      </Toolkit.Portal>
    </Toolkit.Root>
  );
}

function SelectOption({ option }: { readonly option: SelectEntry<string> }) {
  if (option === 'line') return <Toolkit.Separator className="popup-line" />;
  if ('caption' in option) return <div className="popup-caption">{option.caption}</div>;
  return (
    <Toolkit.Item
      value={toToolkitValue(option.value)}
      disabled={option.disabled}
      title={option.title}
      className="popup-item"
    >
      <span className="popup-mark">
        <Toolkit.ItemIndicator>
          <Check size={14} />
        </Toolkit.ItemIndicator>
      </span>
      <Toolkit.ItemText>{option.label}</Toolkit.ItemText>
    </Toolkit.Item>
  );
}

/** For Radix an empty value means that nothing is chosen, and no option can have it. */
const toToolkitValue = (value: string): string => `=${value}`;

const isChoice = (option: SelectEntry<string>, value: string): boolean =>
  typeof option === 'object' && 'value' in option && option.value === value;
