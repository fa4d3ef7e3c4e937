import type { CodegenResult } from '../../bridge/codegen-operations.ts';
import type { LogMessage } from '../../bridge/log-operations.ts';
import { t } from '../i18n/texts.ts';

/** What the host tells, in the user's language. */
export const logText = ({ message = '', messageKey, messageParams }: LogMessage): string =>
  messageKey ? t(messageKey, { ...messageParams, defaultValue: messageKey }) : message;

/** What generated code lacks of the design. */
export const codegenGaps = ({
  fontErrors = [],
  imageErrors = [],
  warnings = [],
}: Extract<CodegenResult, { success: true }>): readonly string[] => [
  ...fontErrors,
  ...imageErrors,
  ...warnings.map(logText),
];
