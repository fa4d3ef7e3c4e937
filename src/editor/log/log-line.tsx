import { memo } from 'react';

// "[time] [LEVEL] text". The time ends at the first bracket that a blank follows.
const logLinePattern = /^(\[.*?\] )\[(INFO|WARN|ERROR)\] ?([\s\S]*)$/;

const logLevelClasses: Readonly<Record<string, string>> = {
  INFO: 'muted',
  WARN: 'warn',
  ERROR: 'error',
};

/** A line of another form is shown as it is. */
export const LogLine = memo(function LogLine({ line }: { readonly line: string }) {
  const [, time, level = '', text] = logLinePattern.exec(line) ?? [];
  if (!time) return <li className="muted">{line}</li>;
  return (
    <li>
      <span className="muted">{time}</span>
      <b className={logLevelClasses[level]}>[{level}]</b> {text}
    </li>
  );
});
