import {
  type KeyboardEvent,
  type Ref,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { isEnter, isEscape } from '../controls/pressed-key.ts';
import { Input } from '../controls/text-fields.tsx';

export interface TranslationCellInputProps {
  readonly ref?: Ref<HTMLInputElement>;
  readonly 'aria-label': string;
  readonly value: string;
  readonly onCommit: (text: string) => void;
  readonly className?: string;
}

/** A name in a table. One that is refused doesn't stay: the stored one shows again. */
export function TranslationCellInput({ value, onCommit, ...field }: TranslationCellInputProps) {
  const [draft, setDraft] = useState<string>();
  // Goes to what the name belonged to when it was typed, wherever that stands by now.
  const edit = useRef<{ readonly text: string; readonly commit: (text: string) => void }>(
    undefined,
  );
  const finish = () => {
    const { text, commit } = edit.current ?? {};
    edit.current = undefined;
    setDraft(undefined);
    if (text !== undefined && text !== value) commit?.(text);
  };
  const finishLast = useEffectEvent(finish);
  useLayoutEffect(() => () => finishLast(), []);

  const leave = (event: KeyboardEvent<HTMLInputElement>) => {
    if (!isEnter(event) && !isEscape(event)) return;
    if (isEscape(event) && edit.current) {
      edit.current = undefined;
      // The press would also close the window that the field stands in.
      event.preventDefault();
    }
    event.currentTarget.blur();
  };
  return (
    <Input
      {...field}
      value={draft ?? value}
      onChange={({ target: { value: text } }) => {
        edit.current = { text, commit: edit.current?.commit ?? onCommit };
        setDraft(text);
      }}
      onBlur={finish}
      onKeyDown={leave}
    />
  );
}
