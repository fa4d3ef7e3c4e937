import { ChevronDown } from 'lucide-react';
import { useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { Select, type SelectChoice } from '../controls/select.tsx';

export interface LazySelectProps<Value extends string> {
  readonly 'aria-label': string;
  readonly value: Value;
  readonly onChange: (value: Value) => void;
  readonly options: readonly SelectChoice<Value>[];
  readonly disabled?: boolean;
  /** The tooltip, in place of the chosen option's title. */
  readonly title?: string;
}

/**
 * A select for the cells of a table. A real one is so large that hundreds would slow down the
 * scrolling, so there is only a button until the pointer or the focus reaches it.
 */
export function LazySelect<Value extends string>(props: LazySelectProps<Value>) {
  const { value, options, disabled } = props;
  const place = useRef<HTMLSpanElement>(null);
  const [reachedBy, setReachedBy] = useState<'pointer' | 'focus'>();
  useLayoutEffect(() => {
    if (reachedBy === 'focus') place.current?.querySelector('button')?.focus();
  }, [reachedBy]);

  const chosen = options.find((option) => option.value === value);
  const title = props.title ?? chosen?.title;
  return (
    <span ref={place} className="lazy-select" title={disabled ? title : undefined}>
      {reachedBy ? (
        <Select {...props} title={title} />
      ) : (
        <button
          type="button"
          role="combobox"
          aria-expanded={false}
          aria-label={props['aria-label']}
          className="field select"
          title={title}
          disabled={disabled}
          // Before the press that may follow at once.
          onPointerEnter={() => flushSync(() => setReachedBy('pointer'))}
          onFocus={() => setReachedBy('focus')}
        >
          <span className="cut">{chosen?.label ?? value}</span>
          <ChevronDown size={14} aria-hidden />
        </button>
      )}
    </span>
  );
}
