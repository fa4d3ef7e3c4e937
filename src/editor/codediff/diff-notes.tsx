import { GitCompareArrows } from 'lucide-react';
import type { ReactNode } from 'react';
import type { FileDiffEntry } from '../../bridge/codegen-operations.ts';
import { EmptyState } from '../controls/empty-state.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface DiffEmptyStateProps {
  readonly title: string;
  readonly description?: string;
  readonly children?: ReactNode;
}

export function DiffEmptyState({ title, description, children }: DiffEmptyStateProps) {
  return (
    <EmptyState icon={<GitCompareArrows size={24} />} text={title}>
      {description && <small>{description}</small>}
      {children}
    </EmptyState>
  );
}

/** "1 added · 2 modified · 0 removed" */
export function DiffSummary({ files }: { readonly files: readonly FileDiffEntry[] }) {
  const t = useTexts();
  const count = (wanted: FileDiffEntry['status']) =>
    files.filter(({ status }) => status === wanted).length;
  return (
    <b>
      {t('codeDiff.summary', {
        created: count('created'),
        updated: count('updated'),
        removed: count('removed'),
      })}
    </b>
  );
}
