import { useState } from 'react';
import { ChoiceButtons } from '../controls/choice-buttons.tsx';
import { useTexts } from '../i18n/texts.ts';
import { CodeDiffHistory } from './code-diff-history-view.tsx';
import { PendingChangesView } from './pending-changes-view.tsx';
import './code-diff.css';

/** What the next generation would write, or what the last ones have written. */
export function CodeDiffTab() {
  const t = useTexts();
  const [mode, setMode] = useState<'pending' | 'history'>('pending');
  return (
    <div className="code-diff">
      <div className="diff-modes">
        <ChoiceButtons
          value={mode}
          options={[
            { value: 'pending', label: t('codeDiff.modePending') },
            { value: 'history', label: t('codeDiff.modeHistory') },
          ]}
          onChange={setMode}
        />
      </div>
      {mode === 'pending' ? <PendingChangesView /> : <CodeDiffHistory />}
    </div>
  );
}
