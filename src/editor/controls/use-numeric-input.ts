import {
  type ChangeEvent,
  type KeyboardEvent,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import {
  clamp,
  keepTypedText,
  type NumberRange,
  readNumber,
  tidyNumericText,
} from './numeric-text.ts';
import { isEnter, isEscape } from './pressed-key.ts';

export interface NumericInput extends NumberRange {
  readonly value: number;
  /** Gets numbers within the range only. */
  readonly onChange: (value: number) => void;
  /**
   * A typed number is handed over on Enter or when the field is left, a stepped one at once. Escape
   * brings back the former one.
   */
  readonly deferTyping?: boolean;
}

/** Lets an input show what is typed while its owner gets numbers. */
export function useNumericInput({ value, onChange, min, max, deferTyping = false }: NumericInput) {
  const range = { min, max };
  const [text, setText] = useState(String(value));
  const [isFocused, setIsFocused] = useState(false);
  const [knownValue, setKnownValue] = useState(value);
  if (!Object.is(value, knownValue)) {
    setKnownValue(value);
    setText(isFocused ? keepTypedText(text, value) : String(value));
  }

  const isTyping = useRef(false);
  const restore = () => {
    isTyping.current = false;
    setText(String(value));
  };
  const commit = () => {
    isTyping.current = false;
    const number = readNumber(text);
    if (number === undefined) return setText(String(value));
    const clamped = clamp(number, range);
    // What was typed within the range is known to the owner already, unless typing is deferred.
    if (clamped !== (deferTyping ? value : number)) onChange(clamped);
    if (clamped !== number) setText(String(clamped));
  };
  const commitLast = useEffectEvent(() => {
    if (isTyping.current) commit();
  });
  useLayoutEffect(() => () => commitLast(), []);

  return {
    value: text,
    onChange(event: ChangeEvent<HTMLInputElement>) {
      const typed = tidyNumericText(event.target.value, range);
      setText(typed);
      const number = readNumber(typed);
      if (number !== undefined && !isTyping.current) onChange(clamp(number, range));
    },
    onFocus: () => setIsFocused(true),
    onBlur() {
      setIsFocused(false);
      commit();
      // An owner that fits the number to what it has already changes nothing.
      setText(String(value));
    },
    onKeyDown(press: KeyboardEvent) {
      if (!deferTyping) return;
      if (isEnter(press)) commit();
      else if (isEscape(press)) restore();
      else isTyping.current = press.key !== 'ArrowUp' && press.key !== 'ArrowDown';
    },
    onMouseDown() {
      isTyping.current = false;
    },
  };
}
