import { ChevronDown } from 'lucide-react';
import { type ReactNode, useId, useState } from 'react';
import { useFieldName } from '../field-label.tsx';
import { Popover, PopoverPanel, PopoverToggle } from '../popover.tsx';
import './font-popover.css';

export interface FontPopoverProps {
  /** What is chosen. */
  readonly text: string;
  readonly disabled?: boolean;
  /** The list is not all that a click shows. */
  readonly onOpen?: () => void;
  /** Mounted anew each time the list opens. */
  readonly children: (close: () => void) => ReactNode;
}

/** The button and the panel of a list of fonts. */
export function FontPopover({ text, disabled, onOpen, children }: FontPopoverProps) {
  const textId = useId();
  const name = useFieldName(undefined, textId);
  const [isOpen, setIsOpen] = useState(false);
  const change = (opens: boolean) => {
    setIsOpen(opens);
    if (opens) onOpen?.();
  };
  return (
    <Popover open={isOpen} onOpenChange={change}>
      <PopoverToggle>
        <button
          type="button"
          {...name}
          className={`field select ${onOpen ? 'font-link' : ''}`}
          disabled={disabled}
        >
          <span id={textId} className="cut">
            {text}
          </span>
          <ChevronDown size={14} aria-hidden />
        </button>
      </PopoverToggle>
      <PopoverPanel label={text} align="start" className="font-panel">
        {children(() => setIsOpen(false))}
      </PopoverPanel>
    </Popover>
  );
}
