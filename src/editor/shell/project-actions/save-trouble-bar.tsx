import { TriangleAlert } from 'lucide-react';
import { useTexts } from '../../i18n/texts.ts';
import { useSaveTrouble } from './save-trouble.ts';
import { saveProjectAction, saveProjectAsAction } from './saving.ts';
import './save-trouble-bar.css';

/** Stays for as long as the changes are not safe. */
export function SaveTroubleBar() {
  const t = useTexts();
  const trouble = useSaveTrouble();
  if (!trouble) return null;
  return (
    <div role="alert" className="save-trouble-bar">
      <TriangleAlert size={16} />
      <p>{trouble.explanation}</p>
      {trouble.kind === 'failed' && (
        <button type="button" className="btn small" onClick={() => void saveProjectAsAction()}>
          {t('menu.saveAs')}
        </button>
      )}
      {trouble.kind !== 'host-lost' && (
        <button type="button" className="btn small" onClick={() => void saveProjectAction()}>
          {t(trouble.kind === 'failed' ? 'saveTrouble.tryAgain' : 'saveTrouble.decide')}
        </button>
      )}
    </div>
  );
}
