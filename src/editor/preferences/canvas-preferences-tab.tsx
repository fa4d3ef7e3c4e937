/*
 * Draws two switches for the canvas, each bound to a store of its own: `buildRevealStore` for the
 * one, the design store for the other. `SwitchLine` gets a value and a setter and keeps no state,
 * so a switch turns only when its store has changed.
 */
import { useStore } from 'zustand';
import { StyledSwitch } from '../controls/switches.tsx';
import { useTexts } from '../i18n/texts.ts';
import { buildRevealStore } from '../state/build-reveal.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

export function CanvasPreferencesTab() {
  const t = useTexts();
  const isShown = useDesign((state) => state.autoShowCodeCard);
  // Taken without a selector, so any change of this store draws the tab again.
  const { enabled: isRevealed, setEnabled } = useStore(buildRevealStore);
  return (
    <>
      <p className="muted">{t('preferences.canvas.description')}</p>
      <SwitchLine preference="progressiveReveal" isOn={isRevealed} onSwitch={setEnabled} />
      <SwitchLine
        preference="autoShowCodeCard"
        isOn={isShown}
        onSwitch={design.setAutoShowCodeCard}
      />
    </>
  );
}

interface SwitchLineProps {
  /**
   * Goes into the text keys as well: a new preference needs a label under its name, and a hint
   * under that name with `Hint` added.
   */
  readonly preference: 'progressiveReveal' | 'autoShowCodeCard';
  readonly isOn: boolean;
  readonly onSwitch: (isOn: boolean) => void;
}

function SwitchLine({ preference, isOn, onSwitch }: SwitchLineProps) {
  const t = useTexts();
  const label = t(`preferences.canvas.${preference}`);
  return (
    <>
      <label className="preference-line">
        {label}
        <span className="preference-state">
          <span className="muted">
            {t(isOn ? 'preferences.canvas.on' : 'preferences.canvas.off')}
          </span>
          <StyledSwitch aria-label={label} checked={isOn} onCheckedChange={onSwitch} />
        </span>
      </label>
      <p className="hint">{t(`preferences.canvas.${preference}Hint`)}</p>
    </>
  );
}
