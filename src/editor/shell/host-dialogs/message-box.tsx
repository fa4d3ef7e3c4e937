import type { AskOptions } from '../../../bridge/dialog-questions.ts';
import { DialogFrame } from '../../controls/dialog-frame.tsx';

export interface MessageBoxProps {
  readonly options: AskOptions;
  /** Gets the place of the pressed button. */
  readonly onAnswer: (button: number) => void;
}

export function MessageBox({ options, onAnswer }: MessageBoxProps) {
  const { title, message, detail, buttons, defaultButton, cancelButton } = options;
  // Enter may change nothing. What the question is about stands out all the same.
  const mainButton = defaultButton === cancelButton ? 0 : defaultButton;
  return (
    <DialogFrame
      heading={title}
      subtext={message}
      onCancel={() => onAnswer(cancelButton)}
      // The host lists the main one first. On this page it stands last.
      footer={buttons
        .map((label, index) => (
          <button
            key={label}
            type="button"
            className={index === mainButton ? 'btn primary' : 'btn'}
            autoFocus={index === defaultButton}
            onClick={() => onAnswer(index)}
          >
            {label}
          </button>
        ))
        .toReversed()}
    >
      {detail && <p className="message-detail">{detail}</p>}
    </DialogFrame>
  );
}
