import { type KeyboardEvent, type SyntheticEvent, useState } from 'react';
import { flushSync } from 'react-dom';
import { bringIntoView } from './bring-into-view.ts';
import { isEnter, isEscape } from './pressed-key.ts';
import './name-input.css';

export interface NameInputProps {
  readonly name: string;
  readonly findProblem?: (name: string) => NameProblem | undefined;
  /** Enter does nothing while the name has a problem. */
  readonly isStrict?: boolean;
  /** Gets the new name when the field is left. */
  readonly onRename: (name: string) => void;
  readonly onClose: () => void;
}

export interface NameProblem {
  readonly text: string;
  /** The name can be used all the same. */
  readonly isWarning?: boolean;
}

/** Stands in a list in place of a name while the user changes it. */
export function NameInput({
  name,
  findProblem,
  isStrict = false,
  onRename,
  onClose,
}: NameInputProps) {
  const [text, setText] = useState(name);
  // Somebody else may rename it meanwhile.
  const [firstName] = useState(name);
  const newName = text.trim();
  const problem = findProblem?.(newName);
  const leave = () => {
    onClose();
    if (newName !== '' && newName !== firstName) onRename(newName);
  };
  const handleKey = (event: KeyboardEvent<HTMLInputElement>) => {
    const field = event.currentTarget;
    const tree = field.closest<HTMLElement>('[role=tree]');
    const row = field.closest('li');
    if (isEnter(event) && !(isStrict && problem)) flushSync(() => field.blur());
    else if (isEscape(event)) flushSync(onClose);
    else return;
    // Otherwise Enter also presses the button that gets the focus.
    event.preventDefault();
    // The next keys move through the list again.
    const focused = tree ?? row?.querySelector('button');
    focused?.focus({ preventScroll: true });
  };
  return (
    <span className="name-input" {...keptFromRow}>
      <input
        autoFocus
        type="text"
        className="field"
        value={text}
        title={problem?.text}
        aria-invalid={problem && !problem.isWarning}
        data-warning={problem?.isWarning || undefined}
        onFocus={(event) => event.currentTarget.select()}
        onChange={(event) => setText(event.target.value)}
        onBlur={leave}
        onKeyDown={handleKey}
      />
      {problem && (
        <small ref={bringIntoView} className={problem.isWarning ? 'warn' : 'error'}>
          {problem.text}
        </small>
      )}
    </span>
  );
}

const stop = (event: SyntheticEvent): void => event.stopPropagation();

/** The row would select, drag or rename what it stands for. */
const keptFromRow = {
  onPointerDown: stop,
  onClick: stop,
  onDoubleClick: stop,
  onContextMenu: stop,
};
