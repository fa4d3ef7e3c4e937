import { useTexts } from '../i18n/texts.ts';
import type { McpCopyKey, McpTabContext } from './mcp-tab-context.ts';

export interface CopyButtonProps extends Pick<McpTabContext, 'copy' | 'copied'> {
  readonly name: McpCopyKey;
  /** Nothing can be copied while it is empty. */
  readonly text: string;
  readonly label: string;
}

/** Says for a moment that it has copied. */
export function CopyButton({ copy, copied, name, text, label }: CopyButtonProps) {
  const t = useTexts();
  return (
    <button type="button" className="btn" disabled={!text} onClick={() => copy(name, text)}>
      {copied === name ? t('mcp.copied') : label}
    </button>
  );
}
