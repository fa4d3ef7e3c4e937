import { useStore } from 'zustand';
import { StyledSwitch } from '../../../controls/switches.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { buildRevealStore } from '../../../state/build-reveal.ts';
import { design } from '../../../state/design-store.ts';
import { useDesign } from '../../../state/use-design.ts';

export function CanvasPreferencesTab() {
  const t = useTexts();
  const isShown = useDesign((state) => state.autoShowCodeCard);
  const { enabled: isRevealed, setEnabled } = useStore(buildRevealStore);
  return (
    <>
      <p className="muted">{t('preferences.canvas.description')}</p>
      <label className="preference-line">
        {t('preferences.canvas.autoShowCodeCard')}
        <StyledSwitch checked={isShown} onCheckedChange={design.setAutoShowCodeCard} />
      </label>
      <p className="hint">{t('preferences.canvas.autoShowCodeCardHint')}</p>
      <label className="preference-line">
        {t('preferences.canvas.progressiveReveal')}
        <StyledSwitch checked={isRevealed} onCheckedChange={setEnabled} />
      </label>
      <p className="hint">{t('preferences.canvas.progressiveRevealHint')}</p>
    </>
  );
}
