import {
  type ChangeEvent,
  type KeyboardEvent,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { isEnter, isEscape } from './pressed-key.ts';

type TextElement = HTMLInputElement | HTMLTextAreaElement;

/**
 * For texts whose every keystroke must not reach the project: `onCommit` gets the text when the
 * field is left or taken off the page, on Enter, and in a text area on Ctrl+Enter. Escape brings
 * back the stored text.
 *
 * An `onCommit` that answers false has refused the text, and the stored one comes back.
 *
 * Give the field, or something around it, the edited thing's id as its `key`: otherwise a text
 * typed for one widget would be handed over for the one that was selected meanwhile.
 */
export function useCommitOnBlur(value: string, onCommit: (text: string) => boolean | void) {
  const [draft, setDraft] = useState<Draft>();
  const [knownValue, setKnownValue] = useState(value);
  if (value !== knownValue) {
    setKnownValue(value);
    if (!draft?.isOpen) setDraft(undefined);
  }

  // The handlers of one event run before the next drawing, so they can't rely on `draft`.
  const uncommitted = useRef<string>(undefined);
  const commit = () => {
    const text = uncommitted.current;
    if (text === undefined) return;
    uncommitted.current = undefined;
    setDraft({ text, isOpen: false });
    if (text !== value && onCommit(text) === false) setDraft(undefined);
  };
  const commitLast = useEffectEvent(commit);
  useLayoutEffect(() => () => commitLast(), []);

  return {
    value: draft?.text ?? value,
    onChange(event: ChangeEvent<TextElement>) {
      const text = event.target.value;
      uncommitted.current = text;
      setDraft({ text, isOpen: true });
    },
    onBlur: commit,
    onKeyDown(event: KeyboardEvent<TextElement>) {
      const isTextArea = event.currentTarget instanceof HTMLTextAreaElement;
      if (isEnter(event) && (!isTextArea || event.ctrlKey)) commit();
      if (isEscape(event)) {
        uncommitted.current = undefined;
        setDraft(undefined);
      }
    },
  };
}

interface Draft {
  readonly text: string;
  /** Typed and not handed over yet. Changes from elsewhere don't touch it. */
  readonly isOpen: boolean;
}
