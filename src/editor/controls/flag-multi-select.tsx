import { ChevronDown, X } from 'lucide-react';
import { useId, useRef, useState } from 'react';
import { useFieldName } from './field-label.tsx';
import { Popover, PopoverPanel, PopoverToggle } from './popover.tsx';
import './flag-multi-select.css';

export interface FlagMultiSelectProps<Option extends string> {
  readonly label: string;
  readonly options: readonly Option[];
  readonly optionLabel: (option: Option) => string;
  /** The names of the chosen options, one after the other. */
  readonly value: string;
  readonly separator?: string;
  readonly disabled?: boolean;
  readonly onChange: (value: string) => void;
}

const flagsPopoverCloseMs = 150;

/** Chooses any number of a few options. */
export function FlagMultiSelect<Option extends string>({
  label,
  options,
  optionLabel,
  value,
  separator = ',',
  disabled = false,
  onChange,
}: FlagMultiSelectProps<Option>) {
  const [isOpen, setIsOpen] = useState(false);
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  const chipsId = useId();
  const name = useFieldName(undefined, chipsId);
  const chosen = splitFlags(value, separator).filter((flag): flag is Option =>
    options.some((option) => option === flag),
  );
  const without = (option: Option) => chosen.filter((other) => other !== option);
  const choose = (flags: readonly Option[]) => onChange(flags.join(separator));

  const whilePointed = {
    onPointerEnter: () => clearTimeout(closing.current),
    onPointerLeave: () => {
      closing.current = setTimeout(() => setIsOpen(false), flagsPopoverCloseMs);
    },
  };
  return (
    <Popover open={isOpen} onOpenChange={setIsOpen}>
      <PopoverToggle>
        <button
          type="button"
          {...name}
          {...whilePointed}
          className="field flags"
          disabled={disabled}
        >
          <span id={chipsId} className="flag-chips">
            {chosen.length === 0 && '--'}
            {chosen.map((option) => (
              <span key={option} className="flag-chip">
                {optionLabel(option)}
                <X
                  size={12}
                  onClick={(event) => {
                    event.stopPropagation();
                    choose(without(option));
                  }}
                />
              </span>
            ))}
          </span>
          <ChevronDown size={14} />
        </button>
      </PopoverToggle>
      <PopoverPanel
        {...whilePointed}
        label={label}
        className="flag-list"
        align="start"
        collisionPadding={8}
      >
        {options.map((option) => (
          <label key={option} className="popup-item">
            <input
              type="checkbox"
              checked={chosen.includes(option)}
              onChange={({ target }) =>
                choose(target.checked ? [...chosen, option] : without(option))
              }
            />
            {optionLabel(option)}
          </label>
        ))}
      </PopoverPanel>
    </Popover>
  );
}

export function splitFlags(value: string, separator = ','): string[] {
  return value
    .split(separator)
    .map((flag) => flag.trim())
    .filter((flag) => flag !== '');
}
